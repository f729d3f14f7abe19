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
        foreach (var pass in Village.Passes)
            pass.runtimeActive |= pass is MultiLightPass;
        var layer = FarshoreEnvInterface.instance!.EnvMgr!.GetWeatherParamsVolume.Control!.multiLightLayerParameter;
        layer.Value = 0;
        village.ShowAt(0);
        var dark = Village.Pixels();
        layer.Value = MultiLightLayer.CommonScene;
        village.ShowAt(0);
        var byGround = Village.Pixels();
        MultiLightPass.UseClusterLightCulling = true;
        village.ShowAt(0);
        var byView = Village.Pixels();
        MultiLightPass.UseClusterLightCulling = false;

        Assert.True(Differences(dark, byView) > 0.03, $"{Differences(dark, byView)}");
        Assert.InRange(Differences(byGround, byView), 0, 0.005);
        Assert.Empty(village.Log);
    });

    static double Differences(Color32[] a, Color32[] b) => a.Zip(b, (x, y) => Math.Abs(x.R - y.R) > 10 || Math.Abs(x.G - y.G) > 10 || Math.Abs(x.B - y.B) > 10 ? 1 : 0).Average();
}
