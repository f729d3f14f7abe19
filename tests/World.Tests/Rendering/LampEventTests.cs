/*
 * Plays named light animations on a lamp of the landscape by firing scene events, then checks its
 * brightness at chosen moments. Tell rents and fills the event, and Wait moves the test's own
 * clock on in tenths of a second while stepping the engine by a much smaller amount. The
 * constructor installs that clock in the static Time.Clock and Dispose puts the system's back, so
 * tests outside this class don't inherit a clock that stands still.
 */
using Engine.Tests.Content;
using Halvor.Rendering;
using Orvex.ZGame;
using VeltEngine;
using World.Tests.Physics;

namespace World.Tests.Rendering;

[Collection(nameof(Yard))]
public sealed class LampEventTests : IDisposable
{
    /// <summary>Brightness of a lantern.</summary>
    const float Usual = 2.2f;

    readonly HandClock clock = new();

    public LampEventTests() => Time.Clock = clock;

    public void Dispose() => Time.Clock = TimeProvider.System;

    [Fact]
    public void Lanterns_of_the_land_change_side_by_side_or_one_after_the_other()
    {
        EngineHost.Start(new HostOptions { Headless = true });
        using var content = ContentFolder.OfProgram(ContentFolder.Lands);
        content.Open();
        var land = VeltObject.Instantiate(content.Load<Scenode>("environment/world")!);
        var lamps = land.GetComponentInChildren<LightAnimEventMgr>(true)!;
        lamps.Scenode.SetActive(true);
        // The lamps leave their parent first, since destroying the land would take its children
        // with it.
        lamps.Transform.SetParent(null);
        VeltObject.DestroyImmediate(land);
        var one = lamps.Transform.Find("lamp0")!.GetComponent<Light>()!;

        Tell(1, "dim", "usual", "unknown");
        Wait(5.15f);
        Assert.InRange(one.Intensity, 0.3f * Usual, 0.4f * Usual);
        Wait(3.5f);
        Assert.Equal(Usual, one.Intensity, 0.01f);

        Tell(0, "bright");
        Wait(1.5f);
        var between = one.Intensity;
        Assert.InRange(between, 1.05f * Usual, 1.45f * Usual);
        // A second start goes on from the brightness reached so far: a tenth of a second later the
        // lamp is no darker and at most a tenth brighter.
        Tell(0, "bright");
        Wait(0.1f);
        Assert.InRange(one.Intensity, between, 1.1f * between);
        Wait(3.2f);
        Assert.Equal(1.5f * Usual, one.Intensity, 0.01f);
    }

    static void Tell(int isQueued, params string[] names)
    {
        var e = Zproto.EventData.Rent();
        e.EventType = (int)WorldEventType.PlayLightAnimation;
        e.StrParams.AddRange(names);
        foreach (var _ in names)
            e.IntParams.Add(isQueued);
        ZEventParser.FireSceneEvent(e);
    }

    void Wait(float seconds)
    {
        // Waits are rounded up to whole tenths: 5.15 takes 52 turns and moves the clock by 5.2
        // seconds.
        for (var left = seconds; left > 0; left -= 0.1f)
        {
            clock.Seconds += 0.1f;
            EngineHost.Step(0.01f);
        }
    }

    sealed class HandClock : TimeProvider
    {
        public double Seconds;

        public override long GetTimestamp() => (long)(Seconds * TimestampFrequency);
    }
}
