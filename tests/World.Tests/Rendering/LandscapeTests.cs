using Data.Tests;
using Engine.Tests;
using Halvor.Rendering;
using Landscapes;
using VeltEngine;
using World.Tests.Physics;

namespace World.Tests.Rendering;

[Collection(nameof(Yard))]
public class LandscapeTests
{
    const int Width = 640, Height = 360;

    [Fact]
    public void A_day_passes_over_the_land() => GpuThread.Run(() =>
    {
        using var land = new Village(1, withThings: false);
        var pictures = new List<Action>();
        land.Furnish();
        foreach (var hour in (float[])[6, 12, 18, 0])
            Take($"village_{hour}", hour);
        Village.Draw(withAll: true);
        Take("best_village", 0);

        land.Look(500, 592, 52, 800, 555, 26);
        land.Furnish();
        Take("best_lake", 12);
        Village.Draw(withAll: false);
        Take("lake", 12);

        land.Look(812, 288, 41, 760, 303, 45, 46);
        land.Furnish();
        Take("forest", 6.5f);
        Village.Draw(withAll: true);
        Village.Light(deferred: true);
        Take("best_forest", 6.5f);

        Village.Draw(withAll: false);
        land.Look(500, 592, 52, 800, 555, 26);
        land.Rain();
        Take("lake_rain", 12);
        Assert.Multiple([.. pictures]);
        // Another scene may have no weather, and nobody who would end this one's.
        VeltObject.DestroyImmediate(FarshoreEnvInterface.instance!.EnvMgr);
        Assert.Equal(0, Shader.Globals.GetFloat("_EnableRain"));
        Assert.Empty(land.Log);

        // All are drawn before one of them fails.
        void Take(string name, float hour)
        {
            land.ShowAt(hour);
            try
            {
                StoredPicture.Check(name, FrameTarget.Texture);
            }
            catch (Exception e)
            {
                pictures.Add(() => throw e);
            }
        }
    }, Width, Height);

    [Fact]
    public void It_makes_no_difference_when_the_sun_shines_on_everything() => GpuThread.Run(() =>
    {
        using var village = new Village();
        village.ShowAt(12);
        var plain = StoredPicture.Read(FrameTarget.Texture);
        Village.Light(deferred: true);
        foreach (var pass in Village.Passes)
            if (pass is ZVolumetricShadowRenderPass)
                pass.runtimeActive = false;
        village.ShowAt(12);
        Assert.InRange(StoredPicture.Difference(plain, StoredPicture.Read(FrameTarget.Texture)), 0, 0.01);
    });

    [Fact]
    public void An_effect_with_a_broken_shader_stays_out_of_the_picture() => GpuThread.Run(() =>
    {
        using var village = new Village();
        village.ShowAt(12);
        var before = StoredPicture.Read(FrameTarget.Texture);
        var broken = new Shader(ShaderReader.Read("broken.shader", """
            shader "Test/Broken"
            include "velt/core.glsl"
            pass "Broken" { vertex { void main() { gl_Position = nowhere; } }  fragment { void main() { } } }
            """));
        foreach (var pass in Village.Passes)
            if (pass is ZHbaoRenderPass or ZPostFogPass or ZBloomRenderPass or ZTaaRenderPass or ZColorGradingRenderPass)
            {
                var (own, materials) = (pass, ((ISerializedMaterialsPass)pass).SerializedMaterials);
                // The last one has none at all.
                for (var i = 0; i < materials.Count; i++)
                    materials[i] = pass is ZColorGradingRenderPass ? null : new Material(broken);
                own.runtimeActive = true;
            }
        var errors = LoggedErrors.During(() =>
        {
            for (var frame = 0; frame < 4; frame++)
                EngineHost.Step(0.0001f);
        });
        Assert.InRange(StoredPicture.Difference(before, StoredPicture.Read(FrameTarget.Texture)), 0, 0.02);
        // One line for the shader, whoever uses it, and one for what is missing.
        Assert.Contains("broken.shader", Assert.Single(village.Log));
        Assert.Contains("Cannot find", Assert.Single(errors));
    });

    [Fact]
    public void Pictures_take_no_new_memory() => GpuThread.Run(() =>
    {
        using var village = new Village();
        foreach (var isBetter in (bool[])[false, true])
        {
            Village.Draw(withAll: isBetter);
            Village.Light(deferred: isBetter);
            village.ShowAt(0);
            Assert.Equal(0, Garbage.Of(() =>
            {
                for (var frame = 0; frame < 10; frame++)
                    EngineHost.Step(0.01f);
            }));
        }
    });
}
