/*
 * Teleports a player far away and watches in each frame how high the chest is above the body's own
 * position. The callback on the world's frames widens a range from lowest to highest, and a single
 * bad frame is enough to push it out of bounds.
 */
using Orvex;
using Zproto;

namespace Play.Tests.Bodies;

[Collection(nameof(RunningGame))]
public sealed class LandingTests
{
    /// <summary>Feet that were led to the ground before would pull the hips back there.</summary>
    [Fact]
    public void Whoever_is_put_elsewhere_is_seen_there_at_once()
    {
        using var world = new LocalWorld { Frame = 0.02f };
        var (player, walker) = (world.SignIn("high"), new Walker(world));
        world.StepUntil(() => player.IsInScene && !SceneSwitchController.Instance.IsRunning && Walker.Character.Model is { Loaded: true } && Walker.State == EActorState.ActorStateDefault);
        walker.Pass(1);
        var body = Walker.Character.Model!.ModelGoComp!;
        // Starting values that the first frame replaces on both sides.
        var (lowest, highest) = (float.MaxValue, 0f);
        // Hooked up only after the walker has settled, so that the range covers the teleport and
        // the second after it.
        world.OnFrame = () => (lowest, highest) = (MathF.Min(lowest, body.ChestPos.Y - body.Position.Y), MathF.Max(highest, body.ChestPos.Y - body.Position.Y));
        player.Teleport(new(1060, 122, 622, 270));
        world.Until(() => Walker.Place.X > 1000 && !SceneSwitchController.Instance.IsRunning && Walker.State == EActorState.ActorStateDefault);
        walker.Pass(1);
        Assert.InRange(lowest, 0.5f, 2);
        Assert.InRange(highest, 0.5f, 2);
    }
}
