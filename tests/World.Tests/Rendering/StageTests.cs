/*
 * Compares pictures of the village before and after a stage volume is added, and counts the pixels
 * that changed in a given direction. Rim light is measured first, then switched off so that the
 * tint of the shade is measured alone. A separate test needs no drawing and checks the hue table
 * that the shadow colours are made from.
 */
using Engine.Tests;
using Halvor.Rendering;
using Landscapes;
using VeltEngine;

namespace World.Tests.Rendering;

public class StageTests
{
    [Fact]
    public void The_shade_of_a_stage_has_a_colour_of_its_own_and_edges_shine() => GpuThread.Run(() =>
    {
        using var village = new Village();
        village.ShowAt(12.5f);
        var plain = Village.Pixels();

        var volume = new Scenode("stage").AddComponent<Volume>();
        (volume.IsGlobal, volume.Priority, volume.SharedProfile) = (true, 100, new VolumeProfile());
        // The village starts with this pass off, and the stage's effects are expected from it.
        foreach (var pass in Village.Passes)
            pass.runtimeActive |= pass is ZCompositionAfterLightingPass;
        var stage = volume.SharedProfile.Add<ZStageShadowVolume>();
        village.ShowAt(12.5f);
        var withEdges = Village.Pixels();
        // Rim light may only brighten: between 0.2 and 10 percent of the pixels gain more than 8
        // in green, and practically none lose as much.
        Assert.InRange(Share(plain, withEdges, (before, after) => after.G > before.G + 8), 0.002, 0.1);
        Assert.InRange(Share(plain, withEdges, (before, after) => after.G < before.G - 8), 0, 0.001);

        stage.Creature_Rim_Open.Value = false;
        stage.StageShadowThreshold.Value = 0.2f;
        stage.StageShadowNearWeight.Value = 1;
        village.ShowAt(12.5f);
        var tinted = Village.Pixels();
        // Blue less red measures the tint apart from brightness: a pixel that only gets darker by
        // the same amount in both does not count.
        Assert.InRange(Share(plain, tinted, (before, after) => after.B - after.R > before.B - before.R + 8), 0.01, 0.6);
        Assert.Empty(village.Log);
    }, 960, 540);

    [Fact]
    public void The_circle_of_hues_closes()
    {
        var shade = new AutoShadowColorParameters();
        shade.HUEShift.HueShifts._HueR = 3;
        shade.HUEShift.HueShifts._HueRP0 = 5;
        shade.GetAutoShadowColorParams(out var hues, out var saturations, out var brightnesses, out _, out _);
        // The table has 21 entries for 20 steps around the circle. The last repeats the first, 3,
        // so that blending from entry 19 ends where the circle began.
        Assert.Equal([3, 5, 3], [hues[0], hues[19], hues[20]]);
        Assert.Equal((21, 8, 8), (hues.Length, saturations.Length, brightnesses.Length));
    }

    /// <summary>
    /// The part of the pixel pairs for which the test holds: 3 of 4 gives 0.75. Both pictures must
    /// have the same size, as Zip drops what is left over.
    /// </summary>
    static double Share(Color32[] a, Color32[] b, Func<Color32, Color32, bool> differ) => a.Zip(b, (x, y) => differ(x, y) ? 1 : 0).Average();
}
