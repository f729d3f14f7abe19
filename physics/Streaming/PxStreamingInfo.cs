using Orvex.Extension;

namespace ZPhysx.Velt;

/// <summary>Square chunks over the land, each with the colliders that touch it. Seen from above: y is the world's z.</summary>
public sealed class PxStreamingInfo
{
    public const int MaxNeighbours = 9;

    ushort[][] chunks_ = [];
    int columns_, rows_;

    public Vector2 WorldMin { get; private set; }
    public Vector2 WorldMax { get; private set; }
    public float CellSize { get; private set; }
    public int ChunkCount => chunks_.Length;

    /// <summary>One more than the highest number of a collider.</summary>
    public int ColliderCount { get; private set; }

    /// <summary>A damaged grid throws, and leaves what was loaded before.</summary>
    public void Load(BinaryReader reader)
    {
        var cellSize = reader.ReadSingle();
        Vector2 min = reader.ReadVector2(), max = reader.ReadVector2();
        var count = reader.ReadInt32();
        if (!float.IsFinite(min.X + min.Y + max.X + max.Y + cellSize) || !(cellSize > 0) || max.X < min.X || max.Y < min.Y)
            throw new InvalidDataException($"No grid: cells of {cellSize} from {min} to {max}");
        var columns = 1L + (int)((max.X - min.X) / cellSize);
        var rows = 1L + (int)((max.Y - min.Y) / cellSize);
        if (count != columns * rows)
            throw new InvalidDataException("Chunk count not match");
        var rest = reader.BaseStream.Length - reader.BaseStream.Position;
        if (count > rest / sizeof(ushort))
            throw new EndOfStreamException($"{count} chunks in {rest} bytes");

        var chunks = new ushort[count][];
        var colliders = 0;
        for (var i = 0; i < count; i++)
        {
            var indices = chunks[i] = reader.ReadUInt16() is > 0 and var length ? new ushort[length] : [];
            for (var k = 0; k < indices.Length; k++)
                colliders = Math.Max(colliders, 1 + (indices[k] = reader.ReadUInt16()));
        }
        (CellSize, WorldMin, WorldMax, chunks_, columns_, rows_, ColliderCount) = (cellSize, min, max, chunks, (int)columns, (int)rows, colliders);
    }

    /// <summary>Whoever is outside belongs to the nearest chunk at the border.</summary>
    public int GetChunkIndex(Vector3 position) =>
        Math.Clamp((int)((position.Z - WorldMin.Y) / CellSize), 0, rows_ - 1) * columns_ + Math.Clamp((int)((position.X - WorldMin.X) / CellSize), 0, columns_ - 1);

    public ReadOnlySpan<ushort> GetColliderIndices(int chunkIndex) =>
        (uint)chunkIndex < (uint)chunks_.Length ? chunks_[chunkIndex] : throw new ArgumentOutOfRangeException(nameof(chunkIndex));

    /// <summary>A chunk and those around it, itself first. There is none around a negative one.</summary>
    public void GetNineCellChunks(int centerChunkIndex, ref Span<int> buffer)
    {
        var count = 0;
        if (centerChunkIndex >= 0)
        {
            var (row, column) = Math.DivRem(centerChunkIndex, columns_);
            buffer[count++] = centerChunkIndex;
            for (var r = Math.Max(row - 1, 0); r <= Math.Min(row + 1, rows_ - 1); r++)
                for (var c = Math.Max(column - 1, 0); c <= Math.Min(column + 1, columns_ - 1); c++)
                    if (r != row || c != column)
                        buffer[count++] = r * columns_ + c;
        }
        buffer = buffer[..count];
    }

    public void Clear()
    {
        chunks_ = [];
        ColliderCount = 0;
    }
}
