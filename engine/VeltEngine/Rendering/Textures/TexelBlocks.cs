using System.Buffers.Binary;
using System.Runtime.Intrinsics;

namespace VeltEngine;

/// <summary>
/// Unpacks compressed textures for devices that would do it again at every look, which are processors that draw. Of the eight kinds of
/// blocks it knows the one that our tools write: two colours, mixed in 16 steps.
/// </summary>
static class TexelBlocks
{
    const int Side = 4, Bytes = 16, Kind = 6, FirstIndex = 65;

    static readonly int[] steps = [0, 4, 9, 13, 17, 21, 26, 30, 34, 38, 43, 47, 51, 55, 60, 64];

    /// <summary>A side with all texels of its last blocks.</summary>
    public static int Whole(int side) => (side + Side - 1) / Side * Side;

    public static bool Knows(ReadOnlySpan<byte> blocks)
    {
        for (var at = 0; at < blocks.Length; at += Bytes)
            if ((blocks[at] & (1 << Kind + 1) - 1) != 1 << Kind)
                return false;
        return true;
    }

    /// <param name="texels">four bytes each, for whole blocks</param>
    public static void Unpack(ReadOnlySpan<byte> blocks, int width, Span<uint> texels)
    {
        var row = Whole(width);
        for (int block = 0, across = row / Side; block * Bytes < blocks.Length; block++)
            Unpack(blocks.Slice(block * Bytes, Bytes), texels[(block / across * Side * row + block % across * Side)..], row);
    }

    static void Unpack(ReadOnlySpan<byte> block, Span<uint> texels, int row)
    {
        var bits = BinaryPrimitives.ReadUInt128LittleEndian(block);
        var colors = (ulong)(bits >> Kind + 1);
        // Seven bits of each channel; the lowest is shared by all channels of a colour.
        var from = Vector128.Create(Channel(0), Channel(2), Channel(4), Channel(6)) | Vector128.Create((int)(bits >> 63) & 1);
        var to = Vector128.Create(Channel(1), Channel(3), Channel(5), Channel(7)) | Vector128.Create((int)(bits >> 64) & 1);
        var (start, way) = (from * 64 + Vector128.Create(32), to - from);
        // The first index has no highest bit.
        var indices = (ulong)(bits >> FirstIndex);
        indices = indices & 7 | (indices & ~7ul) << 1;
        for (var i = 0; i < Side * Side; i++, indices >>= 4)
        {
            var mixed = Vector128.ShiftRightLogical(start + way * steps[(int)indices & 15], 6);
            var narrow = Vector128.Narrow(Vector128.Narrow(mixed, mixed), Vector128<short>.Zero);
            texels[i / Side * row + i % Side] = narrow.AsUInt32()[0];
        }

        int Channel(int number) => (int)(colors >> number * 7 & 127) << 1;
    }
}
