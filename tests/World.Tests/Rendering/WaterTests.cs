/*
 * Compares two ways of mirroring the scene in water. The same view is drawn with no reflections,
 * with ZPlanarReflectionsRenderPass as the reference, and with ZWaterSsprRenderPass, which is the
 * one under test. The cheaper picture need not equal the reference, but must come much closer to
 * it than the picture without reflections does.
 */
using Engine.Tests;
using Halvor.Rendering;
using Landscapes;
using VeltEngine;
using World.Tests.Physics;

namespace World.Tests.Rendering;

[Collection(nameof(Yard))]
public class WaterTests
{
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void What_the_picture_shows_is_mirrored_as_if_it_were_drawn_twice(bool withSky) => GpuThread.Run(() =>
    {
        using var village = new Village();
        village.Look(640, 640, 24, 800, 555, 20, 50);
        var features = Village.Passes.OfType<ZWaterSsprRenderPass>().Single().configs_;
        (features.enbaleSkyRender, features.enableFill) = (withSky, withSky);
        if (withSky)
        {
            // One drawing has to come first: the sky pass and the water volume looked up below are
            // taken from the running scene.
            village.ShowAt(12);
            var water = VeltObject.FindAll<Volume>().Select(volume => volume.SharedProfile!.TryGet<ZWaterSsprVolume>(out var own) ? own : null).OfType<ZWaterSsprVolume>().Single();
            water.mesh.Override(ZSkyBoxPass.Instance!.SkyMesh);
            water.skyMat.Override(ZSkyBoxPass.Instance.SkyMaterial);
        }
        // No pass is a Village, so that type argument switches both kinds of reflection off.
        var (plain, twice, cheap) = (Draw<Village>(), Draw<ZPlanarReflectionsRenderPass>(), Draw<ZWaterSsprRenderPass>());
        var most = StoredPicture.Difference(plain, twice);
        Assert.InRange(most, 0.05, 1);
        // The bound scales with what reflections change at all: if they make a difference of 0.1,
        // the cheap way may be off by 0.04.
        Assert.InRange(StoredPicture.Difference(cheap, twice), 0, most * 0.4);
        Assert.Empty(village.Log);

        Texture2D Draw<T>()
        {
            foreach (var pass in Village.Passes)
                if (pass is ZWaterSsprRenderPass or ZPlanarReflectionsRenderPass)
                    pass.runtimeActive = pass is T;
            village.ShowAt(12);
            return StoredPicture.Read(FrameTarget.Texture);
        }
    });
}
