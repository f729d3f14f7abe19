using BCnEncoder.Decoder;
using BCnEncoder.Shared;
using VeltContent.Images;
using VeltContent.Sources;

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
        var read = new BcDecoder().DecodeRaw(ColorBlocks.Compress(picture.Texels, picture.Width, picture.Height), picture.Width, picture.Height, CompressionFormat.Bc7);

        var differences = read.SelectMany(color => new[] { color.r, color.g, color.b, color.a }).Zip(picture.Texels, (is_, was) => Math.Abs(is_ - was)).ToList();
        Assert.InRange(differences.Average(difference => difference * difference), 0, 13);   // 37 dB
    }
}
