using VeltEngine;

namespace Orvex.Streaming.Internal.Quarn.PVS;

/// <summary>A part of the scene in cells, each with what can be seen from it.</summary>
/// <param name="Cells">How many there are along each side.</param>
/// <param name="Offsets">Where the words of each cell lie.</param>
/// <param name="RendererIds">The objects that the bits of a cell stand for.</param>
sealed record PVSChunk(PVSBounds Box, Vector3Int Cells, StreamingRange[] Offsets, ushort[] RendererIds, uint[] Words)
{
    /// <summary>The first word says how the others are meant.</summary>
    const uint VisibleSet = 0, BitFlags = 1;

    /// <summary>-1 for a point that no cell holds. Cells are counted from the far upper right corner.</summary>
    public int CellAt(Vector3 point)
    {
        var own = Box.InverseRotation * (point - Box.Position);
        int x = At(own.X, Box.Size.X, Cells.X), y = At(own.Y, Box.Size.Y, Cells.Y), z = At(own.Z, Box.Size.Z, Cells.Z);
        return x < 0 || y < 0 || z < 0 ? -1 : x + Cells.X * (y + Cells.Y * z);

        static int At(float at, float reach, int count) => MathF.Floor((reach - at) / (2 * reach / count)) is var cell && cell >= 0 && cell < count ? (int)cell : -1;
    }

    /// <summary>Fills in the objects that can be seen from a cell. False when the cell tells nothing.</summary>
    public bool TryGetVisible(int cell, HashSet<uint> visible)
    {
        visible.Clear();
        if ((uint)cell >= (uint)Offsets.Length || !Offsets[cell].FitsIn(Words.Length) || Offsets[cell].Count < 2)
            return false;
        var words = Words.AsSpan(Offsets[cell].StartIndex, Offsets[cell].Count);
        var rest = words[1..];
        if (words[0] == VisibleSet)
            foreach (var uuid in rest)
                visible.Add(uuid);
        else if (words[0] == BitFlags)
            for (var k = 0; k < Math.Min(RendererIds.Length, rest.Length * 32); k++)
                if ((rest[k / 32] >> k % 32 & 1) != 0)
                    visible.Add(RendererIds[k]);
        return words[0] <= BitFlags;
    }
}
