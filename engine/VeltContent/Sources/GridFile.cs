/*
 * Reads the grid's size and blocks from JSON and writes each cell as a little-endian 32-bit
 * number; cells that no block names stay 0.
 */
using System.Buffers.Binary;

namespace VeltContent.Sources;

/// <summary>Turns blocks of equal numbers into a square grid, row by row. Where blocks overlap, the later one counts.</summary>
static class GridFile
{
    public const string Suffix = ".grid.json";

    public static byte[] Read(string file)
    {
        var grid = ContentJson.Read<Grid>(file);
        var bytes = new byte[grid.Size * grid.Size * sizeof(int)];
        foreach (var block in grid.Blocks)
            foreach (var row in block.Rows)
                foreach (var column in block.Columns)
                {
                    // The cast makes negative numbers huge, so one comparison catches both sides.
                    // A column equal to the size would otherwise land in the next row.
                    if ((uint)row >= grid.Size || (uint)column >= grid.Size)
                        throw new ContentException(file, $"row {row}, column {column} lie outside");
                    BinaryPrimitives.WriteInt32LittleEndian(bytes.AsSpan((row * grid.Size + column) * sizeof(int)), block.Value);
                }
        return bytes;
    }

    sealed record Grid(int Size, Block[] Blocks);

    sealed record Block(int[] Rows, int[] Columns, int Value);
}
