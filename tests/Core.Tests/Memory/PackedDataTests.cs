/*
 * Checks that packed values are read from native memory exactly to their end and never past the
 * buffer. The table named reads maps a short type name to a ZNativeArrayUtils call, so that one
 * theory covers successful reads and another the failures. ZBlobReaderApi is tested separately, as
 * it takes a raw address with an offset and a length.
 */
using Orvex.Utility;
using VeltEngine;

namespace Core.Tests;

public unsafe class PackedDataTests
{
    /// <summary>
    /// The readers take the array by in and move the position by ref, which the generic Func types
    /// cannot express.
    /// </summary>
    delegate object Read(in NativeArray<byte> data, ref int position);

    static readonly Dictionary<string, Read> reads = new()
    {
        ["int"] = (in d, ref p) => ZNativeArrayUtils.ReadInt32(d, ref p),
        ["bool"] = (in d, ref p) => ZNativeArrayUtils.ReadBoolean(d, ref p),
        ["half"] = (in d, ref p) => (float)ZNativeArrayUtils.ReadHalf(d, ref p),
        ["text"] = (in d, ref p) => ZNativeArrayUtils.ReadString(d, ref p),
        ["packed"] = (in d, ref p) => ZNativeArrayUtils.read7BitEncodedInt(d, ref p),
        ["none"] = (in d, ref p) => ZNativeArrayUtils.ReadSpan(d, ref p, 0).Length,
    };

    /// <summary>
    /// Numbers are stored low byte first, and text carries its byte count in front. Packed integers
    /// hold seven bits a byte, lowest first: 80 01 is 0 + (1 &lt;&lt; 7) = 128. In a fifth byte the
    /// bits beyond 32 are ignored, so 0F and 7F both end in -1.
    /// </summary>
    [Theory]
    [InlineData("int", "FEFFFFFF", -2)]
    [InlineData("bool", "02", true)]
    [InlineData("half", "003C", 1f)]
    [InlineData("text", "00", "")]
    [InlineData("text", "0241C3", "A?")]
    [InlineData("packed", "7F", 127)]
    [InlineData("packed", "8001", 128)]
    [InlineData("packed", "FFFFFFFF0F", -1)]
    [InlineData("packed", "FFFFFFFF7F", -1)]
    [InlineData("none", "", 0)]
    public void A_value_is_read_to_its_end(string type, string bytes, object expected)
    {
        // The extra leading byte makes each read start at 1, so a reader that ignored the position
        // would fail.
        using var data = new NativeArray<byte>(Convert.FromHexString("AA" + bytes), Allocator.Persistent);
        var position = 1;
        Assert.Equal(expected, reads[type](data, ref position));
        Assert.Equal(data.Length, position);
    }

    /// <summary>
    /// The two long text prefixes state lengths of -1 and int.MaxValue. A packed number fails
    /// differently when the data ends too early than when its fifth byte still announces another.
    /// </summary>
    [Theory]
    [InlineData("int", "010203", 0, typeof(ArgumentOutOfRangeException))]
    [InlineData("int", "01020304", int.MaxValue, typeof(ArgumentOutOfRangeException))]
    [InlineData("int", "01020304", -1, typeof(ArgumentOutOfRangeException))]
    [InlineData("text", "FFFFFFFF0F41", 0, typeof(ArgumentOutOfRangeException))]
    [InlineData("text", "FFFFFFFF0741", 0, typeof(ArgumentOutOfRangeException))]
    [InlineData("packed", "FFFF", 0, typeof(ArgumentOutOfRangeException))]
    [InlineData("packed", "FFFFFFFFFF01", 0, typeof(FormatException))]
    public void Nothing_is_read_beyond_the_array(string type, string bytes, int start, Type error)
    {
        using var data = new NativeArray<byte>(Convert.FromHexString(bytes), Allocator.Persistent);
        var position = start;
        Assert.Throws(error, () => reads[type](data, ref position));
        if (type == "int")
            Assert.Equal(start, position);
    }

    /// <summary>
    /// Offset 2 is the last that fits, as 2 + 4 = 6. For int.MaxValue that sum would overflow.
    /// </summary>
    [Theory]
    [InlineData(0, 0x04030201)]
    [InlineData(2, 0x06050403)]
    [InlineData(3, null)]
    [InlineData(-1, null)]
    [InlineData(int.MaxValue, null)]
    public void A_place_in_memory_is_read_within_its_buffer(int offset, int? expected)
    {
        byte[] bytes = [1, 2, 3, 4, 5, 6];
        fixed (byte* start = bytes)
        {
            // A lambda may not use the fixed pointer itself, so its address is copied. The copy is
            // valid only inside this block, while the array is pinned.
            var pointer = (nint)start;
            if (expected is { } value)
                Assert.Equal(value, ZBlobReaderApi.ReadInt32(pointer, offset, bytes.Length));
            else
                Assert.Throws<IndexOutOfRangeException>(() => ZBlobReaderApi.ReadInt32(pointer, offset, bytes.Length));
        }
    }
}
