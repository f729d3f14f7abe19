/*
 * Checks which part of a firework show a latecomer joins, and that a show lit on the server plays
 * on the client and is cleared at sign-out.
 */
using Orvex;
using SimpleTimeline;

namespace Play.Tests.Lake;

[Collection(nameof(RunningGame))]
public sealed class FireworkTests
{
    /// <summary>
    /// The answer is the start of the part, not the time elapsed: of 160, 23 still joins the part
    /// from 20, 24 joins none, and 30 begins the next.
    /// </summary>
    [Theory]
    [InlineData(160, 20, 20f)]
    [InlineData(160, 23, 20f)]
    [InlineData(160, 24, null)]   // too late for this part
    [InlineData(160, 29, null)]
    [InlineData(160, 30, 30f)]
    [InlineData(32, 5, 4f)]       // short parts can be joined at any time
    public void Who_comes_late_joins_in_with_a_part(float length, float elapsed, float? start) => Assert.Equal(start, FireworkMgr.StageAt(length, elapsed));

    [Fact]
    public void They_are_seen_when_they_are_lit_and_end_with_the_scene()
    {
        using var world = new LocalWorld();
        var player = world.SignIn("maya");
        world.StepUntil(() => player.IsInScene && !SceneSwitchController.Instance.IsRunning);
        world.Until(() => !SimpleTimelineManager.Instance.IsPlaying);

        player.Scene.LightFireworks();
        world.Until(() => SimpleTimelineManager.Instance is { IsPlaying: true, CurrentTimeline.Address: "cutscenes/fireworks" });
        Assert.NotEqual(0, FireworkMgr.Instance.FireworkStartTime);

        world.SignOut();
        // No frame is stepped after signing out, so the clearing must happen within it.
        Assert.Equal((false, 0), (SimpleTimelineManager.Instance.IsPlaying, FireworkMgr.Instance.FireworkStartTime));
    }
}
