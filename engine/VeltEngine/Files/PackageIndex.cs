/*
 * Reads and writes the table of contents of a set of packages. Read works on a shrinking span:
 * Take cuts the next bytes off its front, Count checks each record count against what is left, and
 * ReadTable builds one table from fixed-size records. Write puts out the same layout in the same
 * order, so a change to one side needs the same change in the other.
 */
using System.Buffers.Binary;

namespace VeltEngine.Files;

/// <summary>The content of "meta.pkg": what lies where in the files "m0.pkg", "m1.pkg" and so on.</summary>
public sealed class PackageIndex
{
    public const string FileName = "meta.pkg";
    const int DigestSize = 16, EntrySize = 15;

    /// <summary>Every package of a build begins with it.</summary>
    public uint Stamp { get; init; }

    /// <summary>One MD5 digest for each package.</summary>
    public IReadOnlyList<byte[]> Digests { get; init; } = [];

    public IReadOnlyList<PackageEntry> Bundles { get; init; } = [];
    public IReadOnlyList<PackageEntry> Data { get; init; } = [];
    public IReadOnlyList<PackageEntry> Lua { get; init; } = [];
    public IReadOnlyList<PackageEntry> Sounds { get; init; } = [];

    public static string PackageName(int package) => $"m{package}.pkg";

    /// <exception cref="InvalidDataException">The bytes are not a whole index.</exception>
    public static PackageIndex Read(ReadOnlySpan<byte> bytes)
    {
        Take(ref bytes, 20);
        var stamp = BinaryPrimitives.ReadUInt32LittleEndian(Take(ref bytes, 4));
        // Arguments are evaluated left to right, so Count sees only the bytes that remain after
        // the count itself was taken.
        var digests = new byte[Count(BinaryPrimitives.ReadInt16LittleEndian(Take(ref bytes, 2)), DigestSize, bytes)][];
        foreach (ref var digest in digests.AsSpan())
            digest = Take(ref bytes, DigestSize).ToArray();
        // Five tables are stored; the fourth is read only to get past it, and its entries are
        // dropped.
        var tables = new PackageEntry[5][];
        foreach (ref var table in tables.AsSpan())
            table = ReadTable(ref bytes);
        if (!bytes.IsEmpty)
            throw new InvalidDataException($"{bytes.Length} bytes follow the last table");
        return new() { Stamp = stamp, Digests = digests, Bundles = tables[0], Data = tables[1], Lua = tables[2], Sounds = tables[4] };
    }

    static PackageEntry[] ReadTable(ref ReadOnlySpan<byte> bytes)
    {
        var entries = new PackageEntry[Count(BinaryPrimitives.ReadInt32LittleEndian(Take(ref bytes, 4)), EntrySize, bytes)];
        foreach (ref var entry in entries.AsSpan())
        {
            // Name lies at 0, a skipped byte at 4, package at 5, offset at 7 and length at 11: 4 +
            // 1 + 2 + 4 + 4 = 15 bytes.
            var record = Take(ref bytes, EntrySize);
            entry = new(
                BinaryPrimitives.ReadUInt32LittleEndian(record),
                BinaryPrimitives.ReadUInt16LittleEndian(record[5..]),
                BinaryPrimitives.ReadInt32LittleEndian(record[7..]),
                BinaryPrimitives.ReadInt32LittleEndian(record[11..]));
            if (entry.Offset < 0 || entry.Length < 0)
                throw new InvalidDataException($"file {entry.Name} has no valid place");
        }
        return entries;
    }

    /// <summary>
    /// Runs before the array is allocated, so a broken count fails here instead of asking for huge
    /// memory. The product is a long because an int would wrap: 300,000,000 * 15 is 4.5 billion.
    /// </summary>
    static int Count(int count, int size, ReadOnlySpan<byte> left) =>
        count >= 0 && (long)count * size <= left.Length ? count : throw new InvalidDataException($"{count} records do not fit in the file");

    static ReadOnlySpan<byte> Take(ref ReadOnlySpan<byte> bytes, int count)
    {
        if (bytes.Length < count)
            throw new InvalidDataException("the file is cut short");
        var taken = bytes[..count];
        bytes = bytes[count..];
        return taken;
    }

    public void Write(Stream into)
    {
        using var writer = new BinaryWriter(into, System.Text.Encoding.UTF8, leaveOpen: true);
        // These four values fill the 20 bytes that Read skips: 4 + 4 + 4 + 8.
        writer.Write(1);
        writer.Write(0);
        writer.Write(0);
        writer.Write(0L);
        writer.Write(Stamp);
        // More than 32,767 digests throw an OverflowException instead of wrapping to a wrong
        // count.
        writer.Write(checked((short)Digests.Count));
        foreach (var digest in Digests)
            writer.Write(digest);
        // The empty fourth table keeps Sounds in fifth place, where Read looks for it.
        foreach (var table in new[] { Bundles, Data, Lua, [], Sounds })
        {
            writer.Write(table.Count);
            foreach (var entry in table)
            {
                writer.Write(entry.Name);
                writer.Write((byte)0);
                writer.Write(entry.Package);
                writer.Write(entry.Offset);
                writer.Write(entry.Length);
            }
        }
    }
}
