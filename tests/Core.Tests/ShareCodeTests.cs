/*
 * Checks the share codes, from the packed record of numbers to the text, and the QR pictures that
 * carry a text. A record is a four-byte count followed by each value in the width of its type; a
 * code is that record compressed with gzip and written as Base64.
 */
using System.IO.Compression;
using Orvex;
using Orvex.Util;
using VeltEngine;

namespace Core.Tests;

public class ShareCodeTests
{
    /// <summary>
    /// Type 1 takes four bytes, 2 and 3 one, 4 two, and higher bits are cut off: 300 - 256 = 44 and
    /// 70000 - 65536 = 4464. A value with an unknown type or none takes no bytes and is read as 0.
    /// </summary>
    [Theory]
    [InlineData("300 -1 70000", "3 2 4", "03000000 2C FF 7011", "44 -1 4464")]
    [InlineData("5 6", "1 9", "02000000 05000000", "5 0")]
    [InlineData("7 8", "5", "02000000 07000000", "7 0")]
    public void Values_are_packed_by_their_types(string values, string types, string record, string read)
    {
        var bytes = ZShareCodeUtils.convertArrayToBinary([.. values.Split(' ').Select(long.Parse)], Types(types));
        Assert.Equal(record.Replace(" ", ""), Convert.ToHexString(bytes));
        Assert.Equal(read, string.Join(' ', ZShareCodeUtils.convertBinaryToArray(bytes, Types(types))));
    }

    [Fact]
    public void A_code_gives_back_its_values()
    {
        // Runs from -2,000,000,000 to 1,996,000,000, which just fits the four bytes of type 1.
        List<long> values = [.. Enumerable.Range(0, 1000).Select(i => (i - 500) * 4_000_000L)];
        List<int> types = [.. values.Select(_ => 1)];
        Assert.Equal(values, ZShareCodeUtils.DecodeContent(ZShareCodeUtils.EncodeContnent(values, types), types));
        // Values and types must be equal in number, or the code is empty.
        Assert.Equal("", ZShareCodeUtils.EncodeContnent([1, 2], [1]));
    }

    /// <summary>
    /// The entries made by Code unpack properly, so they test the reading of the record: a count
    /// cut short, one far too large, -1, too few values and 16 MiB of zeros.
    /// </summary>
    public static TheoryData<string> BadCodes => new()
    {
        null!, "", "no code", "AAAA", Code([1, 0]),
        Code([255, 255, 255, 127]),                 // two thousand million values
        Code([255, 255, 255, 255]),
        Code([2, 0, 0, 0, 5, 0, 0, 0]),             // one of two values
        Code(new byte[1 << 24]),
    };

    [Theory]
    [MemberData(nameof(BadCodes))]
    public void A_text_that_is_no_code_gives_a_single_zero(string code) => Assert.Equal([0], ZShareCodeUtils.DecodeContent(code, [1, 1]));

    [Fact]
    public void A_picture_of_a_text_is_read_back()
    {
        var text = "face: 脸 " + new string('x', 100);
        // Width and height differ so that mixing them up would show.
        var pixels = QrCodeUtil.GenerateQrCode(text, 200, 240, 1)!;
        Assert.Equal(200 * 240, pixels.Length);
        Assert.Equal(text, QrCodeUtil.ScanQrCode(pixels, 200, 240));
        Assert.Null(QrCodeUtil.ScanQrCode(new Color32[200 * 240], 200, 240));
        // The one corner without a finder mark is the lower right one: the first row is the bottom one.
        Assert.Equal((true, false), (FinderAt(pixels, false), FinderAt(pixels, true)));
    }

    static bool FinderAt(Color32[] pixels, bool right)
    {
        // The first dark run of the lowest dark row is a finder's edge, 7 modules long.
        var row = Array.FindIndex(pixels, pixel => pixel.R == 0) / 200;
        var line = pixels.AsSpan(row * 200, 200).ToArray().Select(pixel => pixel.R == 0);
        if (right)
            line = line.Reverse();
        // Modules are taken to be at least 3 pixels wide here, so the edge of a finder is 21
        // pixels or more.
        return line.SkipWhile(dark => !dark).TakeWhile(dark => dark).Count() >= 7 * 3;
    }

    static List<int> Types(string types) => [.. types.Split(' ').Select(int.Parse)];

    static string Code(byte[] record)
    {
        using var packed = new MemoryStream();
        // The gzip stream must be closed before the bytes are taken, because it writes its last
        // block then.
        using (var gzip = new GZipStream(packed, CompressionLevel.Fastest))
            gzip.Write(record);
        return Convert.ToBase64String(packed.ToArray());
    }
}
