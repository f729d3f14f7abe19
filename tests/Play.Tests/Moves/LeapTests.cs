using Orvex;
using Orvex.ZGame;
using VeltEngine;
using Zproto;

namespace Play.Tests.Moves;

/// <summary>Jumps right after a landing.</summary>
[Collection(nameof(RunningGame))]
public sealed class LeapTests
{
    [Fact]
    public void Who_jumps_again_in_time_leaps_farther_each_time()
    {
        using var world = new LocalWorld();
        var player = world.SignIn("lea");
        var walker = new Walker(world);
        world.StepUntil(() => player.IsInScene && !SceneSwitchController.Instance.IsRunning && Walker.State == EActorState.ActorStateDefault);
        Scripts.Run("Z.UIMgr:Open('character')");
        player.Teleport(new(400, 48, 434, 90));
        walker.Pass(1);
        Press(KeyCode.W, true);
        walker.Pass(0.5f);
        Assert.Equal([(EJumpType.EDefault, 0), (EJumpType.EShimmy, 0), (EJumpType.EShimmy, 1)], new[] { Jump(), Jump(), Jump() });
        walker.Pass(1);
        Assert.Equal((EJumpType.EDefault, 0), Jump());
        Press(KeyCode.W, false);

        (EJumpType, int) Jump()
        {
            Press(KeyCode.Space, true);
            world.Until(() => Walker.State == EActorState.ActorStateJump);
            var jump = (Walker.Character.GetLocalAttrJumpType(), Walker.Character.GetLocalAttrJumpStep());
            Press(KeyCode.Space, false);
            world.Until(() => Walker.State == EActorState.ActorStateDefault);
            walker.Pass(0.05f);
            return jump;
        }
    }

    static void Press(KeyCode key, bool isDown) => Input.Push(new(isDown ? InputKind.KeyDown : InputKind.KeyUp, 0, (int)key, 0, 0));
}
