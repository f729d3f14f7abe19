using DAraz;
using Orvex.Core;
using Orvex.Utility;
using VeltEngine;
using ZResource;

namespace Orvex.Launch;

/// <summary>The code that an update brought for this build of the program.</summary>
sealed class CodePatches
{
    const string Container = "assets://container/";

    readonly SignedFiles? code, resources;

    public CodePatches()
    {
        if (GameContext.KodelVersion != null)
            (code, resources) = (new(ZPath.GetCSharpUpdatePath()), new(ZPath.GetResourcesPath()));
    }

    /// <summary>The package and the data that come with it; null when the program's own package has to do.</summary>
    public async VeltTask<(byte[] Code, byte[] Data)?> Read(string package)
    {
        if (code == null)
            return null;
        try
        {
            return await code.Read(package + ".dll.bytes") is { } patch && await ReadData($"dhao/{package}.dhao.bytes") is { } data ? (patch, data) : null;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            ZDebug.LogError(e);
            return null;
        }
    }

    async VeltTask<byte[]?> ReadData(string file) => await code!.Read(file) ?? await resources!.Read(file) ?? await ReadShipped(file);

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
