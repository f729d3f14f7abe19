/*
 * Loads the visibility file of a scene and finds the chunk around a point; that PVSChunk then
 * tells the cell and what can be seen from it. Read takes all the boxes first and then the cells
 * of each, in the same order. Clear must come before the Setup of another scene, as Setup leaves
 * the old chunks in place when it finds no good file.
 */
using System.Runtime.InteropServices;
using DAraz;
using K4os.Compression.LZ4;
using VeltEngine;
using ZMemory;
using ZResource;

namespace Orvex.Streaming.Internal.Quarn.PVS;

/// <summary>What can be seen from where in the present scene, worked out beforehand. Most scenes have no such file.</summary>
static class PVSDataManager
{
    static PVSChunk[] chunks = [];

    public static bool HasData => chunks.Length > 0;

    /// <summary>Without a good file everything counts as visible.</summary>
    public static void Setup(string sceneName)
    {
        var path = $"pvs/{sceneName}/occ_chunk.bytes";
        if (!ZResLoader.Instance.ExistFile(ENativeFileType.Bytes, path))
            return;
        using var file = ZResLoader.Instance.ReadToMemory(path);
        try
        {
            // Assigned only when the whole file has been read, so a damaged one leaves no
            // half-filled chunks behind.
            if (file is { Memory.Length: > 0 })
                chunks = Read(new SpanReader(file.Memory.Span));
        }
        catch (Exception e) when (e is ArgumentException or IndexOutOfRangeException or OverflowException or InvalidDataException)
        {
            ZDebug.LogError("[Streaming] {0}: {1}", path, e.Message);
        }
    }

    public static void Clear() => chunks = [];

    /// <summary>The first one that holds the point.</summary>
    public static PVSChunk? ChunkAt(Vector3 point)
    {
        foreach (var chunk in chunks)
            if (chunk.Box.Contains(point))
                return chunk;
        return null;
    }

    internal static PVSChunk[] Read(SpanReader r)
    {
        // Position 12, rotation 16, size 12, a skipped number 4, cells 12 and another skipped
        // number 4 make 60 bytes.
        const int recordSize = 60;
        var boxes = new (PVSBounds Box, Vector3Int Cells)[CountOf(ref r, recordSize)];
        foreach (ref var box in boxes.AsSpan())
        {
            var (position, turn, size) = (r.Read<Vector3>(), r.Read<Quaternion>(), r.Read<Vector3>());
            r.ReadInt32();
            var cells = new Vector3Int(r.ReadInt32(), r.ReadInt32(), r.ReadInt32());
            r.ReadInt32();
            // The inverse of a unit quaternion is its conjugate, and dividing by the length allows
            // for one that is not unit: (0, 3, 0, 4) has length 5 and gives (0, -0.6, 0, 0.8).
            var length = MathF.Sqrt(turn.X * turn.X + turn.Y * turn.Y + turn.Z * turn.Z + turn.W * turn.W);
            box = (new(position, new(-turn.X / length, -turn.Y / length, -turn.Z / length, turn.W / length), size), cells);
        }
        var read = new PVSChunk[boxes.Length];
        for (var i = 0; i < read.Length; i++)
            read[i] = ReadCells(ref r, boxes[i].Box, boxes[i].Cells);
        return read;
    }

    static PVSChunk ReadCells(ref SpanReader r, PVSBounds box, Vector3Int cells)
    {
        var offsets = new StreamingRange[CountOf(ref r, 6)];
        foreach (ref var offset in offsets.AsSpan())
            offset = new(r.ReadInt32(), r.ReadUInt16());
        var ids = new ushort[CountOf(ref r, sizeof(ushort))];
        foreach (ref var id in ids.AsSpan())
            id = r.ReadUInt16();
        var (wordCount, packedLength, length) = (r.ReadInt32(), r.ReadInt32(), r.ReadInt32());
        var packed = r.Span.Slice(r.Position, packedLength);
        r.Position += packedLength;
        // No block grows to more than 255 times its size.
        if (wordCount < 0 || length < 0 || length > packedLength * 255L + 16 || wordCount * 4L > length)
            throw new InvalidDataException($"a block of {packedLength} bytes cannot hold {wordCount} words");
        var bytes = new byte[length];
        // Decode gives the number of bytes written, or a negative one on failure, so one
        // comparison finds both a broken block and a short one.
        if (LZ4Codec.Decode(packed, bytes) != length)
            throw new InvalidDataException("a block cannot be unpacked");
        return new(box, cells, offsets, ids, MemoryMarshal.Cast<byte, uint>(bytes)[..wordCount].ToArray());
    }

    /// <summary>
    /// Checked before the caller makes its array, so a wild count cannot ask for a huge one. The
    /// product is a long because an int could overflow.
    /// </summary>
    static int CountOf(ref SpanReader r, int size) =>
        r.ReadInt32() is var count && count >= 0 && (long)count * size <= r.Length - r.Position ? count : throw new InvalidDataException($"it announces {count} entries, more than it has");
}
