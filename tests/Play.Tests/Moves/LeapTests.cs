/*
 * Checks the leaps that follow a landing: how their kind and step go up, and that they are ready
 * at once when running downhill. Both tests start from the same helper, which brings the player to
 * the meadow at a run with a given frame length. State and jump type are read from the character,
 * and the prompt from the user interface.
 */
using Orvex;
using Orvex.ZGame;
using VeltEngine;
using Zproto;

namespace Play.Tests.Moves;

/// <summary>Jumps right after a landing, when the prompt tells so.</summary>
[Collection(nameof(RunningGame))]
public sealed class LeapTests
{
    /// <summary>
    /// The node is asked for too, so an entry that isn't shown yet doesn't count as a prompt.
    /// </summary>
    static bool IsPrompted => Scripts.Eval<bool>("local view = Z.UIMgr.open.prompts return view ~= nil and view.isReady and view.prompts.leap ~= nil and view.prompts.leap.node ~= nil");

    [Theory]
    [InlineData(0.01f)]
    [InlineData(0.05f)]
    [InlineData(0.1f)]
    public void Who_jumps_again_in_time_leaps_farther_each_time(float frame)
    {
        using var world = new LocalWorld();
        BeginToRun(world, 400, frame);
        // The calls run from left to right, each starting within the prompt of the one before: a
        // plain jump, then leaps of step 0 and step 1.
        Assert.Equal([(EJumpType.EDefault, 0), (EJumpType.EShimmy, 0), (EJumpType.EShimmy, 1)], new[] { Jump(), Jump(), Jump() });
        // Once the prompt has gone the chain is broken, and the next jump is a plain one again.
        world.Until(() => !IsPrompted);
        Assert.Equal((EJumpType.EDefault, 0), Jump());
        Walker.Hold(KeyCode.W, false);

        (EJumpType, int) Jump()
        {
            Walker.Hold(KeyCode.Space, true);
            world.Until(() => Walker.State == EActorState.ActorStateJump);
            var jump = (Walker.Character.GetLocalAttrJumpType(), Walker.Character.GetLocalAttrJumpStep());
            Walker.Hold(KeyCode.Space, false);
            world.Until(() => Walker.State == EActorState.ActorStateDefault);
            // Returns only when the prompt is up, so that the next call falls into its time.
            world.Until(() => IsPrompted);
            return jump;
        }
    }

    /// <summary>In one frame the way down is longer than a step on flat ground.</summary>
    [Theory]
    [InlineData(422)]
    [InlineData(428)]
    public void Who_lands_running_downhill_can_leap_at_once(float x)
    {
        using var world = new LocalWorld();
        BeginToRun(world, x, 0.1f);
        Walker.Hold(KeyCode.Space, true);
        world.Until(() => Walker.State == EActorState.ActorStateJump);
        Walker.Hold(KeyCode.Space, false);
        world.Until(() => Walker.State == EActorState.ActorStateDefault);
        // Pressed as soon as he has landed, without waiting for the prompt; the leap has to be
        // possible already.
        Walker.Hold(KeyCode.Space, true);
        world.Until(() => Walker.State == EActorState.ActorStateJump);
        Assert.Equal((EJumpType.EShimmy, 0), (Walker.Character.GetLocalAttrJumpType(), Walker.Character.GetLocalAttrJumpStep()));
        Walker.Hold(KeyCode.Space, false);
        Walker.Hold(KeyCode.W, false);
    }

    static void BeginToRun(LocalWorld world, float x, float frame)
    {
        var player = world.SignIn("lea");
        var walker = new Walker(world);
        world.StepUntil(() => player.IsInScene && !SceneSwitchController.Instance.IsRunning && Walker.State == EActorState.ActorStateDefault);
        Scripts.Run("Z.UIMgr:Open('character')");
        player.Teleport(new(x, 48, 434, 90));
        walker.Pass(1);
        world.Until(() => !SceneSwitchController.Instance.IsRunning);
        // Set only after the arrival, so signing in and teleporting run with the world's usual
        // frame.
        world.Frame = frame;
        Walker.Hold(KeyCode.W, true);
        walker.Pass(0.5f);
    }
}
