using System.Runtime.InteropServices;

namespace VeltEngine.Files;

partial class FileLibrary
{
    /// <summary>
    /// The bytes from <paramref name="offset"/> to the end, in memory that the caller gives to <see cref="ReleaseStream"/>.
    /// An empty file gives true and no memory.
    /// </summary>
    public static bool ReadFile(byte type, string path, out nint buf, out int len, int offset = 0)
    {
        (buf, len) = (0, 0);
        return type <= (byte)FileKind.SoundMedia && Read((FileKind)type, path, offset, out buf, out len);
    }

    /// <summary>Reads a path of the file system, or one below "assets://container/".</summary>
    public static bool ReadFileDirectly(string path, out nint buf, out int len, int offset = 0) =>
        Read(FileKind.Direct, path, offset, out buf, out len);

    /// <summary>Script paths have slashes and no suffix.</summary>
    public static bool ReadLua(string path, out nint buf, out int len, int offset = 0) =>
        Read(FileKind.Lua, path, offset, out buf, out len);

    public static unsafe void ReleaseStream(nint buf) => NativeMemory.Free((void*)buf);

    public static bool ExistFile(byte type, string path)
    {
        var kind = (FileKind)type;
        return kind <= FileKind.SoundMedia && (OnDisk(kind, path) != null || packages?.TryFind(kind, HashOf(kind, path), out _) == true);
    }

    /// <summary>The whole package index as it was read.</summary>
    public static bool GetPkgMetaBlock(out nint buf, out int len)
    {
        var bytes = indexBytes;
        var block = FileBlock.Copy(bytes);
        (buf, len) = (block.Address, block.Length);
        return bytes != null;
    }

    // A file that does not exist is the caller's business; one that exists and cannot be read is worth a line.
    static bool Read(FileKind kind, string path, int offset, out nint buf, out int len)
    {
        (buf, len) = (0, 0);
        try
        {
            FileBlock block;
            if (OnDisk(kind, path) is { } file)
                block = FileBlock.Read(file, offset);
            else if (packages is { } mounted && mounted.TryFind(kind, HashOf(kind, path), out var entry))
                block = mounted.Read(entry, offset);
            else
                return false;
            (buf, len) = (block.Address, block.Length);
            return true;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException or InvalidDataException or ObjectDisposedException or OverflowException)
        {
            Log($"{path} cannot be read: {e.Message}");
            return false;
        }
    }

    static uint HashOf(FileKind kind, string path) => kind is FileKind.SoundBank or FileKind.SoundMedia ? NameHash.OfLower(path) : NameHash.Of(path);

    /// <summary>The hot-update file, else the one in a search folder.</summary>
    static string? OnDisk(FileKind kind, string path)
    {
        if (kind == FileKind.Direct)
            return RealPath(path) is var real && File.Exists(real) ? real : null;
        if (!hotUpdates.IsEmpty && kind <= FileKind.Data && HashOf(kind, path) is var name && hotUpdates.ContainsKey(name))
            return Path.Combine(patchFolder, $"{name}.bytes");
        foreach (var folder in searchFolders[(int)kind])
        {
            var file = Path.Combine(folder, kind == FileKind.Lua ? path + ".lua" : path);
            if (File.Exists(file))
                return file;
        }
        return null;
    }
}
