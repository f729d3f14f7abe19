/*
 * Writes an RGBA picture as a PNG file in memory: the signature, then the chunks IHDR, IDAT and
 * IEND. Write fills the header and lets Pack compress the rows into a stream of their own, because
 * a chunk begins with its length, which is known only after packing. Chunk then frames each part
 * with length and checksum.
 */
using System.Buffers.Binary;
using System.IO.Compression;
using System.IO.Hashing;
using System.Numerics;

namespace VeltEngine;

/// <summary>Writes pictures in a moment: each row as what differs from the one above, packed lightly.</summary>
static class PngFile
{
    const byte FromAbove = 2, Rgba = 6;

    static ReadOnlySpan<byte> Signature => [0x89, (byte)'P', (byte)'N', (byte)'G', 13, 10, 26, 10];

    /// <param name="texels">four bytes each, the lowest row first</param>
    public static byte[] Write(int width, int height, ReadOnlySpan<byte> texels)
    {
        using var file = new MemoryStream(texels.Length / 2 + 100);
        file.Write(Signature);
        Span<byte> head = stackalloc byte[13];
        BinaryPrimitives.WriteInt32BigEndian(head, width);
        BinaryPrimitives.WriteInt32BigEndian(head[4..], height);
        (head[8], head[9]) = (8, Rgba);
        Chunk(file, "IHDR"u8, head);
        using var packed = new MemoryStream(texels.Length / 2);
        Pack(packed, width * 4, height, texels);
        // The buffer is taken without a copy and can be longer than what was written, hence the
        // cut at Length.
        Chunk(file, "IDAT"u8, packed.GetBuffer().AsSpan(0, (int)packed.Length));
        Chunk(file, "IEND"u8, []);
        return file.ToArray();
    }

    static void Pack(Stream into, int length, int height, ReadOnlySpan<byte> texels)
    {
        // Disposing the packer on return writes out what it still holds; leaveOpen lets Write read
        // the stream after that.
        using var packer = new ZLibStream(into, CompressionLevel.Fastest, leaveOpen: true);
        var line = new byte[length + 1];
        line[0] = FromAbove;
        // PNG starts with the top row, which is the last one in texels. The row above it counts as
        // zeros, so its bytes go in unchanged.
        for (var y = height - 1; y >= 0; y--)
        {
            var row = texels.Slice(y * length, length);
            if (y == height - 1)
                row.CopyTo(line.AsSpan(1));
            else
                Subtract(row, texels.Slice((y + 1) * length, length), line.AsSpan(1));
            packer.Write(line);
        }
    }

    /// <summary>
    /// Differences wrap at 256 and a reader's sum wraps back: 3 below 5 gives 254, and 254 + 5
    /// gives 3 again.
    /// </summary>
    static void Subtract(ReadOnlySpan<byte> row, ReadOnlySpan<byte> above, Span<byte> result)
    {
        var i = 0;
        // Whole vectors first, single bytes for the rest: with vectors of 32 bytes, a row of 40
        // takes one step here and eight below.
        for (; i <= row.Length - Vector<byte>.Count; i += Vector<byte>.Count)
            (new Vector<byte>(row[i..]) - new Vector<byte>(above[i..])).CopyTo(result[i..]);
        for (; i < row.Length; i++)
            result[i] = (byte)(row[i] - above[i]);
    }

    static void Chunk(Stream file, ReadOnlySpan<byte> kind, ReadOnlySpan<byte> data)
    {
        Span<byte> number = stackalloc byte[4];
        BinaryPrimitives.WriteInt32BigEndian(number, data.Length);
        file.Write(number);
        file.Write(kind);
        file.Write(data);
        // The checksum covers kind and data, but not the length.
        var sum = new Crc32();
        sum.Append(kind);
        sum.Append(data);
        BinaryPrimitives.WriteUInt32BigEndian(number, sum.GetCurrentHashAsUInt32());
        file.Write(number);
    }
}
