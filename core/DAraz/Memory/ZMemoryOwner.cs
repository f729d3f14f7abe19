using System.Buffers;

namespace ZMemory;

/// <summary>Owns a copy of a run of values.</summary>
public sealed class ZMemoryOwner<T>(ReadOnlySpan<T> span) : IMemoryOwner<T> where T : unmanaged
{
    public Memory<T> Memory { get; } = span.ToArray();

    public void Dispose() { }
}
