/*
 * Starts the talk with the elder over and over, goes on by a number of lines, breaks it off in one
 * of seven ways and checks that flow, window, input and interaction are free again. All rounds of
 * a case share one world, so Begin first undoes what the last Break did: it signs in again,
 * changes the scene back or moves the player to the elder. The server's player is used to deal
 * damage, teleport and change scenes, and the client's singletons are asked for the outcome.
 */
extern alias server;

using Orvex;
using Orvex.ZGame;
using Orvex.ZGame.EPFlowGraph;
using Orvex.ZInput;
using Quilmet.ZRpc;
using Weftwright.Event;
using Weftwright.Logic;
using Zproto;
using static Play.Tests.Scripts;

namespace Play.Tests.Talks;

/// <summary>A talk with the elder that something breaks off at any of its lines: nothing of it is left.</summary>
[Collection(nameof(RunningGame))]
public sealed class BrokenTalkTests : IDisposable
{
    const int Talk = 1, Wish = 101, Lines = 3;

    static readonly long elder = EntityUuid.OfEntity(EEntityType.EntNpc, 5, isClient: true);

    readonly LocalWorld world = new();
    server::VexorServer.World.Player player;

    public BrokenTalkTests()
    {
        player = world.SignIn("maya");
        world.StepUntil(() => player.IsInScene && !SceneSwitchController.Instance.IsRunning);
    }

    public void Dispose()
    {
        // The flow manager is a shared instance, so flows are stopped while the world they act in
        // still stands.
        EPFlowManager.Instance.StopAllFlows();
        world.Dispose();
    }

    [Theory]
    [InlineData("stop")]
    [InlineData("skip")]
    [InlineData("death")]
    [InlineData("teleport")]
    [InlineData("another land")]
    [InlineData("lost connection")]
    [InlineData("signing out")]
    public void Nothing_is_left_of_it(string how)
    {
        // The bound is inclusive: 0 breaks the talk off as soon as it is open, and 3 does so after
        // GoOn has run three times.
        for (var line = 0; line <= Lines; line++)
        {
            Begin();
            for (var i = 0; i < line; i++)
                GoOn();
            Break(how);
            AssertAllIsFree($"{how} at line {line}");
        }
    }

    void Break(string how)
    {
        switch (how)
        {
            case "stop":
                EPFlowFromLuaBridge.StopFlow(Wish);
                break;
            case "skip":
                // Everything up to the answers, of which the last one says no.
                EPFlowFromLuaBridge.SkipAllFlow();
                world.Until(() => Eval<bool>("return Z.UIMgr.open.talk.ui.list_answers.Scenode.ActiveSelf"));
                EPFlowFromLuaBridge.OnOptionSelected(2);
                world.Until(() => !EPFlowManager.Instance.IsLoadingOrRunning(Wish));
                break;
            case "death":
                // The condition itself deals the blow, so it is repeated at each check until the
                // client's character is in the dead state.
                world.Until(() =>
                {
                    player.Suffer(player, new(0, player.MaxHealth * 2, 0, default, [], null), default, 0, 0, 0, 0, null);
                    return Walker.State == EActorState.ActorStateDead;
                });
                break;
            case "teleport":
                player.Teleport(new(380, 50, 434, 0));
                // The target takes the walker's own height, so only the horizontal distance
                // counts: standing at height 48 instead of 50 is still an arrival.
                world.Until(() => (Walker.Place - new Vector3(380, Walker.Place.Y, 434)).Length < 1);
                // Those who travel have no say for a moment.
                world.Until(() => !ZIgnoreMgr.Instance.IsInputIgnore(EInputMask.Skill), 3);
                break;
            case "another land":
                player.Order(102);
                world.StepUntil(() => SceneMgr.Instance.SceneId == 102 && !SceneSwitchController.Instance.IsRunning);
                break;
            case "lost connection":
                ZRpcCtrl.Instance.Disconnect(ChannelType.World, false);
                world.Until(() => ZRpcCtrl.Instance.IsConnected(ChannelType.World) && !SceneSwitchController.Instance.IsRunning);
                // A short loss interrupts nobody.
                EPFlowFromLuaBridge.StopFlow(Wish);
                break;
            case "signing out":
                world.SignOut();
                break;
        }
    }

    void Begin()
    {
        // The elder may still be busy with the last round. If he is absent, as he can be in
        // another scene or after signing out, there is nothing to wait for.
        world.Until(() => ZEntityMgr.Instance.GetEntity(elder) is not { } person || person.StateMachine.CurrentState == EActorState.ActorStateDefault);
        // The field is replaced on a new sign-in, because Break and the lines below act on the
        // server's player through it.
        if (ZEntityMgr.Instance.PlayerEnt == null || !ZRpcCtrl.Instance.IsConnected(ChannelType.World))
            player = world.SignIn("maya");
        world.StepUntil(() => player.IsInScene && !SceneSwitchController.Instance.IsRunning);
        // This 101 is a scene, though it shares its number with the flow Wish.
        if (player.Scene.Id != 101)
        {
            player.Order(101);
            world.StepUntil(() => SceneMgr.Instance.SceneId == 101 && !SceneSwitchController.Instance.IsRunning);
        }
        world.Until(() => Walker.State == EActorState.ActorStateDefault);
        // He is moved only when the talk is not on offer where he stands.
        if (!ZInteractionMgr.Instance.CheckInteractionUI(elder, Talk))
            player.Teleport(new(396.8f, 48.2f, 444.2f, 0));
        world.Until(() => ZInteractionMgr.Instance.CheckInteractionUI(elder, Talk) && !ZIgnoreMgr.Instance.IsInputIgnore(EInputMask.Interact));
        var frame = 0;
        // A press may come while the button still rests.
        world.Until(() =>
        {
            // Presses fall on checks 0, 20, 40 and so on, and stop once the flow is loading or
            // running, so that none of them reaches the talk itself.
            if (frame++ % 20 == 0 && !EPFlowManager.Instance.IsLoadingOrRunning(Wish))
                PlayerInputController.Instance.Interact();
            return EPFlowManager.Instance.IsRunning(Wish);
        });
        // A running flow does not mean an open window. GoOn indexes the window in Lua, so it has
        // to be ready first.
        world.Until(() => EPFlowManager.Instance.IsRunning(Wish) && Eval<bool>("local talk = Z.UIMgr.open.talk return talk ~= nil and talk.isReady == true"));
    }

    /// <summary>
    /// Two calls make one line: the first shows the rest of it, the second moves on. The closing
    /// return gives Eval its value.
    /// </summary>
    static void GoOn() => Eval<bool>("Z.UIMgr.open.talk:GoOn() Z.UIMgr.open.talk:GoOn() return true");

    void AssertAllIsFree(string when)
    {
        // The counter is compared before it drops, so 2 and 1 fail and 0 passes: the third check
        // ends the wait.
        var frames = 2;
        world.StepUntil(() => frames-- <= 0);
        // The same text stands on both sides, so a failure names the way and the line at which the
        // talk was broken off.
        Assert.Equal((when, false, false, 0), (when, EPFlowManager.Instance.IsLoadingOrRunning(Wish), ZIgnoreMgr.Instance.IsInputIgnore(EInputMask.Skill), EPFlowCommonEventMgr.Instance.Count));
        Assert.Equal((when, false, 0L), (when, Eval<bool>("return Z.UIMgr.open.talk ~= nil"), ZNpcBehaviourMgr.Instance.CurInteractiveId));
        Assert.False(ZEntityMgr.Instance.IsInTalking);
        // After signing out there may be no player entity to ask. A missing stage list counts as
        // an empty one.
        if (ZEntityMgr.Instance.PlayerEnt is { } me)
            Assert.Equal((when, ECharInteractionState.ENone, 0, 0), (when, me.GetCharInteractionState(), me.GetInteractionCfgId(), me.GetInteractionStageDataList()?.Count ?? 0));
    }
}
