using System.Buffers;
using Halvor.Table;
using Orvex.Module;
using Orvex.Utility;
using VeltEngine;
using ZResource;

namespace Orvex.Core;

/// <summary>Gives scripts, tables and the layers below the resources their files.</summary>
public sealed class GameData(Scenode gameRoot) : IScriptHost, ITableSource, IGameFiles
{
    /// <summary>From now on they are read through the resource loader.</summary>
    /// <param name="gameRoot">lives as long as the scripts</param>
    /// <param name="hasScripts">whether there are any to read the tables too</param>
    public static void Provide(Scenode gameRoot, bool hasScripts = true)
    {
        var data = new GameData(gameRoot);
        (LuaManager.Host, GameFiles.Source, TableEnvironment.Source, TableEnvironment.Scripts) = (data, data, data, hasScripts ? new TableScripts() : null);
    }

    static ZResLoader Loader => ZResLoader.Instance;

    public Scenode GameRoot => gameRoot;

    public int SeasonId => GameContext.SeasonId;

    public unsafe byte[]? ReadScript(string path)
    {
        var code = ZFileWrapper.GetLuaPtr(path, out var length);
        if (code == 0)
            return null;
        var bytes = new ReadOnlySpan<byte>((void*)code, length).ToArray();
        ZFileWrapper.Release(code);
        return bytes;
    }

    public Stream? OpenFile(string name) => ReadStream(name);

    public Stream? ReadStream(string fileName) => Loader.ReadStream(fileName);

    public bool Exists(string file) => Loader.ExistFile(ENativeFileType.Bytes, file);

    public IMemoryOwner<byte>? Read(string file) => Loader.ReadToMemory(file);

    public VeltTask<LoadedText?> LoadTextAsync(string address, uint token, bool allowFail) =>
        Loader.LoadAssetAsync<LoadedText>(address, token, allowFail: allowFail);

    public void ReleaseText(LoadedText text) => Loader.ReleaseAsset(ref text!);
}
