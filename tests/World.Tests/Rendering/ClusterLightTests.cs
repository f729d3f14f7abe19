/*
 * Renders a village with two ways of finding lamps and reflection captures, and compares the
 * pictures pixel by pixel. Village.Pixels gives what ShowAt drew last, so each setting has to be
 * made before the ShowAt that it is meant for. Each test also takes a picture without the effect,
 * to prove that the effect can be seen and that two equal pictures mean something.
 */
using Engine.Tests;
using Halvor.Rendering;
using Landscapes;
using VeltEngine;
using World.Tests.Physics;

namespace World.Tests.Rendering;

[Collection(nameof(Yard))]
public class ClusterLightTests
{
    [Fact]
    public void Parts_of_the_view_find_the_lamps_of_the_ground() => GpuThread.Run(() =>
    {
        using var village = new Village();
        // Adds the pass for lamps to those that are active and leaves the others as they are.
        foreach (var pass in Village.Passes)
            pass.runtimeActive |= pass is MultiLightPass;
        var layer = FarshoreEnvInterface.instance!.EnvMgr!.GetWeatherParamsVolume.Control!.multiLightLayerParameter;
        // With no layer chosen no lamps are drawn, which gives the dark picture to compare with.
        layer.Value = 0;
        village.ShowAt(0);
        var dark = Village.Pixels();
        layer.Value = MultiLightLayer.CommonScene;
        village.ShowAt(0);
        var byGround = Village.Pixels();
        MultiLightPass.UseClusterLightCulling = true;
        village.ShowAt(0);
        var byView = Village.Pixels();
        village.ShowAt(12);
        var day = Village.Pixels();
        // The switch is static and would otherwise stay on for later tests.
        MultiLightPass.UseClusterLightCulling = false;
        village.ShowAt(12);

        // The lists of last night are forgotten.
        Assert.InRange(Differences(day, Village.Pixels()), 0, 0.005);
        Assert.True(Differences(dark, byView) > 0.03, $"{Differences(dark, byView)}");
        Assert.InRange(Differences(byGround, byView), 0, 0.005);
        Assert.Empty(village.Log);
    });

    [Fact]
    public void Parts_of_the_view_find_what_glass_mirrors() => GpuThread.Run(() =>
    {
        using var village = new Village();
        foreach (var pass in Village.Passes)
            pass.runtimeActive |= pass is MultiLightPass;
        village.Look(350, 590, 60, 350, 400, 60);
        var eye = village.Eye.Transform;
        // The glass stands 20 metres ahead, where the last of the captures below is put as well.
        village.PutWall(eye.Position + eye.Forward * 20, 12, "lands/bay/glass");
        village.ShowAt(12);
        var ofSky = Village.Pixels();
        var manager = new Scenode("sky").AddComponent<ZReflectionCaptureManager>();
        // The first two reach nothing that is seen.
        foreach (var (ahead, brightness) in new[] { (-300, 9), (900, 9), (20, 3) })
        {
            // The two that are out of reach are three times as bright, so choosing one of them by
            // mistake would show in the glass.
            var capture = new Scenode("place").AddComponent<ZReflectionCapture>();
            capture.Transform.Position = eye.Position + eye.Forward * ahead;
            (capture.BakedCubemaps, capture.Brightness) = ([Cubemap.Default], brightness);
            manager.Captures.Add(capture);
        }
        // Comes after all captures have been added, and is called again once the pass is switched
        // off.
        manager.Initialize();
        village.ShowAt(12);
        var oneByOne = Village.Pixels();
        MultiLightPass.UseClusterLightCulling = true;
        village.ShowAt(12);
        var byView = Village.Pixels();
        MultiLightPass.UseClusterLightCulling = false;
        // Low grades have no such pass.
        MultiLightPass.IsRuntimeActive = false;
        manager.Initialize();
        village.ShowAt(12);
        var withoutPass = Village.Pixels();

        Assert.True(Differences(ofSky, byView) > 0.01, $"{Differences(ofSky, byView)}");
        Assert.InRange(Differences(oneByOne, byView), 0, 0.001);
        Assert.InRange(Differences(oneByOne, withoutPass), 0, 0.001);
        Assert.Empty(village.Log);
    });

    /// <summary>
    /// The share of pixels, from 0 to 1, in which red, green or blue differs by more than 10; a
    /// difference of exactly 10 still counts as equal. Three changed pixels in a hundred give 0.03.
    /// Empty pictures make Average throw.
    /// </summary>
    static double Differences(Color32[] a, Color32[] b) => a.Zip(b, (x, y) => Math.Abs(x.R - y.R) > 10 || Math.Abs(x.G - y.G) > 10 || Math.Abs(x.B - y.B) > 10 ? 1 : 0).Average();
}
