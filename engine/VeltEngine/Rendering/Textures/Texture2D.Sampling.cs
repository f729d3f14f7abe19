/*
 * Decodes colours on the processor from the first mip level of the copy in memory. SampleBilinear
 * turns u and v into texel positions and blends four calls of Texel, which brings its coordinates
 * inside with Place, cuts out the bytes and reads them by format. Once Apply has dropped the copy,
 * sampling throws.
 */
using System.Buffers.Binary;

namespace VeltEngine;

public sealed partial class Texture2D
{
    /// <summary>Reads the copy in memory between its texels; the values are those stored, not converted to linear light.</summary>
    public Color SampleBilinear(float u, float v)
    {
        // Texel centres lie at halves: with a Width of 4, u = 0.5 gives x = 1.5, an even mix of
        // texels 1 and 2.
        float x = u * Width - 0.5f, y = v * Height - 0.5f;
        // Floor, unlike a bare cast, rounds down below zero too: x = -0.5 gives x0 = -1 and a
        // fraction of 0.5.
        int x0 = (int)MathF.Floor(x), y0 = (int)MathF.Floor(y);
        var low = Color.Lerp(Texel(x0, y0), Texel(x0 + 1, y0), x - x0);
        var high = Color.Lerp(Texel(x0, y0 + 1), Texel(x0 + 1, y0 + 1), x - x0);
        return Color.Lerp(low, high, y - y0);
    }

    Color Texel(int x, int y)
    {
        (x, y) = (Place(x, Width), Place(y, Height));
        var texel = Pixels.Slice((y * Width + x) * format.TexelBytes, format.TexelBytes);
        // Alpha-only texels come out white with the byte as alpha, as the swizzle in Realize has
        // it on the device.
        return Format switch
        {
            GraphicsFormat.R8_UNorm or GraphicsFormat.R8_SRGB => alphaOnly ? new Color(1, 1, 1, texel[0] / 255f) : new Color(texel[0] / 255f, 0, 0),
            GraphicsFormat.R8G8_UNorm => new Color(texel[0] / 255f, texel[1] / 255f, 0),
            GraphicsFormat.R8G8B8A8_UNorm or GraphicsFormat.R8G8B8A8_SRGB => new Color32(texel[0], texel[1], texel[2], texel[3]),
            GraphicsFormat.R16_SFloat => new Color(Half(texel, 0), 0, 0),
            GraphicsFormat.R16G16_SFloat => new Color(Half(texel, 0), Half(texel, 1), 0),
            GraphicsFormat.R16G16B16A16_SFloat => new Color(Half(texel, 0), Half(texel, 1), Half(texel, 2), Half(texel, 3)),
            GraphicsFormat.R32_SFloat => new Color(Float(texel, 0), 0, 0),
            GraphicsFormat.R32G32_SFloat => new Color(Float(texel, 0), Float(texel, 1), 0),
            GraphicsFormat.R32G32B32A32_SFloat => new Color(Float(texel, 0), Float(texel, 1), Float(texel, 2), Float(texel, 3)),
            _ => throw new NotSupportedException($"{Name}: texels of {Format} cannot be sampled in memory."),
        };
    }

    /// <summary>
    /// C# remainders can be negative, so a period is added before the second one. For a size of 4,
    /// index -1 becomes 0 with Clamp and Mirror but 3 with Repeat.
    /// </summary>
    int Place(int i, int size) => Wrap switch
    {
        TextureWrap.Clamp => Math.Clamp(i, 0, size - 1),
        TextureWrap.Mirror => ((i % (2 * size)) + 2 * size) % (2 * size) is var m && m < size ? m : 2 * size - 1 - m,
        _ => ((i % size) + size) % size,
    };

    static float Half(ReadOnlySpan<byte> texel, int i) => (float)BinaryPrimitives.ReadHalfLittleEndian(texel[(i * 2)..]);
    static float Float(ReadOnlySpan<byte> texel, int i) => BinaryPrimitives.ReadSingleLittleEndian(texel[(i * 4)..]);
}
