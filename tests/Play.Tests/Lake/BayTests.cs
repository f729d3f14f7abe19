/*
 * Takes players through the scenes round the lake and checks the way to the bay, the sky and the
 * weather. The first test walks all the way by points, while others use Travel. Tests about sky
 * and weather give the world a stepped clock and skip it to a chosen hour, then wait until the
 * client shows the change. The last one checks that a recorded environment can be put back.
 */
using Halvor.Rendering;
using Orvex;
using Orvex.Utility;
using Orvex.ZAdare;
using VeltEngine;
using Zproto;

namespace Play.Tests.Lake;

/// <summary>The bay by the sea, behind the arch beside the lake's pier, and the sky over the pass.</summary>
[Collection(nameof(RunningGame))]
public sealed class BayTests
{
    const int Pass = 102, Bay = 103, Gate = 2;

    /// <summary>
    /// Instants of the server's clock, named after the time of day they bring in the game; noon is
    /// checked below as a lighting time between 11 and 13.
    /// </summary>
    static readonly DateTimeOffset noon = new(2027, 1, 1, 0, 24, 0, TimeSpan.Zero), afternoon = new(2027, 1, 1, 0, 29, 0, TimeSpan.Zero), night = new(2027, 1, 1, 0, 46, 0, TimeSpan.Zero), morning = new(2027, 1, 1, 1, 1, 0, TimeSpan.Zero);

    [Fact]
    public void One_walks_through_the_arch_along_the_beach_and_into_the_waves()
    {
        using var world = new LocalWorld();
        var player = world.SignIn("ben");
        world.StepUntil(() => player.IsInScene && !SceneSwitchController.Instance.IsRunning);
        var walker = new Walker(world);
        // Nothing here asks for a change of scene: reaching the last point must bring it about.
        foreach (var (x, z) in new[] { (470, 434), (499, 425), (522, 408), (550, 376), (585, 356), (618, 360), (629, 379) })
            walker.GoTo(x, z);
        world.StepUntil(() => SceneMgr.Instance.SceneId == Bay && !SceneSwitchController.Instance.IsRunning);
        Assert.NotNull(Ocean.Instance);
        foreach (var (x, z) in new[] { (325, 255), (304, 232), (270, 240) })
            walker.GoTo(x, z);
        walker.GoTo(236, 222, KeyCode.LeftShift);
        Assert.Equal(EActorState.ActorStateSwim, Walker.State);
    }

    [Fact]
    public void By_night_an_omen_stands_over_the_pass_for_those_too_who_come_later_and_goes_in_the_morning()
    {
        var clock = new SteppedClock(noon);
        using var world = new LocalWorld(new() { Clock = clock });
        var player = world.SignIn("cleo");
        world.StepUntil(() => player.IsInScene && !SceneSwitchController.Instance.IsRunning);
        // The night begins before she travels, so she comes to the pass when the omen already
        // stands there; in the first scene the ring must stay at 0.
        clock.SkipTo(night);
        Assert.Equal(0, Ring);
        Travel(world, Pass, Gate);
        // Ring is the volume's weight times the ring's opacity, so both must be near 1: 0.95 ×
        // 0.96 is about 0.91. It is 0 when the sky, its weather volume or the record is missing.
        world.Until(() => Ring > 0.9f);
        clock.SkipTo(morning);
        world.Until(() => Ring == 0);
    }

    [Fact]
    public void Rain_is_heard_in_the_bay_where_birds_were()
    {
        var clock = new SteppedClock(noon);
        using var world = new LocalWorld(new() { Clock = clock });
        var player = world.SignIn("flo");
        world.StepUntil(() => player.IsInScene && !SceneSwitchController.Instance.IsRunning);
        Travel(world, Bay, Gate);
        clock.SkipTo(afternoon);
        world.Until(() => FarshoreEnvInterface.instance!.EnvRecord!.Rain == 1);
        // The music is silenced before recording, so that it does not count towards the loudness.
        // The volumes are set again before the assertion, which may throw.
        ZAdareMgr.Instance.SetVcaVolume(0, "BGM_Volume", false);
        new Walker(world).Pass(0.5f);
        using var recording = new Recording(world);
        new Walker(world).Pass(4);
        ZAdareMgr.Instance.SetAllVcaTagVolume();
        Assert.InRange(recording.Loudness, -30, -20);
    }

    [Fact]
    public void What_is_recorded_of_the_weather_brings_it_back()
    {
        var clock = new SteppedClock(noon);
        using var world = new LocalWorld(new() { Clock = clock });
        var player = world.SignIn("dora");
        world.StepUntil(() => player.IsInScene && !SceneSwitchController.Instance.IsRunning);
        var records = FarshoreEnvInterface.instance!.EnvRecord!;
        // The values in other are meant to be far from those of an ordinary noon.
        FarshoreEnvRecordConfig before = new(), after = new(), other = new() { sunIntensity = 9, ZenithColor = new(1, 0, 0), fogDensity = 3, cloudShadowScale = 7, LightingTime = 1 };
        // The way in may have taken hours, and the client learns the server's time now and then.
        clock.SkipTo(noon);
        ZServerTime.Instance.ForceSyncServerTime();
        world.Until(() =>
        {
            // Records anew on each check, so before holds exactly the state that met the
            // condition.
            records.RecordData(before);
            return before is { LightingTime: > 11 and < 13, sunIntensity: > 0.5f };
        });
        // The strange values go in first; without them, before and after would agree even if
        // putting back did nothing.
        records.UpdateEnvConfig(other, other, 0, forceToSceneVolume: true);
        records.UpdateEnvConfig(before, before, 0, forceToSceneVolume: true);
        records.RecordData(after);
        // Goes over the public fields by reflection, so a float or colour added to the config
        // later is compared too.
        Assert.All(typeof(FarshoreEnvConfig).GetFields().Where(field => field.FieldType == typeof(float) || field.FieldType == typeof(Color)),
            field => Assert.Equal(field.GetValue(before), field.GetValue(after)));
    }

    /// <summary>How much of the ring one sees that belongs to the omen.</summary>
    static float Ring => FarshoreEnvInterface.instance is { EnvRecord.EnvConfig: { } shown } sky && sky.Transform.Find("weather")?.Scenode.GetComponent<Volume>() is { Enabled: true } other ? other.Weight * shown.RingOpacity : 0;

    static void Travel(LocalWorld world, int scene, int point)
    {
        // Returns at once when the player is already there, so no transfer within the same scene
        // is asked for.
        if (SceneMgr.Instance.SceneId == scene)
            return;
        SceneSwitchController.Instance.ClientReqSwitchSceneByTransfer(scene, point, 0, 0);
        world.StepUntil(() => SceneMgr.Instance.SceneId == scene && !SceneSwitchController.Instance.IsRunning);
    }
}
