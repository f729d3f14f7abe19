/*
 * Packs a bank into bytes and back: Write puts an eight-byte header before the serialized data,
 * and Read checks that header before it deserializes. Both must agree on the layout and on the
 * checksum, which covers the data only.
 */
using System.Buffers.Binary;
using MemoryPack;
using VeltEngine;

namespace Sonvex;

/// <summary>The file of a bank: a mark, a checksum, the data.</summary>
static class BankFile
{
    /// <summary>
    /// Stored in little-endian order, so the file begins with the letters VSB1.
    /// </summary>
    const uint Magic = 'V' | 'S' << 8 | 'B' << 16 | '1' << 24;
    const int HeaderSize = 8;

    public static byte[] Write(BankData bank)
    {
        var data = MemoryPackSerializer.Serialize(bank);
        var file = new byte[HeaderSize + data.Length];
        BinaryPrimitives.WriteUInt32LittleEndian(file, Magic);
        BinaryPrimitives.WriteUInt32LittleEndian(file.AsSpan(4), BundleFile.Checksum(data));
        data.CopyTo(file, HeaderSize);
        return file;
    }

    /// <exception cref="InvalidDataException"/>
    public static BankData Read(ReadOnlySpan<byte> file)
    {
        // The length is tested first, as a shorter file has no whole header to read.
        if (file.Length < HeaderSize || BinaryPrimitives.ReadUInt32LittleEndian(file) != Magic)
            throw new InvalidDataException("it is not a sound bank");
        if (BinaryPrimitives.ReadUInt32LittleEndian(file[4..]) != BundleFile.Checksum(file[HeaderSize..]))
            throw new InvalidDataException("it is damaged");
        return MemoryPackSerializer.Deserialize<BankData>(file[HeaderSize..])!;
    }
}
