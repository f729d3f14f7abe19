extern alias server;

using Orvex;
using Orvex.ZGame;
using Orvex.ZInput;
using server::VexorServer.World;
using VeltEngine;
using Zproto;

namespace Client.Tests;

[Collection(nameof(RunningGame))]
public sealed class FlightTests(RunningGame game)
{
    static EActorState State => ZEntityMgr.Instance.PlayerEnt!.StateMachine.CurrentState;

    static bool HasWind => ZEntityMgr.Instance.PlayerEnt!.Model?.MountComp?.GetModelScenode(EAttrModelType.EModelCMountWind) != null;

    /// <summary>The scripts begin to float with the key for jumps; the left mouse button changes between floating and gliding.</summary>
    [Fact]
    public void Who_falls_jumps_then_floats_and_glides()
    {
        game.Until(() => !StageMgr.Instance.IsLoading);
        using var world = new LocalWorld();
        var player = world.SignIn("wing");
        world.StepUntil(() => player.IsInScene && !StageMgr.Instance.IsLoading && ZMouseManager.Instance.IsMouseLock);
        player.Teleport(player.Scene.Born with { Y = player.Scene.Born.Y + 200 });
        world.StepUntil(() => State == EActorState.ActorStateFall);

        var jumps = 0;
        for (; State != EActorState.ActorStateFlow && jumps < 5; jumps++)
        {
            Press(InputKind.KeyDown, (int)KeyCode.Space);
            Press(InputKind.KeyUp, (int)KeyCode.Space);
            world.StepUntil(() => State is EActorState.ActorStateFall or EActorState.ActorStateFlow);
        }
        Assert.InRange(jumps, 2, 4);
        Click();
        world.StepUntil(() => State == EActorState.ActorStateGlide && HasWind);
        Click();
        world.StepUntil(() => State == EActorState.ActorStateFlow && !HasWind);

        void Press(InputKind kind, int code)
        {
            Input.Push(new(kind, 0, code, 0, 0));
            var frames = 0;
            world.StepUntil(() => ++frames > 3);
        }

        void Click()
        {
            Press(InputKind.MouseDown, 0);
            Press(InputKind.MouseUp, 0);
        }
    }
}
