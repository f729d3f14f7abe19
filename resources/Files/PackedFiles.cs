using System.Collections.Immutable;

namespace ZResource;

/// <summary>The files of one package that are opened as windows on it. Never changes, so any thread may read it while another one is published.</summary>
sealed record PackedFiles(string Package, ImmutableDictionary<uint, FilePlace> Places)
{
    public static readonly PackedFiles None = new("", ImmutableDictionary<uint, FilePlace>.Empty);
}
