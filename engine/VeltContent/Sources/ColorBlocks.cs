/*
 * Packs each square of 16 texels into a 128-bit BC7 block of mode 6: two end colours and a step
 * between them for each texel. Compress deals out rows of blocks to threads, which share only the
 * output array, and Block does one square. There Ends lays a line through the colours, Mix rounds
 * its ends to what can be stored and picks the steps, Fit moves the ends to suit those steps, and
 * a second Mix tells whether that helped.
 */
using System.Buffers.Binary;
using System.Numerics;

namespace VeltContent.Sources;

/// <summary>
/// Compresses pictures to 16 bytes for each 4 × 4 texels, as graphics cards read them. All blocks are of the one kind that
/// mixes two colours in 16 steps: smooth pictures lose next to nothing, and it takes a hundredth of the time of trying all kinds.
/// </summary>
static class ColorBlocks
{
    public const int Side = 4, Bytes = 16;
    const int Texels = Side * Side, Kind = 6, ColorBits = 7, StepBits = 4;

    /// <summary>
    /// Share of the second colour in 64ths. Opposite steps add up to 64, such as 9 and 55, so Block
    /// can swap the ends without changing a mix.
    /// </summary>
    static readonly int[] steps_ = [0, 4, 9, 13, 17, 21, 26, 30, 34, 38, 43, 47, 51, 55, 60, 64];

    /// <param name="texels">four bytes each</param>
    public static byte[] Compress(ReadOnlyMemory<byte> texels, int width, int height)
    {
        // Only whole blocks count: a width of 10 gives 2 across, and the last two columns are not
        // read.
        var (across, down) = (width / Side, height / Side);
        var blocks = new byte[across * down * Bytes];
        Parallel.For(0, down, y =>
        {
            Span<Vector4> colors = stackalloc Vector4[Texels];
            for (var x = 0; x < across; x++)
            {
                for (var i = 0; i < Texels; i++)
                {
                    var at = texels.Span[(((y * Side + i / Side) * width + x * Side + i % Side) * 4)..];
                    colors[i] = new(at[0], at[1], at[2], at[3]);
                }
                BinaryPrimitives.WriteUInt128LittleEndian(blocks.AsSpan((y * across + x) * Bytes), Block(colors));
            }
        });
        return blocks;
    }

    static UInt128 Block(ReadOnlySpan<Vector4> colors)
    {
        var (from, to) = Ends(colors);
        Span<int> indices = stackalloc int[Texels], better = stackalloc int[Texels];
        var error = Mix(colors, from, to, indices, out var ends);
        if (error > 0)
        {
            var (from2, to2) = Fit(colors, indices, from, to);
            // Rounding can make the fitted ends worse than the first ones, so they are taken over,
            // together with their steps, only if the measured error falls.
            if (Mix(colors, from2, to2, better, out var ends2) < error)
            {
                better.CopyTo(indices);
                ends = ends2;
            }
        }
        // The first texel's index has no highest bit: it has to be nearer to the first colour.
        if (indices[0] >= Texels / 2)
        {
            // Step 12 becomes 3: the old first colour, now the second, keeps its share of 13/64.
            ends = (ends.To, ends.From);
            foreach (ref var index in indices)
                index = Texels - 1 - index;
        }

        // Fields follow from the lowest bit up: 7 bits for the kind, 56 for the colours, 2 for
        // their lowest bits and 3 + 15 × 4 for the steps, 128 in all. The order of the Put calls
        // is the format.
        UInt128 block = 1u << Kind;
        var bit = Kind + 1;
        for (var channel = 0; channel < 4; channel++)
        {
            Put(ref block, (int)ends.From[channel] >> 1, ColorBits);
            Put(ref block, (int)ends.To[channel] >> 1, ColorBits);
        }
        Put(ref block, (int)ends.From[0] & 1, 1);
        Put(ref block, (int)ends.To[0] & 1, 1);
        for (var i = 0; i < Texels; i++)
            Put(ref block, indices[i], i == 0 ? StepBits - 1 : StepBits);
        return block;

        void Put(ref UInt128 into, int value, int bits)
        {
            into |= (UInt128)(uint)value << bit;
            bit += bits;
        }
    }

    /// <summary>The ends of the line that the colours lie along.</summary>
    static (Vector4, Vector4) Ends(ReadOnlySpan<Vector4> colors)
    {
        var middle = Vector4.Zero;
        foreach (var color in colors)
            middle += color / Texels;
        var spread = new Matrix4x4();
        foreach (var color in colors)
        {
            var away = color - middle;
            for (var row = 0; row < 4; row++)
                for (var column = 0; column < 4; column++)
                    spread[row, column] += away[row] * away[column];
        }
        var along = Vector4.Zero;
        for (var row = 0; row < 4; row++)
            if (spread[row, row] is > 0 and var size && (along == Vector4.Zero || size > along[row]))
                along = new(spread[row, 0], spread[row, 1], spread[row, 2], spread[row, 3]);
        // Each multiplication pulls the direction towards the greatest spread; normalizing first
        // keeps the numbers in range. It stays zero when no channel varies.
        for (var turn = 0; turn < 6 && along != Vector4.Zero; turn++)
            along = Vector4.Transform(Vector4.Normalize(along), spread);
        if (along == Vector4.Zero)
            return (middle, middle);

        along = Vector4.Normalize(along);
        var (low, high) = (float.MaxValue, float.MinValue);
        foreach (var color in colors)
        {
            var place = Vector4.Dot(color - middle, along);
            (low, high) = (Math.Min(low, place), Math.Max(high, place));
        }
        return (middle + along * low, middle + along * high);
    }

    /// <summary>The two colours whose mixes by these steps are nearest to the texels.</summary>
    static (Vector4, Vector4) Fit(ReadOnlySpan<Vector4> colors, ReadOnlySpan<int> indices, Vector4 from, Vector4 to)
    {
        float aa = 0, ab = 0, bb = 0;
        Vector4 a = Vector4.Zero, b = Vector4.Zero;
        for (var i = 0; i < colors.Length; i++)
        {
            var step = steps_[indices[i]] / 64f;
            (aa, ab, bb) = (aa + (1 - step) * (1 - step), ab + (1 - step) * step, bb + step * step);
            (a, b) = (a + colors[i] * (1 - step), b + colors[i] * step);
        }
        // Least squares, solved for both ends at once. If all texels have step 0, aa is 16, ab and
        // bb are 0 and so is the area: no single answer exists, and the old ends stay.
        var area = aa * bb - ab * ab;
        return area < 1e-4f ? (from, to) : ((a * bb - b * ab) / area, (b * aa - a * ab) / area);
    }

    /// <returns>how far the mixes are from the texels</returns>
    static float Mix(ReadOnlySpan<Vector4> colors, Vector4 from, Vector4 to, Span<int> indices, out (Vector4 From, Vector4 To) ends)
    {
        ends = (Stored(from), Stored(to));
        var along = ends.To - ends.From;
        var length = along.LengthSquared();
        var error = 0f;
        for (var i = 0; i < colors.Length; i++)
        {
            // Steps are picked as if evenly spaced but measured by their real shares: place 0.5
            // gives 7.5, rounded to 8, which mixes 34/64. Equal ends give step 0.
            var place = length > 0 ? Vector4.Dot(colors[i] - ends.From, along) / length : 0;
            indices[i] = (int)MathF.Round(Math.Clamp(place, 0, 1) * (Texels - 1));
            error += Vector4.DistanceSquared(colors[i], ends.From + along * (steps_[indices[i]] / 64f));
        }
        return error;
    }

    /// <summary>All channels of a colour share their lowest bit.</summary>
    static Vector4 Stored(Vector4 color)
    {
        color = Vector4.Clamp(color, Vector4.Zero, new(255));
        var (even, odd) = (With(0), With(1));
        return Vector4.DistanceSquared(color, even) <= Vector4.DistanceSquared(color, odd) ? even : odd;

        // The nearest value with this lowest bit: 200.4 becomes 200 for 0 and 201 for 1.
        Vector4 With(int lowest) => Vector4.Clamp(Vector4.Round((color - new Vector4(lowest)) / 2), Vector4.Zero, new(127)) * 2 + new Vector4(lowest);
    }
}
