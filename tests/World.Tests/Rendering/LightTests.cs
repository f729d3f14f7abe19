/*
 * Checks the lighting code piece by piece: shadow frusta and shadow maps, lamps on characters,
 * colour conversion, reflection cubemaps, sky light, upscaling jitter and ocean waves. Many tests
 * call a calculation directly with worked numbers; the others start a headless engine or run on
 * the graphics thread and step frames. The tests share no fields, but several touch static state
 * such as the current pipeline asset, so they clear it or stop the engine at their end.
 */
using Engine.Tests;
using Engine.Tests.Content;
using FidelityFX;
using Halvor.Rendering;
using Orvex;
using Orvex.Utility.Quality;
using VeltEngine;
using World.Tests.Physics;

namespace World.Tests.Rendering;

[Collection(nameof(Yard))]
public class LightTests
{
    [Theory]
    [InlineData(16, true, 52.35f)]
    [InlineData(17, false, 18.55f)]
    [InlineData(256, true, 2.88f)]
    [InlineData(2048, true, 4f)]
    public void Lamps_look_beyond_each_side_of_their_shadows(int texels, bool soft, float degrees) =>
        Assert.Equal(degrees, VolumeLightShadowPass.GetPointLightShadowFrustumFovBiasInDegrees(texels, soft), 0.001f);

    [Fact]
    public void Shadows_of_characters_go_with_the_player_in_whole_texels()
    {
        EngineHost.Start(new HostOptions { Headless = true });
        var shadows = new ShadowCharacterPass();
        Vector3 sun = new(10, 30, 0), tree = new(105, 20, 203);
        shadows.LookFromSun(sun, new Vector3(100, 20, 200), 1000);
        var before = shadows.ToMap(tree);
        for (var step = 1; step <= 5; step++)
        {
            shadows.LookFromSun(sun, new Vector3(100 + step * 0.0137f, 20, 200 + step * 0.0071f), 1000);
            // Map coordinates times 1000, the size given to LookFromSun, are texels. The check
            // adds up how far the shift in X and Y is from whole numbers: 3.01 texels would pass,
            // 3.5 would not. A shift by parts of a texel would make shadow edges shimmer as the
            // player walks.
            var moved = (shadows.ToMap(tree) - before) * 1000;
            Assert.Equal(0, MathF.Abs(moved.X - MathF.Round(moved.X)) + MathF.Abs(moved.Y - MathF.Round(moved.Y)), 0.02f);
        }
        Assert.All((float[])[before.X, before.Y, before.Z], part => Assert.InRange(part, 0, 1));
        EngineHost.Stop();
    }

    [Fact]
    public void A_lamp_in_the_air_casts_shadows_once_and_then_lets_others_shine() => GpuThread.Run(() =>
    {
        var shadows = new VolumeLightShadowPass { Name = "shadows" };
        RenderPipelineAsset.Current = new ZRenderPipelineAsset { scriptableRendererData = new ZScriptableRendererData { rendererPassList = { shadows } } };
        var eye = new Scenode("eye").AddComponent<Camera>();
        eye.Transform.Position = new Vector3(0, 0, -10);
        var mesh = new Mesh();
        mesh.SetVertices([new(-1, -1), new(-1, 1), new(1, 1), new(1, -1)]);
        mesh.SetIndices<int>([0, 1, 2, 0, 2, 3], Topology.Triangles, 0);
        var material = new Material(Shader.Find("Velt/Unlit")!);
        VolumeLightObject[] lamps = [Put(-3), Put(3)];
        Assert.All(lamps, lamp => Assert.True(lamp.UpdateRealtimeShadow));
        EngineHost.Step(0.01f);
        // One lamp is served per frame: the first has its shadows after this step, while the
        // second still waits for its turn.
        Assert.Equal([false, true], lamps.Select(lamp => lamp.UpdateRealtimeShadow));
        EngineHost.Step(0.01f);
        EngineHost.Step(0.01f);
        // The maps are 384 by 64, six squares of the lamp's resolution side by side, one for each
        // face around a point light. The Light is disabled once its shadows are drawn.
        Assert.All(lamps, lamp => Assert.True(lamp is { UpdateRealtimeShadow: false, LightComponent.Enabled: false, ShadowMaps: { Width: 384, Height: 64 } }));
        // The node is scaled to twice the range of 5, so its mesh spans the whole reach of the
        // lamp.
        Assert.Equal(Vector3.One * 10, lamps[0].Transform.LocalScale);
        lamps[0].Scenode.SetActive(false);
        Assert.Equal([lamps[1]], VolumeLightMgr.Instance.DeferredLights);
        // Switching the node off takes the lamp out of the deferred list and also gives up its
        // shadow maps.
        Assert.Null(lamps[0].ShadowMaps);

        // Few details leave only what matters; anything can be put out.
        lamps[1].SetEnabled(false, (int)ESceneDetailGrade.ELow, EQualityPlatform.Android);
        // At the low grade on Android, asking for the lamp to be on leaves it off; the same grade
        // on Standalone lets it shine.
        lamps[1].SetEnabled(true, (int)ESceneDetailGrade.ELow, EQualityPlatform.Android);
        Assert.False(lamps[1].drawLightSwitch);
        lamps[1].SetEnabled(true, (int)ESceneDetailGrade.ELow, EQualityPlatform.Standalone);
        Assert.True(lamps[1].drawLightSwitch);
        lamps[1].Scenode.SetActive(false);
        RenderPipelineAsset.Current = null;

        VolumeLightObject Put(float x)
        {
            var node = new Scenode("lamp", typeof(MeshFilter), typeof(MeshRenderer));
            // The node stays inactive until mesh, light and lamp are set up, so the lamp first
            // wakes with its final range and resolution.
            node.SetActive(false);
            node.Transform.Position = new Vector3(x, 0, 0);
            node.GetComponent<MeshFilter>()!.SharedMesh = mesh;
            node.GetComponent<MeshRenderer>()!.SharedMaterials = [material];
            var light = node.AddComponent<Light>();
            (light.Type, light.Range, light.Shadows) = (VeltEngine.LightType.Point, 5, LightShadowMode.Hard);
            var lamp = node.AddComponent<VolumeLightObject>();
            (lamp.IsBakeLight, lamp.Resolution) = (false, 64);
            node.SetActive(true);
            return lamp;
        }
    });

    [Fact]
    public void Light_on_characters_belongs_to_the_newest_lamp()
    {
        EngineHost.Start(new HostOptions { Headless = true });
        CharacterLight[] lights = [Put(), Put()];
        EngineHost.Step(0.01f);
        // A destroyed object converts to false. The older light is gone after one step, and
        // Instance refers to the newer one.
        Assert.False(lights[0]);
        Assert.Same(lights[1], CharacterLight.Instance);
        Assert.False(lights[1].PointLight!.Enabled);
        lights[1].SetLight(true, 3, 7, Color.White);
        Assert.Equal((3f, 7f, true), (lights[1].PointLight!.Intensity, lights[1].PointLight!.Range, lights[1].LightState));
        lights[1].Enabled = false;
        // CharacterLight keeps the Light disabled while it is in charge, and hands it back enabled
        // when it is switched off itself.
        Assert.True(lights[1].PointLight!.Enabled);
        EngineHost.Stop();

        static CharacterLight Put()
        {
            var node = new Scenode("light");
            node.AddComponent<Light>();
            return node.AddComponent<CharacterLight>();
        }
    }

    [Theory]
    [InlineData(1f, 0f, 0f, 0f)]
    [InlineData(0.2f, 0.9f, 0.4f, 0.3809524f)]
    public void Colours_survive_the_way_by_their_hue(float red, float green, float blue, float hue)
    {
        var color = new Vector3(red, green, blue);
        var hsv = ZCreatureCalculate.RGBtoHSV(color);
        // In the second case green is largest and the spread is 0.7, so the hue is (2 + (0.4 -
        // 0.2) / 0.7) / 6 = 0.381.
        Assert.Equal(hue, hsv.X, 0.0001f);
        Assert.True((ZCreatureCalculate.HSVtoRGB2(hsv) - color).Length < 0.0001f);
        // Without saturation a grey as bright as the largest channel remains: 0.9 for the second
        // colour.
        Assert.Equal(hsv.Z, ZCreatureCalculate.ScaleSaturation(color, 0).X, 0.0001f);
    }

    /// <summary>
    /// Weather spreads eight cubes over the day in seven equal parts: hour 12 is 12 / 24 * 7 = 3.5,
    /// halfway between cubes 3 and 4, and hour 24 lands on the last, with the first as its target.
    /// Custom uses the baked times 6 and 18: hour 3 is halfway to the first of them, hour 12
    /// halfway between both.
    /// </summary>
    [Theory]
    [InlineData(EZReflectionCaptureType.Weather, 12f, 3, 4, 0.5f)]
    [InlineData(EZReflectionCaptureType.Weather, 24f, 7, 0, 0f)]
    [InlineData(EZReflectionCaptureType.Weather, -1f, 0, 1, 0f)]       // nobody knows the time
    [InlineData(EZReflectionCaptureType.Custom, 3f, 0, 1, 0.5f)]
    [InlineData(EZReflectionCaptureType.Custom, 12f, 1, 2, 0.5f)]
    [InlineData(EZReflectionCaptureType.Static, 12f, 0, 0, 0f)]
    public void Surroundings_are_mirrored_as_they_are_at_the_hour(EZReflectionCaptureType type, float hour, int current, int target, float share)
    {
        var cubes = Enumerable.Range(0, 8).Select(_ => new Cubemap(1, GraphicsFormat.R8G8B8A8_UNorm, mips: false)).ToArray();
        var capture = new ZReflectionCapture { CaptureType = type, BakedCubemaps = cubes, BakeTime = [6, 18] };
        var (from, to, blend) = capture.At(hour);
        Assert.Equal((current, target, share), (Array.IndexOf(cubes, from), Array.IndexOf(cubes, to), MathF.Round(blend, 4)));
    }

    [Fact]
    public void An_even_sky_lights_all_sides_alike() => GpuThread.Run(() =>
    {
        using var content = ContentFolder.OfProgram("assets/shaders");
        content.Open();
        var manager = new Scenode("sky").AddComponent<ZReflectionCaptureManager>();
        (manager.SkyLightCubemap, manager.SkyLightLowerHemishpereIsSolidColor, manager.CubemapResolution) = (Cubemap.Default, false, ESkyLightDiffuseIrradianceMapSize._32x32);
        var rows = new Vector4[7];
        var list = CommandList.Get();
        ReflectionCaptureGenerate.Instance.BuildSH(list, content.Load<ComputeShader>("shaders/example_sh_compute")!, rows);
        Graphics.Execute(list);
        CommandList.Return(list);
        // The rows are filled when the result comes back from the graphics card, so they mustn't
        // be read before this wait.
        Readback.WaitAll();
        // An even sky has no direction, so the first three rows hold just a constant in W and the
        // next three are zero.
        Assert.All(rows[..3], row => Assert.True((row - new Vector4(0, 0, 0, 55 / 255f)).Length < 0.002f, $"{row}"));
        Assert.All(rows[3..6], row => Assert.True(row.Length < 0.002f, $"{row}"));
    });

    /// <summary>
    /// The count is 8 times the square of the scale, cut to a whole number: 1920 / 1440 squared is
    /// 1.78, which gives 14. Doubling the size gives 32.
    /// </summary>
    [Theory]
    [InlineData(1440, 1920, 14)]
    [InlineData(1920, 1920, 8)]
    [InlineData(640, 1280, 32)]
    public void A_smaller_picture_takes_more_frames_to_grow(int inner, int outer, int frames)
    {
        Assert.Equal(frames, Fsr3.GetJitterPhaseCount(inner, outer));
        var sum = Vector2.Zero;
        for (var i = 0; i < frames; i++)
        {
            Fsr3.GetJitterOffset(out var x, out var y, i, frames);
            Assert.InRange(MathF.Max(MathF.Abs(x), MathF.Abs(y)), 0, 0.5f);
            sum += new Vector2(x, y);
        }
        // The offsets stay within half a pixel and must nearly cancel out over a full round, or
        // the picture would sit off its place.
        Assert.InRange((sum / frames).Length, 0, 0.1f);
    }

    [Fact]
    public void Waves_are_made_by_chance_but_always_the_same()
    {
        var sea = new OceanSurfaceData();
        var before = EngineRandom.State;
        var waves = Ocean.SetupWaves(sea);
        Assert.Equal(waves, Ocean.SetupWaves(sea));
        // Building the waves must leave the shared random state as it was, or other users of
        // EngineRandom would get different numbers.
        Assert.Equal(before, EngineRandom.State);
        Assert.Equal(6, waves.Length);
        Assert.All(waves, wave => Assert.InRange(wave.amplitude, 0.5f * 0.8f * 1.5f, 1.34f * 1.2f * 1.5f));
        sea._customWaves = true;
        sea._waves = [.. Enumerable.Range(0, 12).Select(i => new Wave(i, 0, 1, new Vector2(i, 5), omnidirectional: true))];
        var sent = Ocean.GetWaveData(Ocean.SetupWaves(sea));
        // Twelve waves are given but ten are sent: entries 0 to 9 hold the first vector of each
        // and 10 to 19 the second. Wave 9 is therefore found at 9 and 19.
        Assert.Equal((20, new Vector4(9, 0, 1, 1), new Vector4(9, 5)), (sent.Length, sent[9], sent[19]));
    }
}
