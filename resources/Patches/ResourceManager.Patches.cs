namespace ZResource;

// What the environment must not load, and what hot updates put in place of the packages' files.
public static partial class ResourceManager
{
    const string BlacklistName = "env_blacklist.fd", HotUpdateFolderName = "Patch/";

    static readonly HashSet<uint> hotUpdateAssetBundles_ = [];
    static HashSet<uint>? resourceBlacklist_, binaryBlacklist_;

    internal static void SetupBlacklist()
    {
        using var stream = ZResLoader.Instance.ReadStream(BlacklistName);
        if (stream == null)
            return;
        resourceBlacklist_ = ReadHashes(stream);
        binaryBlacklist_ = ReadHashes(stream);
    }

    public static bool IsResourceInBlacklist(uint hash) => resourceBlacklist_ != null && resourceBlacklist_.Contains(hash);

    /// <param name="hash">Of the file's name.</param>
    public static bool IsBinaryInBlacklist(uint hash) => binaryBlacklist_ != null && binaryBlacklist_.Contains(hash);

    public static bool IsHotUpdateBundleExist(uint hash) => hotUpdateAssetBundles_.Contains(hash);

    /// <summary>From now on a downloaded file is read in place of the one whose name hash it bears.</summary>
    public static void RegisterHotUpdateFile(string path)
    {
        if (path.EndsWith(".bundle", StringComparison.Ordinal))
        {
            if (ZFileWrapper.TryGetHash(path, out var hash))
                hotUpdateAssetBundles_.Add(hash);
        }
        else if (path.EndsWith(".wem", StringComparison.Ordinal) || path.EndsWith(".bnk", StringComparison.Ordinal))
            ZFileWrapper.RegisterAudioHotUpdateFile(path);
        else if (path.EndsWith(".bytes", StringComparison.Ordinal) && path.StartsWith(HotUpdateFolderName, StringComparison.Ordinal))
            ZFileWrapper.RegisterBinaryHotUpdateFile(path);
    }

    public static void ClearHotUpdateFiles()
    {
        hotUpdateAssetBundles_.Clear();
        ZFileWrapper.ClearAudioHotUpdateFiles();
        ZFileWrapper.ClearBinaryHotUpdateFiles();
    }

    // What is missing at the end counts as zero, so the file's length bounds the count.
    static HashSet<uint>? ReadHashes(Stream stream)
    {
        var count = Math.Min(stream.ReadInt(), (stream.Length - stream.Position + sizeof(uint) - 1) / sizeof(uint));
        if (count <= 0)
            return null;
        var hashes = new HashSet<uint>((int)count);
        for (; count > 0; count--)
            hashes.Add(stream.ReadUInt());
        return hashes;
    }
}
