using System.Buffers;
using System.Text;

namespace ZResource;

// A buffer belongs to whoever received it, until it is given to Release.
public static partial class ZFileWrapper
{
    public static bool GetFilePtr(ENativeFileType type, string relativePath, out int len, out nint buffer, int offset = 0) =>
        Impl.ReadFile(type, relativePath, out buffer, out len, offset);

    /// <param name="relativePath">With slashes and without suffix.</param>
    /// <returns>0 when there is no such script.</returns>
    public static nint GetLuaPtr(string relativePath, out int len, int offset = 0) =>
        Impl.ReadLua(relativePath, out var buffer, out len, offset) ? buffer : 0;

    /// <param name="fullPath">A path of the file system or one below "assets://container/".</param>
    public static nint GetPtrDirectly(string fullPath, out int len, out bool empty, int offset = 0)
    {
        empty = Impl.ReadFileDirectly(fullPath, out var buffer, out len, offset) && buffer == 0;
        return buffer;
    }

    public static bool GetPkgMetaBlock(out nint buffer, out int len) => Impl.GetMetaBlock(out buffer, out len);

    public static void Release(nint buffer)
    {
        if (buffer == 0)
            EngineConsole.Log("[ZFileWrapper] Try Release null pointer!!!!");
        else
            Impl.ReleaseStream(buffer);
    }

    /// <returns>The bytes, which the caller disposes; null for a file that is missing or empty.</returns>
    public static IMemoryOwner<byte>? ReadToMemory(ENativeFileType type, string relativePath, int offset = 0) =>
        GetFilePtr(type, relativePath, out var len, out var buffer, offset) && len > 0 ? new FileMemory(buffer, len) : null;

    /// <returns>The file as UTF-8 text, empty when it cannot be read.</returns>
    public static unsafe string GetString(ENativeFileType type, string relativePath, int offset = 0)
    {
        if (!GetFilePtr(type, relativePath, out var len, out var buffer, offset) || buffer == 0)
            return "";
        var text = Encoding.UTF8.GetString((byte*)buffer, len);
        Release(buffer);
        return text;
    }

    public static Stream? ReadStream(ENativeFileType type, string relativePath, int offset = 0)
    {
        if (OpenWindow(type, HashOf(type, relativePath), offset) is { } window)
            return window;
        if (IsSound(type) || !GetFilePtr(type, relativePath, out var len, out var buffer, offset))
            return null;
        return len > 0 ? new ZNativeStream(buffer, len) : Stream.Null;
    }

    /// <inheritdoc cref="GetPtrDirectly"/>
    public static Stream? ReadStream(string fullPath)
    {
        var buffer = GetPtrDirectly(fullPath, out var len, out var empty);
        return buffer != 0 ? new ZNativeStream(buffer, len) : empty ? Stream.Null : null;
    }

    public static bool ExistFile(ENativeFileType type, string fileName) => Impl.ExistFile(type, fileName);

    /// <summary>What a script is told whose file cannot be read.</summary>
    public static string FindFileError(ENativeFileType type, string fileName) =>
        Path.IsPathRooted(fileName) ? fileName : $"cannot open {fileName}: No such file or directory";
}
