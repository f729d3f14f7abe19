using System.Buffers;
using System.Buffers.Binary;
using System.IO.Hashing;
using System.Text;
using Microsoft.Win32.SafeHandles;

namespace VeltEngine;

/// <summary>
/// An opened bundle: a head with the list of entries, then their packed bytes. Everything carries a checksum, so that a damaged
/// file is noticed before anything is made from it. Read from any thread.
/// <code>
/// "VBN1"  uint16 version  uint16 flags  uint32 total length  uint32 bundle hash  uint32 entry count
/// entries: uint32 name hash  uint16 kind  uint16 codec  uint32 offset  uint32 packed length  uint32 length  uint32 checksum
/// uint32 length of the addresses; one for each entry as byte count (7 bits a byte) and UTF-8; uint32 checksum of all before it
/// </code>
/// </summary>
sealed class BundleFile : IDisposable
{
    public const int HeaderSize = 20, EntrySize = 24, Alignment = 16;
    public const ushort Version = 1;
    public static ReadOnlySpan<byte> Magic => "VBN1"u8;

    readonly SafeFileHandle file;
    readonly long start;
    readonly string path;
    readonly Dictionary<(uint, AssetKind), BundleEntry> entries = [];

    /// <param name="offset">Where the bundle begins: packages hold many.</param>
    /// <exception cref="InvalidDataException">There is no whole bundle at this place.</exception>
    public BundleFile(string path, long offset)
    {
        this.path = offset == 0 ? path : $"{path} at {offset}";
        start = offset;
        file = File.OpenHandle(path);
        try
        {
            ReadHead();
        }
        catch
        {
            file.Dispose();
            throw;
        }
    }

    public uint Hash { get; private set; }
    public uint TotalLength { get; private set; }
    public IReadOnlyCollection<BundleEntry> Entries => entries.Values;

    public bool TryFind(uint name, AssetKind kind, out BundleEntry entry) => entries.TryGetValue((name, kind), out entry);

    public static uint Checksum(ReadOnlySpan<byte> bytes) => (uint)XxHash3.HashToUInt64(bytes);

    void ReadHead()
    {
        var header = Load(0, HeaderSize);
        if (!header.AsSpan().StartsWith(Magic))
            throw Damaged("no bundle begins there");
        if (BinaryPrimitives.ReadUInt16LittleEndian(header.AsSpan(4)) is var version and not Version)
            throw Damaged($"it has version {version}, not {Version}");
        TotalLength = BinaryPrimitives.ReadUInt32LittleEndian(header.AsSpan(8));
        if (start + TotalLength > RandomAccess.GetLength(file))
            throw Damaged("the file is cut short");
        Hash = BinaryPrimitives.ReadUInt32LittleEndian(header.AsSpan(12));
        var count = BinaryPrimitives.ReadUInt32LittleEndian(header.AsSpan(16));

        var listSize = (long)count * EntrySize + sizeof(uint);
        var list = Load(HeaderSize, listSize);
        var namesSize = BinaryPrimitives.ReadUInt32LittleEndian(list.AsSpan(^sizeof(uint)));
        var names = Load(HeaderSize + listSize, (long)namesSize + sizeof(uint));
        var check = new XxHash3();
        check.Append(header);
        check.Append(list);
        check.Append(names.AsSpan(..^sizeof(uint)));
        if ((uint)check.GetCurrentHashAsUInt64() != BinaryPrimitives.ReadUInt32LittleEndian(names.AsSpan(^sizeof(uint))))
            throw Damaged("its list of entries is damaged");

        using var addresses = new BinaryReader(new MemoryStream(names), Encoding.UTF8);
        for (var i = 0; i < count; i++)
        {
            var e = list.AsSpan(i * EntrySize, EntrySize);
            var entry = new BundleEntry(
                BinaryPrimitives.ReadUInt32LittleEndian(e), (AssetKind)BinaryPrimitives.ReadUInt16LittleEndian(e[4..]),
                (BundleCodec)BinaryPrimitives.ReadUInt16LittleEndian(e[6..]), BinaryPrimitives.ReadUInt32LittleEndian(e[8..]),
                BinaryPrimitives.ReadUInt32LittleEndian(e[12..]), BinaryPrimitives.ReadUInt32LittleEndian(e[16..]),
                BinaryPrimitives.ReadUInt32LittleEndian(e[20..]), addresses.ReadString());
            entries[(entry.Name, entry.Kind)] = entry;
        }
    }

    /// <exception cref="InvalidDataException">The entry is damaged.</exception>
    public byte[] Read(in BundleEntry entry)
    {
        var content = GC.AllocateUninitializedArray<byte>((int)entry.Length);
        Read(entry, content);
        return content;
    }

    /// <param name="content">as long as the entry</param>
    /// <inheritdoc cref="Read(in BundleEntry)"/>
    public void Read(in BundleEntry entry, Span<byte> content)
    {
        var packed = ArrayPool<byte>.Shared.Rent((int)entry.PackedLength);
        try
        {
            var bytes = packed.AsSpan(0, (int)entry.PackedLength);
            Load(entry.Offset, bytes);
            if (Checksum(bytes) != entry.Check || !entry.Codec.TryUnpack(bytes, content))
                throw Damaged($"{entry.Address} is damaged");
        }
        finally
        {
            ArrayPool<byte>.Shared.Return(packed);
        }
    }

    byte[] Load(long at, long size)
    {
        // The size may come from a damaged file: no memory for more than the file has.
        if (start + at + size > RandomAccess.GetLength(file))
            throw Damaged("the file is cut short");
        var bytes = new byte[size];
        Load(at, bytes);
        return bytes;
    }

    void Load(long at, Span<byte> into)
    {
        for (at += start; !into.IsEmpty;)
        {
            var read = RandomAccess.Read(file, into, at);
            if (read == 0)
                throw Damaged("the file is cut short");
            at += read;
            into = into[read..];
        }
    }

    InvalidDataException Damaged(string what) => new($"{path}: {what}.");

    public void Dispose() => file.Dispose();
}
