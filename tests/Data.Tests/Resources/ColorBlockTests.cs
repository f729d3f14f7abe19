using BCnEncoder.Decoder;
using BCnEncoder.Shared;
using VeltContent.Images;
using VeltContent.Sources;
using VeltEngine;

namespace Data.Tests;

public class ColorBlockTests
{
    /// <summary>Another program's decoder sees next to the same picture: the difference is less than anyone sees.</summary>
    [Theory]
    [InlineData("top_traveller")]
    [InlineData("dyes/top_festival")]
    [InlineData("hair_long")]
    public void CompressedPicturesStayAlike(string name)
    {
        var picture = Picture.Read(PackedContent.PathOfProgram($"content/assets/characters/{name}.png"));
        var blocks = ColorBlocks.Compress(picture.Texels, picture.Width, picture.Height);
        var read = new BcDecoder().DecodeRaw(blocks, picture.Width, picture.Height, CompressionFormat.Bc7);

        var differences = read.SelectMany(color => new[] { color.r, color.g, color.b, color.a }).Zip(picture.Texels, (is_, was) => Math.Abs(is_ - was)).ToList();
        Assert.InRange(differences.Average(difference => difference * difference), 0, 13);   // 37 dB

        // Without a graphics card the program unpacks them itself.
        Assert.True(TexelBlocks.Knows(blocks));
        var texels = new uint[picture.Width * picture.Height];
        TexelBlocks.Unpack(blocks, picture.Width, texels);
        Assert.Equal(read.Select(color => (uint)(color.r | color.g << 8 | color.b << 16 | color.a << 24)), texels);
    }
}
