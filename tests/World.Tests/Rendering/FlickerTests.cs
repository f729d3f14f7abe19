/*
 * Checks two effects that a volume lays over the village: a line of light that runs over the land,
 * and a flicker that paints the picture in three flat colours. Both live in one profile, so the
 * line is switched off before the flicker is tried. Pixels copies the frame back from the graphics
 * device, and Changed compares two such copies within a strip of the picture.
 */
using Engine.Tests;
using Halvor.Rendering;
using Landscapes;
using VeltEngine;
using World.Tests.Physics;

namespace World.Tests.Rendering;

[Collection(nameof(Yard))]
public class FlickerTests
{
    [Fact]
    public void The_village_flickers_and_a_line_of_light_runs_over_it() => GpuThread.Run(() =>
    {
        using var village = new Village();
        village.ShowAt(12.5f);
        var plain = Pixels();

        var profile = new VolumeProfile();
        new Scenode("moment").AddComponent<Volume>().Profile = profile;
        var line = profile.Add<ZScanLineVolume>();
        line.LinePos.Override(0.1f);
        line.MaskRrange.Override(10);
        line.LineColor.Override(new Color(0.2f, 1, 3));
        village.ShowAt(12.5f);
        var lit = Pixels();
        // It reaches what is near and leaves the sky alone.
        Assert.InRange(Changed(plain, lit, bottom: 0, top: 0.5f), 0.05, 1);
        Assert.InRange(Changed(plain, lit, bottom: 0.9f, top: 1), 0, 0.01);
        line.Active = false;

        var flicker = profile.Add<ZFlickerVolume>();
        flicker.isEnabled.Override(true);
        flicker.skyColor.Override(new Color(1, 0, 0));
        flicker.whiteColor.Override(new Color(0, 0, 1));
        flicker.blackColor.Override(new Color(0, 1, 0));
        village.ShowAt(12.5f);
        var flickering = Pixels();
        int red = 0, green = 0, blue = 0;
        // The thresholds leave a wide gap between the colours, so a blended pixel at an edge
        // counts for none of them.
        foreach (var pixel in flickering)
            _ = pixel switch { { R: > 150, G: < 80, B: < 80 } => red++, { R: < 80, G: > 150, B: < 80 } => green++, { R: < 80, G: < 80, B: > 150 } => blue++, _ => 0 };
        Assert.InRange((red + green + blue) / (double)flickering.Length, 0.9, 1);
        // Each colour needs more than a twentieth of the picture; otherwise one flat colour all
        // over would pass the check before.
        Assert.True(Math.Min(red, Math.Min(green, blue)) > flickering.Length / 20, $"sky {red}, dark {green}, bright {blue}");
        Assert.Empty(village.Log);
    });

    static Color32[] Pixels()
    {
        var drawn = FrameTarget.Texture;
        // ReadPixels copies from the active render texture, so this has to be set first.
        RenderTexture.Active = drawn;
        var picture = new Texture2D(drawn.Width, drawn.Height, TextureFormat.RGBA32, mips: false);
        picture.ReadPixels(new Rect(0, 0, drawn.Width, drawn.Height), 0, 0);
        return picture.GetPixels<Color32>().ToArray();
    }

    /// <summary>The share of the pixels in a strip that are others now.</summary>
    static double Changed(Color32[] before, Color32[] after, float bottom, float top)
    {
        // The rows start at the bottom, so shares of the height become ranges of the index: 0 to
        // 0.5 of 1000 pixels are 0 to 499.
        var (from, to) = ((int)(before.Length * bottom), (int)(before.Length * top));
        return Enumerable.Range(from, to - from).Count(i => Math.Abs(before[i].R - after[i].R) + Math.Abs(before[i].G - after[i].G) + Math.Abs(before[i].B - after[i].B) > 12) / (double)(to - from);
    }
}
