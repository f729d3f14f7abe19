using System.Buffers;
using Halvor.Table;
using VeltEngine;
using ZResource;

namespace Orvex.Core;

/// <summary>Gives scripts and tables their files.</summary>
sealed class GameData(Scenode gameRoot) : IScriptHost, ITableSource
{
    public Scenode GameRoot => gameRoot;

    public int SeasonId => 0;

    public unsafe byte[]? ReadScript(string path)
    {
        var code = ZFileWrapper.GetLuaPtr(path, out var length);
        if (code == 0)
            return null;
        var bytes = new ReadOnlySpan<byte>((void*)code, length).ToArray();
        ZFileWrapper.Release(code);
        return bytes;
    }

    public Stream? OpenFile(string name) => ZFileWrapper.ReadStream(ENativeFileType.Bytes, name);

    public bool Exists(string file) => ZFileWrapper.ExistFile(ENativeFileType.Bytes, file);

    public IMemoryOwner<byte>? Read(string file) => ZFileWrapper.ReadToMemory(ENativeFileType.Bytes, file);
}
