/*
 * Holds a picture in memory and makes scaled copies of it. Read decodes a file and turns its rows
 * upside down, Halve and Double make a new picture of another size, and WithMips strings together
 * the results of repeated halving. None of them changes the texels of the picture they are called
 * on.
 */
using StbImageSharp;

namespace VeltContent.Images;

/// <summary>Four bytes a texel, bottom row first.</summary>
sealed class Picture(int width, int height, byte[] texels)
{
    public int Width => width;
    public int Height => height;
    public byte[] Texels => texels;

    public static Picture Read(string file)
    {
        ImageResult image;
        try
        {
            image = ImageResult.FromMemory(File.ReadAllBytes(file), ColorComponents.RedGreenBlueAlpha);
        }
        catch (Exception e) when (e is not IOException)
        {
            throw new ContentException(file, $"the picture cannot be read: {e.Message}");
        }
        var row = image.Width * 4;
        var texels = new byte[image.Data.Length];
        // The decoder gives the top row first, so in a picture four rows high row 0 moves to row
        // 3.
        for (var y = 0; y < image.Height; y++)
            image.Data.AsSpan(y * row, row).CopyTo(texels.AsSpan((image.Height - 1 - y) * row));
        return new(image.Width, image.Height, texels);
    }

    /// <summary>The whole chain down to one texel, largest level first.</summary>
    public byte[] WithMips(bool linear)
    {
        var chain = new MemoryStream();
        // Halve keeps each side at 1 or more, so the loop ends for oblong pictures too: 8 x 2 goes
        // to 4 x 1, 2 x 1 and 1 x 1.
        for (var level = this; ; level = level.Halve(linear))
        {
            chain.Write(level.Texels);
            if (level.Width == 1 && level.Height == 1)
                return chain.ToArray();
        }
    }

    public Picture Double()
    {
        var large = new byte[texels.Length * 4];
        // Row and column in the large picture, each divided by 2, give the source texel: at width
        // 2, i = 5 is row 1, column 1 and reads texel 0.
        for (var i = 0; i < large.Length / 4; i++)
            texels.AsSpan((i / (width * 2) / 2 * width + i % (width * 2) / 2) * 4, 4).CopyTo(large.AsSpan(i * 4));
        return new(width * 2, height * 2, large);
    }

    // Colours are averaged as light and weighted by their opacity, so that invisible texels leave no dark edges.
    public Picture Halve(bool linear)
    {
        int w = Math.Max(width / 2, 1), h = Math.Max(height / 2, 1);
        var half = new byte[w * h * 4];
        Span<float> sum = stackalloc float[4], plain = stackalloc float[3];
        for (var y = 0; y < h; y++)
            for (var x = 0; x < w; x++)
            {
                sum.Clear();
                plain.Clear();
                for (var i = 0; i < 4; i++)
                {
                    // The index i runs over a block of two by two texels. Where a side is already
                    // 1, Math.Min makes both samples read the same texel instead of leaving the
                    // picture.
                    var from = texels.AsSpan((Math.Min(y * 2 + i / 2, height - 1) * width + Math.Min(x * 2 + i % 2, width - 1)) * 4, 4);
                    for (var c = 0; c < 3; c++)
                    {
                        var light = linear ? from[c] / 255f : Light[from[c]];
                        plain[c] += light / 4;
                        sum[c] += light * from[3];
                    }
                    sum[3] += from[3];
                }
                var to = half.AsSpan((y * w + x) * 4, 4);
                // One opaque white texel among three invisible black ones stays white in sRGB,
                // with alpha 255 / 4, rounded to 64.
                for (var c = 0; c < 3; c++)
                {
                    // Where alpha is data rather than opacity, as in linear textures, it must not weigh.
                    var light = linear || sum[3] == 0 ? plain[c] : sum[c] / sum[3];
                    to[c] = (byte)(MathF.Round((linear ? light : FromLight(light)) * 255));
                }
                to[3] = (byte)MathF.Round(sum[3] / 4);
            }
        return new(w, h, half);
    }

    /// <summary>
    /// The sRGB curve worked out once for all 256 byte values, as Halve needs it for every colour
    /// it reads; FromLight is its inverse.
    /// </summary>
    static readonly float[] Light = [.. Enumerable.Range(0, 256).Select(v => v / 255f).Select(v => v <= 0.04045f ? v / 12.92f : MathF.Pow((v + 0.055f) / 1.055f, 2.4f))];

    static float FromLight(float v) => v <= 0.0031308f ? v * 12.92f : 1.055f * MathF.Pow(v, 1 / 2.4f) - 0.055f;
}
