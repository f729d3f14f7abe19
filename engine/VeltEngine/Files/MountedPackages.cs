/*
 * Opens the package files of an index once and keeps their handles, so that a file is found by
 * name hash and read at its offset. Paths, handles and lengths share the package number as their
 * index. The constructor fills the tables and nothing adds to them later, and each read passes its
 * own file position, so threads share no cursor. FileLibrary calls TryFind first and hands the
 * entry to Read.
 */
using System.Buffers.Binary;
using Microsoft.Win32.SafeHandles;

namespace VeltEngine.Files;

/// <summary>The opened package files of one index. Read from any thread.</summary>
sealed class MountedPackages : IDisposable
{
    static readonly Dictionary<uint, PackageEntry> none = [];

    readonly Dictionary<uint, PackageEntry> data, lua, sounds;
    readonly string[] paths;
    readonly SafeFileHandle?[] handles;
    readonly long[] lengths;

    /// <param name="find">Gives the path of a package, or null.</param>
    /// <param name="report">Gets one line for each package that is missing or damaged.</param>
    public MountedPackages(PackageIndex index, Func<int, string?> find, Action<string> report)
    {
        data = ByName(index.Data);
        lua = ByName(index.Lua);
        sounds = ByName(index.Sounds);
        var count = index.Digests.Count;
        paths = new string[count];
        handles = new SafeFileHandle?[count];
        lengths = new long[count];
        for (var i = 0; i < count; i++)
        {
            if (find(i) is not { } path)
            {
                // The plain package name stands in, so messages still have something to show.
                paths[i] = PackageIndex.PackageName(i);
                report($"{paths[i]} is missing");
                continue;
            }
            paths[i] = path;
            try
            {
                handles[i] = File.OpenHandle(path);
                lengths[i] = Check(handles[i]!, index.Stamp);
            }
            catch (Exception e) when (e is IOException or UnauthorizedAccessException or InvalidDataException)
            {
                // Check may have failed after the file was opened. The handle is closed and set to
                // null, which makes IsComplete false and Read refuse the package.
                handles[i]?.Dispose();
                handles[i] = null;
                report(e is InvalidDataException ? $"{path} is damaged: {e.Message}" : $"{path} cannot be opened: {e.Message}");
            }
        }
    }

    public bool IsComplete => !handles.Contains(null);

    static Dictionary<uint, PackageEntry> ByName(IReadOnlyList<PackageEntry> entries)
    {
        var byName = new Dictionary<uint, PackageEntry>(entries.Count);
        foreach (var entry in entries)
            byName[entry.Name] = entry;
        return byName;
    }

    /// <summary>
    /// A package starts with the index's stamp in 4 bytes and ends with its own length in 8, so 12
    /// bytes is the least. In a file of 100 bytes, the 8 bytes from 92 must hold 100.
    /// </summary>
    static long Check(SafeFileHandle package, uint stamp)
    {
        var length = RandomAccess.GetLength(package);
        Span<byte> head = stackalloc byte[4], tail = stackalloc byte[8];
        if (length < head.Length + tail.Length || RandomAccess.Read(package, head, 0) < head.Length || RandomAccess.Read(package, tail, length - tail.Length) < tail.Length)
            throw new InvalidDataException("it is cut short");
        if (BinaryPrimitives.ReadUInt32LittleEndian(head) != stamp)
            throw new InvalidDataException("it belongs to another build");
        if (BinaryPrimitives.ReadInt64LittleEndian(tail) != length)
            throw new InvalidDataException("its length is wrong");
        return length;
    }

    /// <summary>
    /// Both sound kinds share one table; Direct finds nothing here.
    /// </summary>
    public bool TryFind(FileKind kind, uint name, out PackageEntry entry) =>
        (kind switch { FileKind.Lua => lua, FileKind.Data => data, FileKind.Direct => none, _ => sounds }).TryGetValue(name, out entry);

    /// <exception cref="InvalidDataException">The package does not hold what the index promises.</exception>
    public FileBlock Read(in PackageEntry entry, int offset)
    {
        if (entry.Package >= handles.Length || handles[entry.Package] is not { } handle)
            throw new InvalidDataException($"package {entry.Package} is not there");
        // The sum is made in long, so a large offset cannot wrap round and pass.
        if (entry.Offset + (long)entry.Length > lengths[entry.Package])
            throw new InvalidDataException($"it lies beyond the end of {paths[entry.Package]}");
        // The offset counts from the entry's start: an entry of 50 bytes at 1000, read with offset
        // 10, gives 40 bytes from 1010.
        return FileBlock.Read(handle, entry.Offset, entry.Length, offset);
    }

    public void Dispose()
    {
        // Closed handles stay in the array, so reading bytes later throws ObjectDisposedException,
        // which FileLibrary logs.
        foreach (var handle in handles)
            handle?.Dispose();
    }
}
