/*
 * Checks lens flares, bloom and lens distortion, mostly by comparing pictures of the village
 * before and after one setting is changed. Wait moves the engine on in small steps so that fades
 * can run, Brightness sums a picture up in one number, and Village.Pixels gives single places. The
 * remaining tests call the flare's calculations directly, for the turn of a reflection, the sun
 * behind obstacles and the falloff beside a beam. The village must look the same between two
 * pictures, so its time of day is kept.
 */
using Engine.Tests;
using Halvor.Rendering;
using Landscapes;
using VeltEngine;
using World.Tests.Physics;
using LightType = VeltEngine.LightType;

namespace World.Tests.Rendering;

[Collection(nameof(Yard))]
public class FlareTests
{
    [Fact]
    public void What_stands_in_for_the_sun_flares_while_it_is_in_the_picture() => GpuThread.Run(() =>
    {
        using var village = new Village();
        village.ShowAt(12);
        var plain = Brightness();
        foreach (var pass in Village.Passes)
            pass.runtimeActive |= pass is ZLensFlareRenderPass;
        var source = Assert.Single(ZLensFlareRenderPass.Sources);
        (source.fakeFlare, source.fakeFlareIntensity, source.useOcclusion) = (true, 2, false);

        source.fakeFlareDirection = village.Eye.Transform.Forward;
        Wait(1);
        // The direction is the way the light travels, so light that goes along with the view comes
        // from behind the eye and must not flare.
        Assert.InRange(Brightness(), plain - 1, plain + 1);

        source.fakeFlareDirection = village.Eye.Transform.Forward * -1;
        Wait(0.1f);
        // A tenth of a second catches the flare while it is still fading in, between plain and its
        // full strength.
        var coming = Brightness();
        Wait(1);
        var there = Brightness();
        Assert.True(there > coming + 2 && coming > plain, $"{plain}, {coming}, {there}");

        // It also comes while frames draw nothing.
        source.fakeFlareDirection *= -1;
        Wait(1);
        source.fakeFlareDirection *= -1;
        // No picture is due any more while time goes on. The fade has to follow that time and not
        // the drawn frames, so one step afterwards already shows the full flare.
        RenderQuality.LeastPictureTime = float.PositiveInfinity;
        Wait(1);
        RenderQuality.LeastPictureTime = 0;
        Wait(0.05f);
        Assert.Equal(there, Brightness(), 0.5);

        // Houses and ground hide most of what is round it, but a single free place can be enough.
        (source.useOcclusion, source.occlusionRadius) = (true, 0.8f);
        Wait(0.1f);
        var hidden = Brightness();
        // With a single sample the flare depends on one place alone, which is free here, so the
        // full strength returns despite the houses.
        source.attenuationSampleCount = 1;
        Wait(0.1f);
        Assert.True(hidden < there - 1 && Math.Abs(Brightness() - there) < 1, $"{there}, {hidden}, {Brightness()}");

        // A streak lies along its way from the light, which is in a corner.
        int width = FrameTarget.Texture.Width, height = FrameTarget.Texture.Height;
        source.useOcclusion = false;
        // The light is put at 0.8 across and 0.9 up. The ray leads from the eye to it, and the
        // light travels the other way.
        source.fakeFlareDirection = village.Eye.ScreenToRay(new(width * 0.8f, height * 0.9f, 0)).Direction * -1;
        source.data = new LensFlareData();
        Wait(1);
        // Empty flare data gives the picture to compare with, so that what differs later comes
        // from the streak alone.
        var without = Village.Pixels();
        source.data.elements = [new() { texture = Texture2D.White, size = new(8, 0.5f), position = 1, autoRotate = true }];
        Wait(1);
        var with = Village.Pixels();
        // The line from the light at (0.8, 0.9) through the middle (0.5, 0.5) passes (0.65, 0.7)
        // half way. A streak that was not turned along it would miss that place or light (0.65,
        // 0.5).
        Assert.Equal((true, false), (IsLit(0.65f, 0.7f), IsLit(0.65f, 0.5f)));
        Assert.Empty(village.Log);

        bool IsLit(float across, float up) => (int)(up * height) * width + (int)(across * width) is var at && with[at].R > without[at].R + 15;
    });

    [Fact]
    public void One_part_of_the_picture_glows_more() => GpuThread.Run(() =>
    {
        using var village = new Village();
        foreach (var pass in Village.Passes)
            pass.runtimeActive |= pass is ZBloomRenderPass;
        village.ShowAt(12);
        var before = Village.Pixels();
        var volume = new Scenode("moment").AddComponent<Volume>();
        volume.Profile = new VolumeProfile();
        var area = volume.Profile.Add<ZBloomCutVolume>();
        area.Weight.Override(1);
        area.Intensity_M.Override(3);
        area.Threshold_M.Override(0.1f);
        // The area's centre counts from -1 to 1 over the picture, so -0.5 lies a quarter of the
        // way across, where the glow is looked for below.
        area.Center_M.Override(new Vector2(-0.5f, 0));
        area.Scale_M.Override(new Vector2(0.3f, 0.5f));
        village.ShowAt(12);
        var after = Village.Pixels();
        Assert.True(Brighter(0.25f) > 20, $"{Brighter(0.25f)}");
        Assert.InRange(Brighter(0.9f), -1, 1);

        // From a smaller picture it spreads farther.
        var near = Brighter(0.45f);
        // The field is private, hence the reflection; renaming it breaks this line only when the
        // test runs.
        typeof(ZBloomRenderPass).GetField("downsample2Power_", System.Reflection.BindingFlags.NonPublic | System.Reflection.BindingFlags.Instance)!.SetValue(ZBloomRenderPass.Instance, 3);
        village.ShowAt(12);
        // Brighter reads this variable when it is called, so from here on it measures the new
        // picture against the same first one.
        after = Village.Pixels();
        Assert.True(Brighter(0.45f) > near + 2, $"{near}, {Brighter(0.45f)}");
        Assert.Empty(village.Log);

        // Round a place half way up.
        double Brighter(float across)
        {
            int width = FrameTarget.Texture.Width, start = FrameTarget.Texture.Height / 2 * width + (int)(across * width);
            return Enumerable.Range(start - 10, 20).Average(i => after[i].G - before[i].G);
        }
    });

    [Fact]
    public void Beyond_the_edge_of_a_picture_it_is_dark_or_the_edge_goes_on() => GpuThread.Run(() =>
    {
        using var village = new Village();
        var volume = new Scenode("moment").AddComponent<Volume>();
        volume.Profile = new VolumeProfile();
        var lens = volume.Profile.Add<ZLensDistortionVolume>();
        lens.intensity.Override(0.01f);
        lens.scale.Override(0.5f);
        // At half scale the corner looks beyond the picture. With 0 the colour of the edge goes on
        // there, with 1 it is black.
        Assert.InRange(Corner(0), 40, 255);
        Assert.InRange(Corner(1), 0, 1);
        Assert.Empty(village.Log);

        byte Corner(float edge)
        {
            lens.enableEdge.Override(edge);
            village.ShowAt(12);
            return Village.Pixels()[0].G;
        }
    });

    /// <summary>A reflection's turn as cosine and sine, by where the light is on the screen.</summary>
    [Theory]
    [InlineData(0.5f, 0, false, false, 30, -0.866f, 0.5f)]
    [InlineData(0.5f, 0, true, false, 0, 1, 0)]
    [InlineData(0, 0.5f, true, false, 0, 0, -1)]
    [InlineData(0.5f, 0, true, false, 30, 0.866f, 0.5f)]
    [InlineData(0, -0.5f, false, true, 0, -1, 0)]
    public void Reflections_turn_with_their_line(float x, float y, bool autoRotate, bool toCenter, float angle, float cosine, float sine)
    {
        // Without autoRotate 30 degrees give the cosine mirrored, -0.866, while the sine stays
        // 0.5. With it, a light to the right of the middle gives 0.866 and 0.5. The last two
        // numbers are the offset, with its second part negated.
        var turn = ZLensFlareRenderPass.GetFlareData0(new(x, y), Vector2.One, Vector2.One, angle, 1, 0, new(0.1f, 0.2f), autoRotate, toCenter);
        Assert.Equal(0, (turn - new Vector4(cosine, sine, 0.1f, -0.2f)).Length, 0.001f);
    }

    [Theory]
    [InlineData("Block", "", true)]
    [InlineData("Water", "", false)]
    [InlineData("Water", "Water", true)]
    public void The_sun_hides_behind_ground_houses_and_what_a_pass_names(string layer, string others, bool isHidden)
    {
        using var yard = new Yard(isMesh: false);
        Yard.Block(new(0, 30, 0), Vector3.One * 4, LayerMask.NameToLayer(layer));
        // Looks from y = 15 against the sun's way, so up to the block at 30. Water hides the sun
        // only if its layer is in the mask.
        Assert.Equal(isHidden, SunView.IsHidden(new(0, 15, 0), Vector3.Down, 100, LayerMask.GetMask(others)));
    }

    [Theory]
    [InlineData(LightType.Directional, 60, 0.5f)]
    [InlineData(LightType.Spot, 0, 1f)]
    [InlineData(LightType.Spot, 15, 0.746f)]
    [InlineData(LightType.Spot, 31, 0f)]
    [InlineData(LightType.Point, 180, 1f)]
    public void Who_stands_beside_a_beam_is_dazzled_less(LightType type, float angle, float share)
    {
        EngineHost.Start(new HostOptions { Headless = true });
        try
        {
            var light = new Scenode("lamp").AddComponent<Light>();
            (light.Type, light.SpotAngle, light.InnerSpotAngle) = (type, 60, 0);
            // A directional light gives the cosine, 0.5 at 60 degrees. A spot of 60 ends 30
            // degrees off its axis, so 15 gives (cos 15° - cos 30°) / (1 - cos 30°) = 0.746 and 31
            // gives 0. A point light shines the same all round.
            Assert.Equal(share, ZLensFlareRenderPass.GetLensFlareLightAttenuation(light, Quaternion.Euler(0, angle, 0) * new Vector3(0, 0, 1)), 0.01f);
        }
        finally
        {
            EngineHost.Stop();
        }
    }

    static void Wait(float seconds)
    {
        // Runs whole steps of 0.05, so even the shortest wait above zero draws on for one step.
        for (var time = 0f; time < seconds; time += 0.05f)
            EngineHost.Step(0.05f);
    }

    static double Brightness() => Village.Pixels().Average(pixel => (pixel.R + pixel.G + pixel.B) / 3.0);
}
