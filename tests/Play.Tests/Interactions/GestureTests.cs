/*
 * Puts a player before the gardener and watches what she does on the client: she answers a wave
 * only from nearby, flinches at a blow and is pushed when someone dashes into her. Each part first
 * waits for the player to arrive and come to rest. Short reactions are caught by a handler that
 * runs on each frame and remembers them in two flags.
 */
using Orvex;
using Orvex.ZAnim;
using Orvex.ZGame;
using VeltEngine;
using Zproto;

namespace Play.Tests.Interactions;

[Collection(nameof(RunningGame))]
public sealed class GestureTests
{
    const int Gardener = 4, Wave = 1, Cheer = 2, Flinch = 5;

    static ZEntity? Her => ZEntityMgr.Instance.GetEntity(ZEntityMgr.GetLevelEntityLevelUuId(EEntityType.EntNpc, Gardener));

    [Fact]
    public void The_gardener_is_glad_of_gestures_shrinks_from_blows_and_staggers_when_run_into()
    {
        using var world = new LocalWorld();
        var (player, walker) = (world.SignIn("gwen"), new Walker(world));
        world.StepUntil(() => player.IsInScene && !SceneSwitchController.Instance.IsRunning && Walker.State == EActorState.ActorStateDefault);
        // Distances are counted back from X 408: from 402 the wave gets no answer (action 0), from
        // 406 she cheers.
        foreach (var (distance, answer) in new[] { (6, 0), (2, Cheer) })
        {
            player.Teleport(new(408 - distance, 47.6f, 439.5f, 90));
            world.Until(() => MathF.Abs(Walker.Place.X - (408 - distance)) < 1 && !SceneSwitchController.Instance.IsRunning && Walker.State == EActorState.ActorStateDefault && Her is { Model.Loaded: true });
            walker.Pass(0.5f);
            ZAnimActionPlayMgr.Instance.PlayAction(Wave, true);
            world.Until(() => Walker.State == EActorState.ActorStateAction, 1);
            walker.Pass(0.2f);
            Assert.Equal(answer, Her!.Model!.GetAttrActionInfoActionId());
            world.Until(() => Walker.State == EActorState.ActorStateDefault, 5);
        }
        // Her cheer must be over before the flags are watched, so that what follows starts from
        // rest.
        world.Until(() => Her!.GetAttr<int>(EAttrLocalType.ENpcBehaviour) == 0 && Her.Model!.GetAttrActionInfoActionId() == 0, 5);

        var (isAfraid, isPushed) = (false, false);
        // Set before the blow, as a flinch may have come and gone by the time Strike returns.
        world.OnFrame = () =>
        {
            isAfraid |= Her!.Model!.GetAttrActionInfoActionId() == Flinch;
            isPushed |= Her.GetAttr<int>(EAttrLocalType.ENpcBehaviour) == (int)ENpcBehaviour.Push;
        };
        walker.Strike();
        Assert.True(isAfraid);

        player.Teleport(new(404, 47.6f, 439.5f, 90));
        world.Until(() => Walker.Place.X < 405 && !SceneSwitchController.Instance.IsRunning && Walker.State == EActorState.ActorStateDefault);
        walker.Look(90, 8);
        // W stays down while Shift is tapped, so the dash goes forward into her. It is released
        // before the assertion, so a failure leaves no key held for later tests.
        Input.Push(new(InputKind.KeyDown, 0, (int)KeyCode.W, 0, 0));
        walker.Pass(0.2f);
        walker.Tap(KeyCode.LeftShift);
        walker.Pass(1);
        Input.Push(new(InputKind.KeyUp, 0, (int)KeyCode.W, 0, 0));
        Assert.True(isPushed, $"from {Walker.Place}");
    }
}
