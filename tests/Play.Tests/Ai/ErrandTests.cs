/*
 * Follows a gardener whose behaviour tree leads her from home to the gate and back when she
 * receives an event. The tests sign a player in to a local world, wait for her model and tree,
 * send the event and watch her position. One repeats the walk and breaks it off by a change of
 * scene; the other has the player talk to her at the gate. Home, gate and her level id have to
 * match the data of scene 101.
 */
using Orvex;
using Orvex.Utility;
using Orvex.ZGame;
using Orvex.ZGame.EPFlowGraph;
using Orvex.ZInput;
using VeltEngine;
using Weftwright.Logic;
using Zproto;

namespace Play.Tests.Ai;

/// <summary>The gardener who shows the way.</summary>
[Collection(nameof(RunningGame))]
public sealed class ErrandTests
{
    const int Gardener = 4, Call = 401, Pass = 102, Talk = 1, Greeting = 907;

    static readonly Vector3 home = new(408, 47.4f, 439.5f), gate = new(430, 44.6f, 434.8f);

    /// <summary>
    /// Looked up anew at each use, as she can be absent during a change of scene; it is null then.
    /// </summary>
    static ZEntity? Her => ZEntityMgr.Instance.GetEntity(ZEntityMgr.GetLevelEntityLevelUuId(EEntityType.EntNpc, Gardener));

    [Fact]
    public void She_goes_to_the_gate_and_comes_back_and_begins_anew_in_the_next_scene()
    {
        using var world = new LocalWorld { OnFrame = ZServerTime.Instance.ForceSyncServerTime };
        var player = world.SignIn("errand");
        world.StepUntil(() => player.IsInScene && !SceneSwitchController.Instance.IsRunning);
        player.Teleport(new(400, 48, 442, 90));
        // The second round shows that her tree listens again after a complete walk.
        for (var round = 0; round < 2; round++)
        {
            // The event goes to her tree, so its source has to be loaded before anything is sent.
            world.Until(() => Her is { Model.Loaded: true } her && ZAIMgr.Instance.GetBehaviorTree(her.Uuid)?.Source != null);
            ZAIMgr.Instance.SendEvent(Gardener, (int)EEntityType.EntNpc, Call);
            world.Until(() => IsAt(gate), 20);
            // On her feet, downhill too.
            Assert.InRange(Her!.GetAttrGoPosition().Y, gate.Y - 0.3f, gate.Y + 0.3f);
            world.Until(() => IsAt(home), 30);
            // She turns round before she listens again.
            Rest(2);
        }
        ZAIMgr.Instance.SendEvent(Gardener, (int)EEntityType.EntNpc, Call);
        // She has to be on her way when the player leaves, or the change of scene would interrupt
        // nothing.
        world.Until(() => !IsAt(home), 5);
        player.Order(Pass);
        world.Until(() => SceneMgr.Instance.SceneId == Pass && !SceneSwitchController.Instance.IsRunning);
        player.Order(101);
        // IsAt relies on her being there, hence the wait for Her as well as for the scene.
        world.Until(() => SceneMgr.Instance.SceneId == 101 && !SceneSwitchController.Instance.IsRunning && Her != null);
        Rest(2);
        // Back in the scene she stands at home; the walk that was broken off does not go on.
        Assert.True(IsAt(home));

        // Counts by the game's clock, which advances with the steps and not while the test waits.
        void Rest(float seconds)
        {
            var end = Time.NowDouble + seconds;
            world.StepUntil(() => Time.NowDouble > end);
        }
    }

    [Fact]
    public void Who_speaks_to_her_at_the_gate_is_answered_and_then_she_goes_home()
    {
        using var world = new LocalWorld { OnFrame = ZServerTime.Instance.ForceSyncServerTime };
        var player = world.SignIn("errand");
        world.StepUntil(() => player.IsInScene && !SceneSwitchController.Instance.IsRunning);
        player.Teleport(new(431, 44.7f, 434.8f, -90));
        world.Until(() => Her is { Model.Loaded: true } her && ZAIMgr.Instance.GetBehaviorTree(her.Uuid)?.Source != null);
        ZAIMgr.Instance.SendEvent(Gardener, (int)EEntityType.EntNpc, Call);
        world.Until(() => IsAt(gate), 20);
        // Interact needs the option to talk on offer, which is the case some time after her
        // arrival.
        world.Until(() => ZInteractionMgr.Instance.CheckInteractionUI(Her!.Uuid, Talk));
        PlayerInputController.Instance.Interact();
        world.Until(() => EPFlowManager.Instance.IsRunning(Greeting));
        // The test ends the talk itself; her way home is checked after that.
        EPFlowFromLuaBridge.StopFlow(Greeting);
        world.Until(() => IsAt(home), 30);
    }

    /// <summary>
    /// Distance on the ground, by x and z, below 0.3. Height is left out, which is why the walk
    /// checks it separately.
    /// </summary>
    static bool IsAt(Vector3 place) => new Vector2(Her!.GetAttrGoPosition().X - place.X, Her.GetAttrGoPosition().Z - place.Z).Length < 0.3f;
}
