using VeltEngine.Files;

namespace ZResource;

// The slow and the quick look at whether all packages are as they were built.
public static partial class ResourceManager
{
    const int BlocksPerFrameOfCheck = 80;

    /// <summary>Package files that the index names and nobody finds; the index itself when it is missing or damaged.</summary>
    public static List<string> FindMissingPkg() => ReadInstalledIndex() is not { } index ? [MetaPkgPath + MetaPkgName]
        : [.. Enumerable.Range(0, index.Digests.Count).Select(package => FindPkg(package, [MetaPkgPath])).Where(path => !File.Exists(path))];

    static PackageIndex? ReadInstalledIndex() => ReadIndex(ZFileWrapper.ReadStream(MetaPkgPath + MetaPkgName));

    /// <summary>That of the packages in use, whatever has become of the file.</summary>
    static PackageIndex? ReadLoadedIndex() => ReadIndex(ZFileWrapper.GetPkgMetaBlock(out var buffer, out var length) ? new ZNativeStream(buffer, length) : null);

    /// <returns>Null for one that is missing or damaged.</returns>
    static PackageIndex? ReadIndex(Stream? stream)
    {
        if (stream == null)
            return null;
        var bytes = new byte[stream.Length];
        using (stream)
            stream.ReadExactly(bytes);
        try
        {
            return PackageIndex.Read(bytes);
        }
        catch (InvalidDataException)
        {
            return null;
        }
    }

    /// <summary>Compares each package with its digest in the index, over as many frames as it takes.</summary>
    /// <param name="progress">Gets the share of all packages that is done.</param>
    public static async VeltTask<List<string>> FindChangedPkg(Action<float> progress)
    {
        var changed = new List<string>();
        var digests = ReadLoadedIndex()?.Digests ?? [];
        for (var package = 0; package < digests.Count; package++)
        {
            var path = GetPkgLocationByIndex(package);
            if (!File.Exists(path))
            {
                ZDebug.LogError("Pkg {0} Location not found", package);
                continue;
            }
            var before = package;
            var digest = await GetFileMd5Async(File.OpenRead(path), done => progress((before + done) / digests.Count), BlocksPerFrameOfCheck);
            if (digest == Convert.ToHexString(digests[package]))
                continue;
            ZDebug.LogError("[PKG_COMPLETENESS_CHECK] check failed {0}", path);
            changed.Add(path);
        }
        return changed;
    }
}
