using System.Buffers.Binary;

namespace ZResource;

public static partial class ResourceManager
{
    const int SmallestPkg = 12;

    /// <summary>
    /// Checks whether the package files are whole and of the build that the index belongs to. Nothing that is in use changes.
    /// </summary>
    /// <param name="failContent">Path and reason for each bad package: 0 cut short or of another build, 1 of a wrong length.</param>
    public static bool VerifyPkg(out Dictionary<int, (string Path, int Reason)> failContent)
    {
        failContent = [];
        if (ReadInstalledIndex() is not { } index)
            return false;
        for (var package = 0; package < index.Digests.Count; package++)
            if (FindPkg(package, [MetaPkgPath]) is var path && File.Exists(path) && FaultOf(path, index.Stamp) is { } reason)
                failContent[package] = (path, reason);
        return failContent.Count == 0;
    }

    static int? FaultOf(string path, uint stamp)
    {
        using var file = File.OpenHandle(path, share: FileShare.ReadWrite);
        var length = RandomAccess.GetLength(file);
        Span<byte> head = stackalloc byte[sizeof(uint)], tail = stackalloc byte[sizeof(long)];
        if (length < SmallestPkg || RandomAccess.Read(file, head, 0) < head.Length || BinaryPrimitives.ReadUInt32LittleEndian(head) != stamp)
            return 0;
        return RandomAccess.Read(file, tail, length - tail.Length) < tail.Length || BinaryPrimitives.ReadInt64LittleEndian(tail) != length ? 1 : null;
    }
}
