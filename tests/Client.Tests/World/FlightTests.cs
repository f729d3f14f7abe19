/*
 * Plays a player in the air against a local world and checks the client's state machine: repeated
 * jump keys turn a fall into floating, left clicks switch between floating and gliding, and rising
 * air lifts him. Both tests teleport him to a height and wait for the fall, since Float starts
 * from that state. Keys and clicks pass through Press, which lets frames go by after each event.
 */
extern alias server;

using Orvex;
using Orvex.ZGame;
using Orvex.ZInput;
using VeltEngine;
using Zproto;

namespace Client.Tests;

[Collection(nameof(RunningGame))]
public sealed class FlightTests(RunningGame game)
{
    const int Pass = 102, MostJumps = 6;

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
        // The 200 above the birth place give him time for all the jumps before he lands.
        player.Teleport(player.Scene.Born with { Y = player.Scene.Born.Y + 200 });
        world.StepUntil(() => State == EActorState.ActorStateFall);

        Assert.InRange(Float(world), 2, MostJumps);
        Click();
        world.StepUntil(() => State == EActorState.ActorStateGlide && HasWind);
        Click();
        world.StepUntil(() => State == EActorState.ActorStateFlow && !HasWind);

        void Click()
        {
            Press(world, InputKind.MouseDown, 0);
            Press(world, InputKind.MouseUp, 0);
        }
    }

    [Fact]
    public void Rising_air_lifts_whoever_floats_in_it()
    {
        using var world = new LocalWorld();
        var player = world.SignIn("wing");
        world.StepUntil(() => player.IsInScene && !SceneSwitchController.Instance.IsRunning);
        player.Order(Pass);
        world.StepUntil(() => SceneMgr.Instance.SceneId == Pass && player.IsInScene && !SceneSwitchController.Instance.IsRunning);
        player.Teleport(new(943, 240, 312, 0));
        // The height is checked too, so that a fall before the teleport took effect does not
        // count.
        world.StepUntil(() => State == EActorState.ActorStateFall && Walker.Place.Y > 200);
        Float(world);
        // 245 lies above the 240 he was put at, so sinking cannot fulfil this.
        world.Until(() => Walker.Place.Y > 245, 20);
    }

    /// <returns>how often he has jumped for it</returns>
    static int Float(LocalWorld world)
    {
        var jumps = 0;
        for (; State != EActorState.ActorStateFlow && jumps < MostJumps; jumps++)
        {
            Press(world, InputKind.KeyDown, (int)KeyCode.Space);
            Press(world, InputKind.KeyUp, (int)KeyCode.Space);
            // A jump has to end in falling or floating before the next press is counted.
            world.StepUntil(() => State is EActorState.ActorStateFall or EActorState.ActorStateFlow);
        }
        return jumps;
    }

    static void Press(LocalWorld world, InputKind kind, int code)
    {
        Input.Push(new(kind, 0, code, 0, 0));
        var frames = 0;
        // True at the fourth check, so that down and up do not fall into the same frame.
        world.StepUntil(() => ++frames > 3);
    }
}
