using System.Security.Cryptography;
using DAraz;
using VeltEngine;
using ZResource;

namespace Orvex.Launch;

/// <summary>Files that an update put into a folder, as far as they still are what the publisher signed.</summary>
sealed class SignedFiles
{
    readonly string folder;
    readonly Dictionary<string, byte[]> digests = [];

    public SignedFiles(string folder)
    {
        this.folder = folder;
        var list = folder + GameContextSetup.MetaName;
        if (!File.Exists(list))
            return;
        try
        {
            using var meta = File.OpenRead(list);
            digests = ResourcesMetaHelper.GetDigests(meta) ?? digests;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            ZDebug.LogError(e);
        }
    }

    /// <summary>Null for a file that is not listed, or not as it was signed. Checked are the very bytes that are returned: the file may change at any time.</summary>
    public async VeltTask<byte[]?> Read(string file)
    {
        if (!digests.TryGetValue(file, out var digest))
            return null;
        var bytes = await File.ReadAllBytesAsync(folder + file);
        if (MD5.HashData(bytes).AsSpan().SequenceEqual(digest))
            return bytes;
        ZDebug.LogError("[GameUpdater]{0} is not what was signed", file);
        return null;
    }
}
