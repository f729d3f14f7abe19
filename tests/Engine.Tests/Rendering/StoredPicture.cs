using System.Runtime.CompilerServices;
using VeltEngine;

namespace Engine.Tests;

/// <summary>Compares a drawn picture with the one stored beside the tests.</summary>
static class StoredPicture
{
    const int ChannelTolerance = 8, RoughTolerance = 16, RoughSize = 4, PartTolerance = 24, PartSize = 5;
    const double DifferentPixels = 0.01, RoughlyDifferentPixels = 0.1;

    /// <summary>Of this run.</summary>
    static readonly Lazy<string> failures = new(() => Directory.CreateTempSubdirectory("vexor-pictures").FullName);

    /// <summary>The message of a failure tells where the drawn picture lies; it becomes the new standard by being copied over the old, large ones with fewer colours.</summary>
    public static void Check(string name, RenderTexture drawn, [CallerFilePath] string test = "") => Check(name, Read(drawn), ChannelTolerance, DifferentPixels, test);

    /// <summary>For pictures of places where the wind moves and creatures go about: small ones, in which that counts little.</summary>
    public static void CheckRoughly(string name, RenderTexture drawn, int tolerance = RoughTolerance, [CallerFilePath] string test = "") =>
        CheckRoughly(name, Read(drawn), tolerance, test);

    /// <param name="tolerance">for places where the light changes while they load, or foam drifts, a greater one</param>
    public static void CheckRoughly(string name, Texture2D drawn, int tolerance = RoughTolerance, [CallerFilePath] string test = "") =>
        Check(name, Shrink(drawn, RoughSize), tolerance, RoughlyDifferentPixels, test);

    /// <summary>
    /// For moments of a play: nothing is missing or too much. In squares of a few pixels leaves and waves, edges and the phase of a step
    /// count little, but somebody who isn't there or a bar that doesn't show fills some.
    /// </summary>
    /// <param name="again">brings the next moment that should look the same; false after the last</param>
    public static void CheckParts(string name, RenderTexture drawn, double mostDifferent, Func<bool> again, [CallerFilePath] string test = "")
    {
        while (true)
        {
            var actual = Shrink(Read(drawn), RoughSize);
            var difference = Difference(Shrink(Load(name, actual, test), PartSize), Shrink(actual, PartSize), PartTolerance);
            if (difference <= mostDifferent)
                return;
            if (!again())
                Fail(name, actual, $"{difference:P1} of the parts differ from those of {name}");
        }
    }

    static void Check(string name, Texture2D actual, int tolerance, double mostDifferent, string test)
    {
        var difference = Difference(Load(name, actual, test), actual, tolerance);
        if (difference > mostDifferent)
            Fail(name, actual, $"{difference:P1} of the pixels differ from those of {name}");
    }

    static Texture2D Load(string name, Texture2D actual, string test)
    {
        var stored = Path.Combine(Path.GetDirectoryName(test)!, "Pictures", $"{name}.png");
        if (!File.Exists(stored))
            Fail(name, actual, $"{stored} does not exist");
        var expected = new Texture2D(1, 1, TextureFormat.RGBA32);
        Assert.True(ImageCodec.Load(expected, File.ReadAllBytes(stored)));
        Assert.Equal((expected.Width, expected.Height), (actual.Width, actual.Height));
        return expected;
    }

    static void Fail(string name, Texture2D actual, string message)
    {
        var written = Path.Combine(failures.Value, $"{name}.png");
        File.WriteAllBytes(written, ImageCodec.Png(actual));
        Assert.Fail($"{message}; the picture is in {written}.");
    }

    public static Texture2D Read(RenderTexture drawn) => Read(drawn, new(0, 0, drawn.Width, drawn.Height));

    public static Texture2D Read(RenderTexture drawn, Rect part)
    {
        RenderTexture.Active = drawn;
        var picture = new Texture2D((int)part.Width, (int)part.Height, TextureFormat.RGBA32, mips: false);
        picture.ReadPixels(part, 0, 0);
        foreach (ref var pixel in picture.GetPixels<Color32>())
            pixel.A = 255;
        return picture;
    }

    /// <summary>The share of pixels that one would tell apart.</summary>
    public static double Difference(Texture2D one, Texture2D other, int tolerance = ChannelTolerance)
    {
        var a = one.GetPixels<Color32>();
        var b = other.GetPixels<Color32>();
        var different = 0;
        for (var i = 0; i < a.Length; i++)
            if (Math.Abs(a[i].R - b[i].R) > tolerance || Math.Abs(a[i].G - b[i].G) > tolerance || Math.Abs(a[i].B - b[i].B) > tolerance)
                different++;
        return (double)different / a.Length;
    }

    /// <summary>In small pictures it counts little where edges lie exactly.</summary>
    public static Texture2D Shrink(Texture2D picture, int by = RoughSize)
    {
        var small = new Texture2D(picture.Width / by, picture.Height / by, TextureFormat.RGBA32, mips: false);
        var from = picture.GetPixels<Color32>();
        var to = small.GetPixels<Color32>();
        for (var i = 0; i < to.Length; i++)
        {
            var (r, g, b) = (0, 0, 0);
            for (var k = 0; k < by * by; k++)
            {
                var pixel = from[(i / small.Width * by + k / by) * picture.Width + i % small.Width * by + k % by];
                (r, g, b) = (r + pixel.R, g + pixel.G, b + pixel.B);
            }
            to[i] = new((byte)(r / (by * by)), (byte)(g / (by * by)), (byte)(b / (by * by)), 255);
        }
        return small;
    }
}
