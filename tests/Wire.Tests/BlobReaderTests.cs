/*
 * Checks that ZBlobReader takes each value together with the tag behind it, the bytes EF BE AD DE,
 * and throws as soon as that tag is not there. Both tests pick the read by name from a shared
 * table.
 */
using Orvex.Utility;

namespace Wire.Tests;

public class BlobReaderTests
{
    /// <summary>
    /// A delegate of its own is needed because Func cannot take a parameter by ref.
    /// </summary>
    delegate object Read(ref ZBlobReader reader);

    static readonly Dictionary<string, Read> reads = new()
    {
        ["int"] = (ref r) => r.ReadInt32(),
        ["bool"] = (ref r) => r.ReadBoolean(),
        ["float"] = (ref r) => r.ReadSingle(),
        ["string"] = (ref r) => r.ReadString(),
        ["bytes"] = (ref r) => r.ReadBytes(0).Length,
    };

    /// <summary>
    /// A string carries two tags, one after its length and one after its text, even when the text
    /// is empty.
    /// </summary>
    [Theory]
    [InlineData("int", "05000000EFBEADDE", 5)]
    [InlineData("bool", "02EFBEADDE", true)]
    [InlineData("float", "0000803FEFBEADDE", 1f)]
    [InlineData("string", "03000000EFBEADDE616263EFBEADDE", "abc")]
    [InlineData("string", "00000000EFBEADDEEFBEADDE", "")]
    [InlineData("bytes", "EFBEADDE", 0)]
    public void A_value_is_read_with_its_tag(string type, string bytes, object expected)
    {
        var reader = new ZBlobReader(Convert.FromHexString(bytes));
        Assert.Equal(expected, reads[type](ref reader));
        Assert.Equal(0, reader.Count);
    }

    /// <summary>
    /// DEADBEEF in this byte order reads as 4022250974, not as the tag. The string lengths are the
    /// largest int and -1, and both are refused.
    /// </summary>
    [Theory]
    [InlineData("int", "0500000000000000", typeof(InvalidOperationException), "Invalid tag:0")]
    [InlineData("int", "05000000DEADBEEF", typeof(InvalidOperationException), "Invalid tag:4022250974")]
    [InlineData("int", "05000000EFBEAD", typeof(IndexOutOfRangeException), "BlobReader: buffer size is not enough")]
    [InlineData("string", "FFFFFF7FEFBEADDE61", typeof(ArgumentOutOfRangeException), null)]
    [InlineData("string", "FFFFFFFFEFBEADDE61", typeof(ArgumentOutOfRangeException), null)]
    public void A_reader_out_of_step_fails_at_once(string type, string bytes, Type error, string? message)
    {
        var failure = Assert.Throws(error, () =>
        {
            var reader = new ZBlobReader(Convert.FromHexString(bytes));
            reads[type](ref reader);
        });
        if (message != null)
            Assert.Equal(message, failure.Message);
    }
}
