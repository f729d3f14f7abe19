/*
 * Tests routines by logging their name and the frame count at each step, while the test advances
 * the frames by hand.
 */
using System.Collections;
using VeltEngine;

namespace Engine.Tests;

public sealed class RoutineTests : IDisposable
{
    readonly Host host;
    readonly List<string> log = [];

    sealed class Host : VeltBehaviour;

    public RoutineTests()
    {
        EngineHost.Start(new HostOptions { Headless = true });
        host = new Scenode("host").AddComponent<Host>();
    }

    public void Dispose() => EngineHost.Stop();

    /// <summary>
    /// Logs once before each wait and once after the last. The first entry falls in frame 0, as
    /// StartRoutine runs up to the first wait at once.
    /// </summary>
    IEnumerator Steps(string name, params object?[] waits)
    {
        foreach (var wait in waits)
        {
            log.Add($"{name}{Time.FrameCount}");
            yield return wait;
        }
        log.Add($"{name}{Time.FrameCount}");
    }

    [Fact]
    public void Routines_wait_for_frames_time_and_each_other()
    {
        var inner = host.StartRoutine(Steps("a", null, new WaitForSeconds(0.25f)));
        host.StartRoutine(Steps("b", inner, new WaitForEndOfFrame()));
        for (var i = 0; i < 6; i++)
            EngineHost.Step(0.1f);
        // The wait of 0.25 seconds begins in frame 1, at 0.1, and ends in the first frame past
        // 0.35, which is frame 4. There b goes on too, and its wait for the end of the frame stays
        // within it.
        Assert.Equal(["a0", "b0", "a1", "a4", "b4", "b4"], log);
    }

    [Fact]
    public void Routines_end_with_their_object_but_not_with_their_component_switched_off()
    {
        host.StartRoutine(Steps("a", null, null, null));
        host.Enabled = false;
        EngineHost.Step(0.1f);
        host.Scenode.SetActive(false);
        // Switching the object on again must not revive the routine, so no "a2" follows.
        host.Scenode.SetActive(true);
        EngineHost.Step(0.1f);
        Assert.Equal(["a0", "a1"], log);
    }
}
