using System.Globalization;
using System.Security.Cryptography;
using System.Text;

namespace ZResource;

// A bundle that cannot be loaded is remembered, so that a later run can tell which download or package is broken.
public static partial class ResourceManager
{
    public const string ResourcesNeedCheckBundleIntegrityKey = "ResourcesNeedCheckBundleIntegrityKey";

    const int DigestBlock = 65536, BlocksPerFrame = 20;
    const float IndexShare = 0.2f;

    static uint? needCheckBundleId_;
    static bool needCheckBundleIntegrityTriggered_;

    internal static void MarkBundleToCheck(uint hash) => needCheckBundleId_ = hash;

    /// <summary>Stores one bundle in a run.</summary>
    static void StoreBundleToCheck()
    {
        if (needCheckBundleIntegrityTriggered_ || needCheckBundleId_ is not { } hash)
            return;
        needCheckBundleIntegrityTriggered_ = true;
        Preferences.SetString(ResourcesNeedCheckBundleIntegrityKey, hash.ToString(CultureInfo.InvariantCulture));
    }

    /// <summary>Writes digests of the package index and of the file that should hold a bundle to the log.</summary>
    /// <param name="storeBundleCheckInfo">What was stored under <see cref="ResourcesNeedCheckBundleIntegrityKey"/>.</param>
    public static async VeltTask SimpleCheckResourceComplete(string storeBundleCheckInfo, Action<float>? progress = null)
    {
        progress?.Invoke(0);
        if (!ZFileWrapper.GetPkgMetaBlock(out var buffer, out var length))
        {
            ZDebug.LogError("[PKG]Init Pkg get meta block failed");
            return;
        }
        var index = await GetFileMd5Async(new ZNativeStream(buffer, length), done => progress?.Invoke(IndexShare * done));
        var report = new StringBuilder($"{storeBundleCheckInfo} meta:{index} ");
        if (FindBundleFile(storeBundleCheckInfo, report) is { } file)
            report.Append(await GetFileMd5Async(File.OpenRead(file), done => progress?.Invoke(IndexShare + (1 - IndexShare) * done)));
        ZDebug.LogError(report.ToString());
        ZDebug.LogProduct(report.ToString());
    }

    /// <summary>Null when there is no such file; the report then says why.</summary>
    static string? FindBundleFile(string stored, StringBuilder report)
    {
        if (!uint.TryParse(stored, NumberStyles.None, CultureInfo.InvariantCulture, out var hash))
            report.Append("formaterror");
        else if (ZFileWrapper.HotUpdateFile(hash, ".bundle") is var patched && File.Exists(patched))
            return patched;
        else if (!GetPkgAbInfo(hash, out var entry))
            report.Append("noinpkg");
        else if (GetPkgLocationByIndex(entry.Index) is var package && File.Exists(package))
        {
            report.Append(CultureInfo.InvariantCulture, $"in pkg off:{entry.Offset}, index:{entry.Index} ");
            return package;
        }
        else
            report.Append("pkg not exist");
        return null;
    }

    /// <summary>Reads a stream to its end over as many frames as it takes, and disposes it.</summary>
    internal static async VeltTask<string> GetFileMd5Async(Stream stream, Action<float> progress, int blocksPerFrame = BlocksPerFrame)
    {
        using (stream)
        using (var hasher = IncrementalHash.CreateHash(HashAlgorithmName.MD5))
        {
            var block = new byte[DigestBlock];
            for (var blocks = 1; stream.Read(block) is var read and > 0; blocks++)
            {
                hasher.AppendData(block, 0, read);
                if (blocks % blocksPerFrame != 0)
                    continue;
                progress((float)stream.Position / stream.Length);
                await VeltTask.NextFrame();
            }
            progress(1);
            return Convert.ToHexString(hasher.GetHashAndReset());
        }
    }
}
