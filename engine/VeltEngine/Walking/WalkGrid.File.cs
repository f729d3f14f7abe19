/*
 * Saves a walk grid as a deflated stream and loads it again. Write and Read must agree on the
 * order: version, columns, rows, bottom, number of upper floors, then heights, steps, regions and
 * upper cells. Array lengths are not stored but follow from columns * rows plus the upper floors.
 * Write leaves the caller's stream open, Read closes it.
 */
using System.IO.Compression;
using System.Runtime.InteropServices;

namespace VeltEngine.Walking;

partial class WalkGrid
{
    const int Version = 1;

    /// <summary>Neighbours are alike: what is packed is how each differs from the one before.</summary>
    internal void Write(Stream stream)
    {
        using var packed = new DeflateStream(stream, CompressionLevel.Optimal, leaveOpen: true);
        using var into = new BinaryWriter(packed);
        into.Write(Version);
        into.Write(columns);
        into.Write(rows);
        into.Write(bottom);
        into.Write(upperCells.Length);
        ushort last = 0;
        var differences = new ushort[heights.Length];
        // Differences wrap around at 16 bits: heights 100, 103, 101 become 100, 3, 65534.
        for (var i = 0; i < heights.Length; i++)
            (differences[i], last) = ((ushort)(heights[i] - last), heights[i]);
        into.Write(MemoryMarshal.AsBytes<ushort>(differences));
        into.Write(steps);
        into.Write(regions);
        into.Write(MemoryMarshal.AsBytes<int>(upperCells));
    }

    /// <exception cref="InvalidDataException">The file is another one, or damaged.</exception>
    public static WalkGrid Read(Stream stream)
    {
        using var packed = new DeflateStream(stream, CompressionMode.Decompress);
        using var from = new BinaryReader(packed);
        if (from.ReadInt32() != Version)
            throw new InvalidDataException("a walk grid of another version");
        var (columns, rows, bottom, upper) = (from.ReadInt32(), from.ReadInt32(), from.ReadSingle(), from.ReadInt32());
        var (heights, steps, regions, upperCells) = (new ushort[columns * rows + upper], new byte[columns * rows + upper], new byte[columns * rows + upper], new int[upper]);
        packed.ReadExactly(MemoryMarshal.AsBytes(heights.AsSpan()));
        packed.ReadExactly(steps);
        packed.ReadExactly(regions);
        packed.ReadExactly(MemoryMarshal.AsBytes(upperCells.AsSpan()));
        // Adds the differences up in rising order, as each needs the finished height before it;
        // 103 + 65534 wraps back to 101.
        for (var i = 1; i < heights.Length; i++)
            heights[i] += heights[i - 1];
        return new(columns, rows, bottom, heights, steps, regions, upperCells);
    }
}
