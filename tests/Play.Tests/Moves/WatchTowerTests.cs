using Orvex;
using Orvex.ZGame;
using VeltEngine;
using Zproto;

namespace Play.Tests.Moves;

/// <summary>Seven metres above the hill, behind a railing that is open only at the ladder.</summary>
[Collection(nameof(RunningGame))]
public sealed class WatchTowerTests
{
    const float Deck = 68.05f;

    /// <param name="z">on the deck, or before the ladder</param>
    /// <param name="yaw">where he runs to</param>
    [Theory]
    [InlineData(Deck, 658, 0)]
    [InlineData(Deck, 658, 50)]
    [InlineData(Deck, 658, 90)]
    [InlineData(Deck, 658, 270)]
    [InlineData(60, 649, 0)]
    public void Who_runs_on_stays_on_it(float y, float z, float yaw)
    {
        using var world = new LocalWorld();
        var player = world.SignIn("lea");
        var walker = new Walker(world);
        world.StepUntil(() => player.IsInScene && !SceneSwitchController.Instance.IsRunning && Walker.State == EActorState.ActorStateDefault);
        player.Teleport(new(262, y, z, yaw));
        world.Until(() => (Walker.Place - new Vector3(262, y, z)).Length < 2 && !SceneSwitchController.Instance.IsRunning && Walker.State == EActorState.ActorStateDefault);
        walker.Look(yaw, 10);
        Walker.Hold(KeyCode.W, true);
        walker.Pass(6);
        // Nor does a dash lead through.
        Walker.Hold(KeyCode.LeftShift, true);
        walker.Pass(2);
        Walker.Hold(KeyCode.LeftShift, false);
        Walker.Hold(KeyCode.W, false);
        walker.Pass(1);
        Assert.True(Walker.State == EActorState.ActorStateDefault && MathF.Abs(Walker.Place.Y - Deck) < 0.3f, $"{Walker.State} at {Walker.Place}");
    }
}
