using System.Buffers;

namespace ZResource;

public sealed partial class ZResLoader
{
    /// <returns>Null for a file that is missing, or that this environment must not read.</returns>
    public Stream? ReadStream(string fileName, int offset = 0, ENativeFileType streamType = ENativeFileType.Bytes)
    {
        var isSound = streamType is ENativeFileType.Bnk or ENativeFileType.Wem;
        return !isSound && ResourceManager.IsBinaryInBlacklist(ZMisc.Hash33(fileName)) ? null : ZFileWrapper.ReadStream(streamType, fileName, offset);
    }

    /// <inheritdoc cref="ZFileWrapper.ReadToMemory"/>
    public IMemoryOwner<byte>? ReadToMemory(string fileName, int offset = 0) => ZFileWrapper.ReadToMemory(ENativeFileType.Bytes, fileName, offset);

    public string GetString(string fileName, int offset = 0) => ZFileWrapper.GetString(ENativeFileType.Bytes, fileName, offset);

    /// <summary>Reads into a buffer that the caller gives to <see cref="ReleasePtr"/>.</summary>
    public bool GetIntPtr(string fileName, out int len, out nint buffer, int offset = 0) =>
        ZFileWrapper.GetFilePtr(ENativeFileType.Bytes, fileName, out len, out buffer, offset);

    public void ReleasePtr(nint buffer) => ZFileWrapper.Release(buffer);

    public bool ExistFile(ENativeFileType type, string fileName) => ZFileWrapper.ExistFile(type, fileName);
}
