/*
 * Plays cutscene 2 out of the elder's talk 201 and disturbs it by death, by a lost connection and
 * by an answer that comes before the scene is ready. Ask brings the player to the question, Begin
 * takes the first option and waits for the scene, and GoTo then moves the scene's clock, so they
 * are of use only in that order. What the client shows is read through shared instances, what the
 * server knows through the player.
 */
extern alias server;

using Client.Tests;
using Orvex;
using Orvex.ZGame;
using Orvex.ZGame.EPFlowGraph;
using Orvex.ZGame.Timeline;
using Quilmet.ZRpc;
using server::VexorServer.World;
using VeltEngine;
using VeltEngine.Timeline;
using Weftwright.Logic;
using Zproto;
using static Play.Tests.Scripts;

namespace Play.Tests.Quests;

/// <summary>The scene that opens the second chapter belongs to a talk with the elder. Something happens to the player in each of its five shots.</summary>
[Collection(nameof(RunningGame))]
public sealed class BrokenEveningTests : IDisposable
{
    const int Wish = 201, Dusk = 2, Accept = 0, Elder = 2;
    const uint Quest = 2, FirstStep = 2001;

    /// <summary>
    /// Seconds on the scene's clock. They rise, because the connection test goes through them in a
    /// single run and moves only forward.
    /// </summary>
    static readonly float[] shots = [3, 12, 20, 30, 35];

    readonly LocalWorld world = new();
    readonly ReconnectPanel panel = new(insists: true);
    readonly Player player;

    public BrokenEveningTests()
    {
        player = world.SignIn("maya");
        world.StepUntil(() => player.IsInScene && !SceneSwitchController.Instance.IsRunning);
        // With quest 1 on record as finished, the elder offers talk 201 and no longer 101.
        player.Data.QuestList.FinishQuest[1] = true;
    }

    public void Dispose()
    {
        EPFlowManager.Instance.StopAllFlows();
        panel.Dispose();
        world.Dispose();
    }

    static TimelineDirector Scene => VeltObject.FindFirst<TimelineController>()!.director!;

    /// <summary>
    /// Either sign is enough: the movement keys are ignored, or the character is still invisible.
    /// </summary>
    static bool IsBlocked => ZIgnoreMgr.Instance.IsInputIgnore(EInputMask.Move) || Walker.Character.GetAttr<bool>(EAttrModelType.EModelRenderInvisible);

    [Fact]
    public void Whoever_dies_meanwhile_may_hear_the_elder_again()
    {
        foreach (var at in shots)
        {
            Begin();
            GoTo(at);
            // Nobody is hurt just after he got up.
            world.Until(() =>
            {
                // Twice his full health, so one blow that counts is enough. The condition deals it
                // again until the client shows him dead.
                player.Suffer(player, new(0, player.MaxHealth * 2, 0, default, [], null), default, 0, 0, 0, 0, null);
                return Walker.State == EActorState.ActorStateDead;
            });
            world.Until(() => Walker.State == EActorState.ActorStateDefault);
            // The time stands on both sides only to name the shot when the comparison fails. Death
            // at any shot has to leave quest 2 untaken.
            Assert.Equal((at, false, false, false), (at, CutsceneManager.Instance.HasCutscene, IsBlocked, player.Data.QuestList.QuestMap.ContainsKey(Quest)));
            Assert.Equal(Wish, Eval<int>($"return require('data.quest_data'):FlowOf({Elder}) or 0"));
        }
    }

    [Fact]
    public void A_short_loss_of_the_connection_spoils_it_for_nobody()
    {
        Begin();
        foreach (var at in shots)
        {
            GoTo(at);
            ZRpcCtrl.Instance.Disconnect(ChannelType.World, false);
            world.Until(() => player.IsPresent && ZRpcCtrl.Instance.IsConnected(ChannelType.World));
            Assert.True(CutsceneManager.Instance.IsRunning(Dusk), $"at {at} s");
        }
        // After the last shot nothing moves the clock, so the scene runs to its own end, and the
        // quest has to follow from it.
        world.Until(() => ShownStepOf(Quest) == FirstStep);
        world.Until(() => !CutsceneManager.Instance.HasCutscene && !IsBlocked);
    }

    /// <summary>He has skipped the lines before it.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]   // he leaves the talk meanwhile
    public void Whoever_is_quicker_than_the_scene_waits_for_it_in_the_dark(bool isBroken)
    {
        Ask();
        EPFlowFromLuaBridge.OnOptionSelected(Accept);
        world.Until(() => Eval<bool>("return Z.UIMgr.open.curtain ~= nil"));
        // The scene is not running yet, but movement is already blocked behind the curtain.
        Assert.Equal((false, true), (CutsceneManager.Instance.IsRunning(Dusk), ZIgnoreMgr.Instance.IsInputIgnore(EInputMask.Move)));
        if (isBroken)
            EPFlowManager.Instance.StopAllFlows();
        else
            world.Until(() => CutsceneManager.Instance.IsRunning(Dusk) && Scene.Time > 1);
        world.Until(() => Eval<bool>("return Z.UIMgr.open.curtain == nil"));
        EPFlowManager.Instance.StopAllFlows();
        world.Until(() => !CutsceneManager.Instance.HasCutscene && !IsBlocked, 1);
    }

    void Begin()
    {
        Ask();
        EPFlowFromLuaBridge.OnOptionSelected(Accept);
        world.Until(() => CutsceneManager.Instance.IsRunning(Dusk));
    }

    /// <summary>The scene has had no time to load.</summary>
    void Ask()
    {
        player.Teleport(new(394, 48.2f, 443, 0));
        // The height is taken from the walker himself, so only the distance on the ground counts.
        world.Until(() => Walker.State == EActorState.ActorStateDefault && (Walker.Place - new Vector3(394, Walker.Place.Y, 443)).Length < 1);
        EPFlowFromLuaBridge.StartFlow(Wish);
        world.Until(() => EPFlowManager.Instance.IsRunning(Wish));
        EPFlowManager.Instance.SkipFlow(Wish);
        world.Until(() => IsAsked);
    }

    void GoTo(float at)
    {
        // Being 0.1 s past the mark shows that the clock runs on: after a jump to 12 it has to
        // pass 12.1.
        Scene.Time = at;
        world.Until(() => Scene.Time > at + 0.1f);
    }
}
