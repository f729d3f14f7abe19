/*
 * Checks that pixel maps are read rightly from the bytes of a file, and that turned rectangles and
 * storeys are found by place. File lays out the bytes in memory, Count gives each pixel its own
 * index as value, so that a result tells which byte was read, and Read wraps TryRead for the
 * asserts. The tests share no state.
 */
using System.Buffers.Binary;
using Orvex;
using VeltEngine;

namespace World.Tests.Map;

public sealed class PixelMapTests
{
    /// <summary>Numbers of a byte, then fields of two bytes, as the files end.</summary>
    static LoadedText File(byte[] pixels, params int[] fields)
    {
        var bytes = new byte[pixels.Length + fields.Length * 2];
        pixels.CopyTo(bytes, 0);
        for (var i = 0; i < fields.Length; i++)
            BinaryPrimitives.WriteUInt16LittleEndian(bytes.AsSpan(pixels.Length + i * 2), (ushort)fields[i]);
        return new(bytes);
    }

    static byte[] Count(int pixels) => [.. Enumerable.Range(0, pixels).Select(i => (byte)i)];

    /// <summary>
    /// Null means that TryRead refused, which keeps it apart from a pixel that holds 0.
    /// </summary>
    static int? Read(PixelMap map, float x, float z, int slice = 0) => map.TryRead(x, z, slice, out var value) ? value : null;

    [Fact]
    public void Whole_maps_are_read_as_a_grid_or_as_rectangles()
    {
        // Column 0.5 * 4 = 2 and row 0.75 * 2 = 1.5, cut to 1, give pixel 1 * 4 + 2 = 6.
        var grid = PixelMap.Whole(File(Count(8), 4, 2));
        Assert.Equal(6, Read(grid, 0.5f, 0.75f));
        // The far edge is the last pixel, not the next row or the end of the file.
        Assert.Equal(7, Read(grid, 1, 1));
        // One rectangle from (1, 1) to (3, 4) in a map of 10 x 10, counted from the top.
        var parts = PixelMap.Whole(File(Count(6), 1, 1, 3, 4, 1, 0, 10, 10, 0));
        // The zeros are successful reads, since Read would give null for a refused one.
        Assert.Equal([5, 0, 0], [Read(parts, 0.2f, 0.7f), Read(parts, 0.1f, 0.7f), Read(parts, 0.2f, 0.9f)]);
    }

    [Fact]
    public void A_sector_holds_a_slice_for_each_storey_with_two_pixels_in_a_byte()
    {
        // A slice is 512 / 16 = 32 pixels wide and takes 32 * 32 / 2 = 512 bytes. Pixel (40, 70)
        // is (8, 6) within its sector, so in slice 1 it lies at byte 512 + (6 * 32 + 8) / 2 = 612,
        // the even pixel in the upper half.
        var sector = PixelMap.Sector(File(Count(1024), 512, 512), 16, 2);
        // The 613th byte counts 612, which is 0x64.
        Assert.Equal([6, 4], [Read(sector, 40.5f / 512, 70.5f / 512, 1), Read(sector, 41.5f / 512, 70.5f / 512, 1)]);
        Assert.Null(Read(sector, 0, 0, 2));
    }

    /// <summary>
    /// The fourth row claims (3 - 1) * (5 - 1) = 8 pixels but has 6, the fifth ends left of where
    /// it begins, and 65535 * 65535 in the last is more than an int holds.
    /// </summary>
    [Theory]
    [InlineData(new byte[0], new int[0])]
    [InlineData(new byte[] { 1, 2, 3, 4, 5, 6 }, new[] { 4, 2 })]
    [InlineData(new byte[] { 1, 2, 3, 4, 5, 6, 7, 8 }, new[] { 0, 2 })]
    [InlineData(new byte[] { 0, 0, 0, 0, 0, 0 }, new[] { 1, 1, 3, 5, 1, 0, 10, 10, 0 })]
    [InlineData(new byte[] { 0, 0, 0, 0, 0, 0 }, new[] { 3, 1, 1, 4, 1, 0, 10, 10, 0 })]
    [InlineData(new byte[] { 0, 0, 0, 0, 0, 0 }, new[] { 1, 1, 3, 4, 0, 4096, 10, 10, 0 })]
    [InlineData(new byte[] { 0, 0, 0, 0, 0, 0 }, new[] { 1, 1, 3, 4, 0xFFFF, 0xFFFF, 10, 10, 0 })]
    [InlineData(new byte[] { 0, 0, 0, 0, 0, 0 }, new[] { 0xFFFF, 0xFFFF })]
    public void A_file_with_another_size_than_it_says_is_refused(byte[] pixels, int[] fields) =>
        Assert.Throws<InvalidDataException>(() => PixelMap.Whole(File(pixels, fields)));

    /// <summary>
    /// The turn goes around the middle, here (2, 1): at 90 degrees the area reaches from 1 to 3 in
    /// x and from -1 to 3 in z. Unturned, the far edge at 4 is already outside.
    /// </summary>
    [Theory]
    [InlineData(0, 3.9f, 1, true)]
    [InlineData(0, 4f, 1, false)]
    [InlineData(0, 0, 0, true)]
    [InlineData(90, 2.9f, 2.5f, true)]
    [InlineData(90, 3.5f, 1, false)]
    [InlineData(45, 3, 0, true)]
    [InlineData(45, 3, 2, false)]
    public void Things_cover_a_turned_rectangle(float turn, float x, float z, bool expected) =>
        Assert.Equal(expected, new DynamicAreaData(new(0, 0, 4, 2), turn, 3).TestInRange(x, z));

    [Theory]
    [InlineData(-1, 5, 1)]
    [InlineData(2, 5, 1)]
    [InlineData(0, 25, 3)]
    [InlineData(-1, 15, null)]
    [InlineData(-1, 40, null)]
    public void The_storey_is_found_by_height(int last, float y, int? expected)
    {
        // Number 201 finds the key "2_1", while 102 has no entry. Height 15 falls between storeys
        // 2 and 3, and 40 lies above them all.
        var info = MapChunkInfo.Parse("""{ "chunk_infos": { "2_1": [{ "miny": 0, "maxy": 10, "layer": 1 }, { "miny": 12, "maxy": 14, "layer": 2 }, { "miny": 20, "maxy": 30, "layer": 3 }] } }""")!;
        Assert.Equal(expected, info.Find(201, y, last));
        Assert.Null(info.Find(102, y, last));
    }
}
