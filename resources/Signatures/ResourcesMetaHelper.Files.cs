/*
 * Compares the files on disk with the signed resource list. Both public checks go through Check,
 * which reads the entries, starts one CheckOne per entry on the thread pool and gathers the paths
 * that failed. VerifyFile judges a single file by its length and then by an MD5 of either the
 * whole content or the bytes that ReadSample picks.
 */
using System.Runtime.ExceptionServices;
using System.Security.Cryptography;

namespace ZResource;

partial class ResourcesMetaHelper
{
    const int MaxSamples = 32;

    /// <summary>The listed files that are missing or damaged; null for a list that is not accepted.</summary>
    /// <param name="quickVerify">Looks at a few bytes of each file, save of those that are always checked in full.</param>
    public static async VeltTask<List<string>?> GetInvalidResources(string resourcePath, Stream meta, bool quickVerify, Action<float>? progressChanged) =>
        await Check(resourcePath, meta, quickVerify, progressChanged, nameof(GetInvalidResources));

    /// <summary>
    /// A refused list gives null, which does not match the pattern, so it counts as not verified.
    /// </summary>
    public static async VeltTask<bool> VerifyResources(string resourcePath, Stream meta, bool quickVerify, Action<float>? progressChanged) =>
        await Check(resourcePath, meta, quickVerify, progressChanged, nameof(VerifyResources)) is { Count: 0 };

    static async VeltTask<List<string>?> Check(string resourcePath, Stream meta, bool quickVerify, Action<float>? progressChanged, string caller)
    {
        Log("ResourcePath:" + resourcePath, caller);
        if (ReadEntries(meta, caller) is not { } entries)
            return null;
        var completed = 0;
        // Starts all checks before the first is awaited, so files are hashed side by side. Results
        // keep the order of the entries, which lets the loop below pair them by index.
        var checks = entries.ConvertAll(CheckOne);
        var invalid = new List<string>();
        Exception? failure = null;
        for (var i = 0; i < checks.Count; i++)
        {
            try
            {
                if (!await checks[i])
                    invalid.Add(entries[i].Path);
            }
            catch (Exception e)
            {
                // Keeps only the first exception and goes on awaiting, so no check still runs or
                // reports progress once the caller sees the failure.
                failure ??= e;
            }
        }
        if (failure != null)
            ExceptionDispatchInfo.Throw(failure);
        return invalid;

        async VeltTask<bool> CheckOne(ResourceEntry entry)
        {
            await VeltTask.ToThreadPool();
            try
            {
                return VerifyFile(Path.Combine(resourcePath, entry.Path), entry.Md5, entry.SampleMd5, entry.Size, entry.Force || !quickVerify);
            }
            finally
            {
                // The counter is changed only on the main thread and so needs no lock. Checks that
                // threw are counted too: the third of four reports 0.75.
                await VeltTask.ToMainThread();
                progressChanged?.Invoke((float)++completed / entries.Count);
            }
        }
    }

    /// <summary>Compares the whole file, or only its length and some of its first bytes. For any thread.</summary>
    public static bool VerifyFile(string filePath, byte[] md5, byte[] sampleMD5, uint size, bool isFullVerify)
    {
        var file = new FileInfo(filePath);
        // Comes before any hashing because it is cheap, and it ensures that each sampled position
        // below size exists in the file.
        if (!file.Exists || file.Length != size)
            return Fail("Quick verify failed");
        using var content = file.OpenRead();
        if (isFullVerify)
            return MD5.HashData(content).AsSpan().SequenceEqual(md5) || Fail("Hash verify failed");
        return MD5.HashData(ReadSample(content, size)).AsSpan().SequenceEqual(sampleMD5) || Fail("Sample MD5 verify failed");

        bool Fail(string reason)
        {
            ZDebug.LogError($"[ResourcesMetaHelper]VerifyFile - {filePath}: {reason}");
            return false;
        }
    }

    /// <summary>The bytes at 0, 1, 3, 7, 15 and so on.</summary>
    internal static byte[] ReadSample(Stream content, uint size)
    {
        var sample = new List<byte>(MaxSamples);
        // A size of 10 takes the bytes at 0, 1, 3 and 7; a size of 0 takes none.
        for (var at = 0L; at < size && sample.Count < MaxSamples; at = 2 * at + 1)
        {
            content.Position = at;
            sample.Add((byte)content.ReadByte());
        }
        return [.. sample];
    }
}
