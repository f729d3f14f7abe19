/*
 * Builds small visibility files in memory and checks what the reader makes of them. File writes a
 * box, two cells, a table of three uuids and a packed array of words. The tests read that back
 * with PVSDataManager.Read, look up the cell of a place and ask for its visible set, or expect a
 * refusal.
 */
using System.Runtime.InteropServices;
using K4os.Compression.LZ4;
using Orvex.Streaming.Internal.Quarn.PVS;
using ZMemory;

namespace World.Tests.Streaming;

public sealed class VisibleSetTests
{
    /// <summary>A box of 20 x 10 x 10 metres round (100, 0, 0), turned by a right angle, in two cells.</summary>
    static byte[] File(params uint[] words)
    {
        var bytes = new MemoryStream();
        using var into = new BinaryWriter(bytes);
        into.Write(1);
        foreach (var number in new[] { 100f, 0, 0, 0, 1, 0, 1, 10, 5, 5 })
            into.Write(number);
        foreach (var number in new[] { 0, 2, 1, 1, 0 })
            into.Write(number);
        into.Write(2);
        // The two cells follow as start and length in words: the first has words 0 to 2, the
        // second the rest from 3. With 0, 7, 8, 1, 0b101 the first lists 7 and 8 outright, while
        // bits 0 and 2 of the second pick 40 and 42 from the table.
        into.Write(0);
        into.Write((ushort)3);
        into.Write(3);
        into.Write((ushort)(words.Length - 3));
        into.Write(3);
        foreach (var uuid in new ushort[] { 40, 41, 42 })
            into.Write(uuid);
        var plain = MemoryMarshal.AsBytes(words.AsSpan()).ToArray();
        var packed = new byte[LZ4Codec.MaximumOutputSize(plain.Length)];
        Array.Resize(ref packed, LZ4Codec.Encode(plain, packed));
        into.Write(words.Length);
        into.Write(packed.Length);
        into.Write(plain.Length);
        into.Write(packed);
        return bytes.ToArray();
    }

    [Theory]
    [InlineData(100, -9, 0, new uint[] { 7, 8 })]       // the box's own x points along -z
    [InlineData(100, 9, 1, new uint[] { 40, 42 })]
    [InlineData(109, 0, -1, null)]
    public void A_cell_knows_what_can_be_seen_from_it(float x, float z, int cell, uint[]? expected)
    {
        var chunk = PVSDataManager.Read(new SpanReader(File(0, 7, 8, 1, 0b101))).Single();
        var place = new Vector3(x, 0, z);
        // 9 metres along z are inside because the turn lays the half length of 10 there. Along x
        // the half width is 5, so 109 is outside.
        Assert.Equal(cell >= 0, chunk.Box.Contains(place));
        if (cell < 0)
            return;
        var visible = new HashSet<uint>();
        Assert.Equal(cell, chunk.CellAt(place));
        Assert.True(chunk.TryGetVisible(cell, visible));
        Assert.Equal(expected, visible.Order());
    }

    [Fact]
    public void Cells_that_tell_nothing_and_damaged_files_are_refused()
    {
        // A first word of 2, where the other files have 0, makes the cell tell nothing, though the
        // file itself can be read.
        Assert.False(PVSDataManager.Read(new SpanReader(File(2, 7, 8, 1, 5))).Single().TryGetVisible(0, []));
        var file = File(0, 7, 8, 1, 5);
        for (var length = 0; length < file.Length; length++)
            Assert.ThrowsAny<SystemException>(() => PVSDataManager.Read(new SpanReader(file.AsSpan(0, length))));
    }
}
