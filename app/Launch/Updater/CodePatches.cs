using System.Security.Cryptography;
using DAraz;
using Orvex.Core;
using Orvex.Utility;
using VeltEngine;
using ZResource;

namespace Orvex.Launch;

/// <summary>The code that an update brought for this build of the program, as far as it still is what the publisher signed.</summary>
sealed class CodePatches
{
    const string Container = "assets://container/";

    readonly string folder = ZPath.GetCSharpUpdatePath();
    readonly Dictionary<string, byte[]> digests = [];

    public CodePatches()
    {
        if (GameContext.KodelVersion == null)
            return;
        try
        {
            using var meta = File.OpenRead(folder + GameContextSetup.MetaName);
            digests = ResourcesMetaHelper.GetDigests(meta) ?? digests;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            ZDebug.LogError(e);
        }
    }

    /// <summary>The package and the data that come with it; null when the program's own package has to do.</summary>
    public async VeltTask<(byte[] Code, byte[] Data)?> Read(string package)
    {
        var data = $"dhao/{package}.dhao.bytes";
        try
        {
            return await ReadSigned(package + ".dll.bytes") is { } code && (await ReadSigned(data) ?? await ReadShipped(data)) is { } with ? (code, with) : null;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            ZDebug.LogError(e);
            return null;
        }
    }

    /// <summary>What is checked are the very bytes that will run: the file may change at any time.</summary>
    async VeltTask<byte[]?> ReadSigned(string file)
    {
        if (!digests.TryGetValue(file, out var digest))
            return null;
        var bytes = await File.ReadAllBytesAsync(folder + file);
        if (MD5.HashData(bytes).AsSpan().SequenceEqual(digest))
            return bytes;
        ZDebug.LogError("[GameUpdater]{0} is not what was signed", file);
        return null;
    }

    static async VeltTask<byte[]?> ReadShipped(string file)
    {
        using var stream = ZFileWrapper.ReadStream(Container + file);
        if (stream == null)
            return null;
        var bytes = new byte[stream.Length];
        await stream.ReadExactlyAsync(bytes);
        return bytes;
    }
}
