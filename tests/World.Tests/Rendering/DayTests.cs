/*
 * Checks the hour of the day, the weathers and the painted spaces on a headless host, stepping
 * time by hand in tenths of a second. Most of the scenes are built on a node that is switched off:
 * components are added, their private fields are filled through Set, and only then is the node
 * activated, so that they wake with everything in place. Nodes with an environment are destroyed
 * at the end, because its interface is kept in a static instance that the next test would find.
 */
using Halvor.Rendering;
using VeltEngine;
using World.Tests.Physics;
using ZPhysx.Velt;

namespace World.Tests.Rendering;

[Collection(nameof(Yard))]
public class DayTests
{
    [Theory]
    [InlineData(9f, 0f, 0.707f, 0.707f)]      // in the east
    [InlineData(12f, 32f, 0f, 0.848f)]         // high in the south
    [InlineData(15f, 0f, -0.707f, 0.707f)]
    [InlineData(0f, 32f, 0f, -0.848f)]
    public void The_sun_goes_round(float hour, float latitude, float east, float up)
    {
        EngineHost.Start(new HostOptions { Headless = true });
        var day = new Scenode("day").AddComponent<FarshoreEnvTimeOfDay>();
        // The hour has to be set first, since the orbit is computed from it.
        day.Time24 = hour;
        var sun = day.updateOrbital(0, latitude);
        // Adding 0 turns a negative zero left by the rounding into a plain one.
        Assert.Equal((east, up), (MathF.Round(sun.X, 3) + 0f, MathF.Round(sun.Y, 3) + 0f));
        Assert.Equal(up < 0, day.IsNight);
        // Away from the equator the sun's circle is tilted, so z and height have opposite signs at
        // noon and at midnight: at 32 degrees about -0.53 * 0.848 = -0.45. At latitude 0 z is
        // about zero and the product stays above -0.1.
        Assert.Equal(latitude > 0, sun.Z * up < -0.1f);
    }

    /// <summary>
    /// Null means that the lamps are off, which is not the same as a brightness of 0. The lit time
    /// from 18 to 6 runs over midnight, so both 23 and 2 are inside it. The fade lies within that
    /// time at both ends: 18.5 is half an hour after the start and gives 0.5, and 5.75 is a quarter
    /// before the end and gives 0.25.
    /// </summary>
    [Theory]
    [InlineData(17f, null)]
    [InlineData(18.5f, 0.5f)]
    [InlineData(23f, 1f)]
    [InlineData(2f, 1f)]
    [InlineData(5.75f, 0.25f)]
    [InlineData(6.5f, null)]
    public void Lamps_shine_over_midnight(float hour, float? brightness) =>
        Assert.Equal(brightness, new LightGroupActiveEvent { startTime = 18, endTime = 6, fadeTime = 1 }.WeightAt(hour));

    [Fact]
    public void A_weather_fades_into_another()
    {
        EngineHost.Start(new HostOptions { Headless = true });
        var node = new Scenode("environment");
        node.SetActive(false);
        var volume = node.AddComponent<Volume>();
        volume.SharedProfile = new VolumeProfile();
        var fog = volume.SharedProfile.Add<ZPostFogVolume>();
        var manager = node.AddComponent<FarshoreEnvMgr>();
        Set(manager, "controlVolumn", volume);
        var weathers = node.AddComponent<FarshoreEnvRecordCom>();
        Set(weathers, "envRecordData", new FarshoreEnvRecordConfig?[]
        {
            new() { fogHeight = 100, CrossTime = 1 }, new() { fogHeight = 300, CrossTime = 1, creatureSunLightColor = Color.White }, null,
        });
        node.AddComponent<FarshoreEnvInterface>();
        node.SetActive(true);
        // The first record is in force as soon as the node wakes, without a fade.
        Assert.Equal(100, fog.fogHeight.Value);

        // An index whose record is null has to leave the weather alone and not disturb the
        // crossing that follows.
        weathers.CrossToTargetRecordDataByIndex(2);     // there is none
        weathers.CrossToTargetRecordDataByIndex(1);
        // Half of the crossing time of 1 second, so the fog is halfway from 100 to 300.
        for (var frame = 0; frame < 5; frame++)
            EngineHost.Step(0.1f);
        Assert.Equal(200, fog.fogHeight.Value, 1f);
        weathers.CrossToTargetRecordDataByIndex(1);     // does not begin again
        // Together 1.1 seconds, so the first crossing is over and the value is exact. Had the
        // second call started anew from 200, the fog would only be at about 260.
        for (var frame = 0; frame < 6; frame++)
            EngineHost.Step(0.1f);
        Assert.Equal(300, fog.fogHeight.Value);
        VeltObject.DestroyImmediate(node);
        // Destroying the node has to clear the static instance too.
        Assert.Null(FarshoreEnvInterface.instance);
    }

    [Fact]
    public void A_weather_that_begins_during_a_played_scene_is_there_after_it()
    {
        EngineHost.Start(new HostOptions { Headless = true });
        var node = new Scenode("environment");
        node.SetActive(false);
        // Starts disabled, so that finding it enabled at the end shows that the crossing took
        // place.
        var others = node.AddComponent<Volume>();
        (others.SharedProfile, others.Enabled) = (new VolumeProfile(), false);
        var weathers = node.AddComponent<FarshoreEnvRecordCom>();
        Set(weathers, "envRecordData", new FarshoreEnvRecordConfig?[] { new(), new() });
        Set(weathers, "enableDayAndNightCorss_", true);
        Set(weathers, "dayAndNightEnvVolumn_", others);
        node.AddComponent<FarshoreEnvMgr>();
        node.AddComponent<FarshoreEnvInterface>();
        node.SetActive(true);

        var played = new FarshoreEnvRecordConfig();
        weathers.Play(played, played, 0, 0.5f);
        // The crossing is asked for while a played weather is in force, and another one is played
        // before it can finish. Neither that nor the end of the playing may lose it.
        weathers.EnableDayAndNightCross(true, 1);
        EngineHost.Step(0.1f);
        weathers.Play(played, played, 0, 0.5f);
        weathers.EndPlayed();
        // Six seconds, far more than the 1 and 0.5 passed above, so that everything has come to
        // rest.
        for (var frame = 0; frame < 60; frame++)
            EngineHost.Step(0.1f);
        Assert.Equal((true, 1), (others.Enabled, others.Weight));
        VeltObject.DestroyImmediate(node);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]   // somebody holds the hour all the time
    public void When_a_stage_goes_the_land_has_its_own_light_in_the_same_picture(bool isHeld)
    {
        EngineHost.Start(new HostOptions { Headless = true });
        var eye = new Scenode("eye", typeof(Camera)) { Tag = "MainCamera" };
        var (node, stage) = (new Scenode("environment"), new Scenode("stage"));
        node.SetActive(false);
        var sun = new Scenode("sun").AddComponent<Light>();
        var day = node.AddComponent<FarshoreEnvTimeOfDay>();
        var manager = node.AddComponent<FarshoreEnvMgr>();
        Set(manager, "controlVolumn", Lit(node, new(0, 1, 0)));
        Set(manager, "timeOfDay", day);
        Set(manager, "mainLight", sun);
        var environment = node.AddComponent<FarshoreEnvInterface>();
        node.SetActive(true);
        EngineHost.Step(0.1f);
        // Taken after a step, when the land's volume has reached the render settings and the sun.
        // The light has to come back to exactly these values.
        var land = (RenderSettings.AmbientSky, sun.Transform.Forward);
        // The node is a holder of its own beside the stage. When it holds, the hour is still held
        // after the stage lets go, and the land's light must return all the same.
        environment.FrozenWeatherTime(isHeld, node);

        var own = Lit(stage, new(1, 0, 0));
        // Puts the stage's volume above that of the land while both are active.
        own.Priority = 10;
        own.SharedProfile!.TryGet<ZFarshoreWeatherParamsVolume>(out var light);
        light!.lightDirect.Override(new(20, 70, 0));
        environment.FrozenWeatherTime(true, stage);
        EngineHost.Step(0.1f);
        // Makes sure that the stage changed the light at all; otherwise the comparison at the end
        // would prove nothing.
        Assert.NotEqual(land, (RenderSettings.AmbientSky, sun.Transform.Forward));

        stage.SetActive(false);
        environment.FrozenWeatherTime(false, stage);
        // Just one step: the land's light may not come a picture late.
        EngineHost.Step(0.1f);
        Assert.Equal(land, (RenderSettings.AmbientSky, sun.Transform.Forward));
        foreach (var one in (Scenode[])[eye, node, stage, sun.Scenode])
            VeltObject.DestroyImmediate(one);
    }

    [Fact]
    public void A_painted_space_keeps_the_style_that_it_was_told_and_its_own_picture()
    {
        EngineHost.Start(new HostOptions { Headless = true });
        var (eye, dream) = (new Scenode("eye", typeof(Camera)) { Tag = "MainCamera" }, new Scenode("dream"));
        dream.SetActive(false);
        dream.AddComponent<BoxColliderProxy>();
        var (sky, own) = (dream.AddComponent<MeshRenderer>(), new Texture2D(1, 1, TextureFormat.RGBA32));
        sky.SharedMaterial = new Material(Shader.Find("Velt/Unlit")!);
        var space = dream.AddComponent<FarshoreEnvVirtualCom>();
        Set(space, "skyRenderer_", sky);
        Set(space, "replaceBackGround_", true);
        Set(space, "originalTex_", own);
        Set(space, "virtualConfigData_", new FarshoreEnvVirtualConfig?[] { new(), new() { hueShift = 7 } });
        dream.SetActive(true);
        EngineHost.Step(0.1f);
        space.SwitchVirtualStyle(1, 0);
        // The eye goes away and comes back, which must not put the space back to its first style.
        foreach (var place in new[] { 0, 100, 0 })
        {
            eye.Transform.Position = new(place, 0, 0);
            EngineHost.Step(0.1f);
        }
        Assert.Equal((1, 7), (space.CurConfigIndex, sky.SharedMaterial.GetFloat(Shader.PropertyId("_HueShift"))));

        Set(space, "useVirtualConfig_", false);
        // With the styles switched off the call has no effect, so both the index and the hue stay
        // as they were.
        space.SwitchVirtualStyle(0, 0);
        EngineHost.Step(0.1f);
        Assert.Equal((1, 7), (space.CurConfigIndex, sky.SharedMaterial.GetFloat(Shader.PropertyId("_HueShift"))));

        space.SetBackGround(new Texture2D(1, 1, TextureFormat.RGBA32));
        // Switching the space off has to give the material its own picture back in place of the
        // one just set.
        dream.SetActive(false);
        Assert.Same(own, sky.SharedMaterial.GetTexture(Shader.PropertyId("_MainTex")));
        VeltObject.DestroyImmediate(eye);
        VeltObject.DestroyImmediate(dream);
    }

    /// <summary>
    /// Adds a volume that overrides the ambient sky colour, and returns it so that the caller can
    /// change its priority or add overrides.
    /// </summary>
    static Volume Lit(Scenode node, Color sky)
    {
        var volume = node.AddComponent<Volume>();
        volume.SharedProfile = new VolumeProfile();
        volume.SharedProfile.Add<ZFarshoreWeatherParamsVolume>().ambientSkyColor.Override(sky);
        return volume;
    }

    /// <summary>
    /// Finds only non-public fields declared in the owner's own class. A private field of a base
    /// class, a public one or a misspelt name gives null and throws here, so a renamed field fails
    /// the test at once.
    /// </summary>
    static void Set(object owner, string field, object value) =>
        owner.GetType().GetField(field, System.Reflection.BindingFlags.NonPublic | System.Reflection.BindingFlags.Instance)!.SetValue(owner, value);
}
