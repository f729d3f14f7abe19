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
    readonly HashSet<string> intact = [];

    public static async VeltTask<CodePatches> Find()
    {
        var patches = new CodePatches();
        if (GameContext.KodelVersion != null)
            await patches.Check();
        return patches;
    }

    /// <summary>The package and the data that come with it; null when the program's own package has to do.</summary>
    public async VeltTask<(byte[] Code, byte[] Data)?> Read(string package)
    {
        var (code, data) = ($"{package}.dll.bytes", $"dhao/{package}.dhao.bytes");
        if (!intact.Contains(code))
            return null;
        try
        {
            using var shipped = intact.Contains(data) ? null : ZFileWrapper.ReadStream(Container + data);
            if (shipped == null && !intact.Contains(data))
                return null;
            return (await File.ReadAllBytesAsync(folder + code), shipped == null ? await File.ReadAllBytesAsync(folder + data) : await ReadAll(shipped));
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            ZDebug.LogError(e);
            return null;
        }
    }

    async VeltTask Check()
    {
        try
        {
            using var meta = File.OpenRead(folder + GameContextSetup.MetaName);
            if (ResourcesMetaHelper.GetResources(meta) is not { } files)
                return;
            meta.Position = 0;
            if (await ResourcesMetaHelper.GetInvalidResources(folder, meta, quickVerify: false, null) is { } invalid)
                intact.UnionWith(files.Except(invalid));
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            ZDebug.LogError(e);
        }
    }

    static async VeltTask<byte[]> ReadAll(Stream stream)
    {
        var bytes = new byte[stream.Length];
        await stream.ReadExactlyAsync(bytes);
        return bytes;
    }
}
