using DAraz;
using Orvex.Utility;
using ZResource;

namespace Halvor.Plugins.Updates;

/// <summary>What the publisher's server offers, as it was signed.</summary>
sealed class SignedList
{
    public const string Name = "resources.meta3";

    /// <exception cref="UpdateFault">It is not the publisher's, or of a format that this program does not know.</exception>
    public SignedList(byte[] bytes)
    {
        Bytes = bytes;
        Files = ResourcesMetaHelper.GetEntries(new MemoryStream(bytes)) ?? throw UpdateFault.Unsigned(Name);
        if (!Files.TrueForAll(file => file.Path.Split('/').All(ZPath.IsPlainName)) || !ResourcesMetaHelper.ReadResVersion(new MemoryStream(bytes), out var program, out _, out var version, out _))
            throw UpdateFault.Unsigned(Name);
        for (var i = 0; i < Files.Count; i++)
            Places[Files[i].Path] = i;
        (Program, Version) = (program ?? "", version ?? "");
    }

    public byte[] Bytes { get; }
    public List<ResourceEntry> Files { get; }

    /// <summary>Where each path stands among the files.</summary>
    public Dictionary<string, int> Places { get; } = [];

    /// <summary>The version of the program that it belongs to.</summary>
    public string Program { get; }

    public string Version { get; }

    /// <summary>
    /// The list in a folder, if it is newer. One that was signed is good for ever, so whoever answers for the publisher could
    /// bring back what was mended since.
    /// </summary>
    public SignedList OrNewerIn(string folder)
    {
        var file = Path.Combine(folder, Name);
        if (!File.Exists(file) || !System.Version.TryParse(Version, out var offered))
            return this;
        try
        {
            var there = new SignedList(File.ReadAllBytes(file));
            if (!System.Version.TryParse(there.Version, out var present) || present <= offered)
                return this;
            ZDebug.LogError($"[Updates]The publisher offers version {Version}, which is older than {there.Version}");
            return there;
        }
        catch (UpdateFault)
        {
            return this;
        }
    }

    public bool IsIn(string folder)
    {
        var file = Path.Combine(folder, Name);
        return File.Exists(file) && File.ReadAllBytes(file).AsSpan().SequenceEqual(Bytes);
    }
}
