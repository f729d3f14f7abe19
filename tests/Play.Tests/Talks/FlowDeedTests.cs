/*
 * Builds small flows from JSON and checks what their actions do to the elder, the scene, the talk
 * window and the picture. Begin turns a node into a template with a start and an end, creates a
 * flow from it and plays it; Do wraps a single action and demands that it ends at once and well.
 * These flows are played directly, so a test with a longer one has to update it by itself. The
 * last test calls the filter through the Lua bridge without a flow. The elder must be in the scene
 * and idle before any test begins, which the constructor waits for.
 */
using System.Globalization;
using System.Text.Json;
using System.Text.Json.Serialization;
using Engine.Tests;
using Halvor.Rendering;
using Orvex;
using Orvex.ZGame;
using Orvex.ZGame.EPFlowGraph;
using Orvex.ZUi;
using Tiderun;
using VeltEngine;
using Weftwright.Logic;
using Zproto;
using static Client.Tests.Views;
using static Play.Tests.Scripts;

namespace Play.Tests.Talks;

/// <summary>What flows do to people and things of the world. The elder bears with it.</summary>
[Collection(nameof(RunningGame))]
public sealed class FlowDeedTests : IDisposable
{
    const int Talk = 1, Wish = 101;
    /// <summary>
    /// Both name the elder, but some actions read the member npcUid and others uid.
    /// </summary>
    const string Who = "\"npcUid\": 5", Whom = "\"uid\": 5";

    static readonly long elder = EntityUuid.OfEntity(EEntityType.EntNpc, 5, isClient: true);
    /// <summary>
    /// System.Text.Json cannot build an interface such as IEPFlow without a converter, leaves
    /// fields out unless told otherwise, and reads enum names such as "EntNpc" only with the string
    /// converter.
    /// </summary>
    static readonly JsonSerializerOptions text = new() { IncludeFields = true, Converters = { new FlowConverter(), new JsonStringEnumConverter() } };

    readonly Stage stage = new Stage(withServer: true).Player();

    public FlowDeedTests()
    {
        stage.Account!.Teleport(new(394, 48.2f, 444, 0));
        // An entity can exist before its model can be animated or its interaction is on offer, and
        // the tests need all of these.
        stage.Until(() => Elder is { EntityState: EEntityState.ERunning, Model.AnimComp: not null } && Elder.GetInteractionDict() is { Count: 1 });
        stage.Until(() => stage.Me.StateMachine.CurrentState == EActorState.ActorStateDefault);
    }

    static ZEntity? Elder => ZEntityMgr.Instance.GetEntity(elder);

    public void Dispose()
    {
        EPFlowManager.Instance.StopAllFlows();
        stage.Dispose();
    }

    /// <summary>In a flow that has nothing else to do.</summary>
    static void Do(string kind, string members)
    {
        // With two dollar signs only doubled braces are filled in, so single ones remain plain
        // JSON.
        var flow = Begin($$"""{ "is": "Action", "endTrans": "end", "actions": [{ "is": "{{kind}}", {{members}} }] }""");
        // Nothing is stepped between Play and this check, so the action has to finish within Play
        // itself. Port 1 is the endPortIndex of the end node that Begin writes, so it shows that
        // the flow got through to its end.
        Assert.Equal((kind, false, 1, false), (kind, flow.IsRunning, flow.endPort, flow.isFailEnd));
        flow.Release();
    }

    static bool IsTextSeen => Eval<bool>("local talk = Z.UIMgr.open.talk return talk ~= nil and talk.isReady == true and talk.ui.comp_line.Scenode.ActiveSelf");

    /// <summary>
    /// The node is placed under the name "act", to which the start leads; it has to name "end" as
    /// its own successor, or the flow does not reach the end node.
    /// </summary>
    static EPFlow Begin(string node)
    {
        var template = (EPFlow)JsonSerializer.Deserialize<IEPFlow>($$"""
            { "is": "QJXEPFlow", "nodes": { "start": { "is": "Start", "endTrans": "act" }, "act": {{node}}, "end": { "is": "End", "endPortIndex": 1 } } }
            """, text)!;
        var flow = EPFlowCacheMgr.Instance.CreateFlowByTemplate(template);
        flow.Play(true);
        return flow;
    }

    [Theory]
    [InlineData(3.1f, false)]
    [InlineData(1, true)]
    public void A_picture_without_a_text_stays_until_its_voice_has_ended(float spoken, bool clicks)
    {
        // Both contents show the same cutscene: the first has a text and no voice, the second a
        // voice and no text.
        var flow = Begin("""
            { "is": "CutDialogue", "endTran": "end", "contents": [{ "cutsceneId": 200, "content": { "content": "Listen!" } }, { "cutsceneId": 200, "content": { "sonvex": "dusk_elder_2" } }] }
            """);
        Until(() => IsTextSeen);
        EPFlowFromLuaBridge.OnTalkDialogClick();
        // The second half keeps the wait from hanging if the flow is over before a voice was
        // noticed.
        Until(() => flow.IsPlayingVoice || !flow.IsRunning);
        var start = Time.NowDouble;
        Until(() => !IsTextSeen);
        if (clicks)
        {
            // Here spoken is the moment of the click, one second into the voice; without clicks it
            // is how long the voice lasts.
            Until(() => Time.NowDouble - start >= spoken);
            UiDriver.Click(Find<ZButton>("talk/on"));
        }
        Until(() => !flow.IsRunning);
        // The tolerance is 0.2 seconds, so the two cases accept 2.9 to 3.3 and 0.8 to 1.2.
        Assert.Equal(spoken, Time.NowDouble - start, 0.2);
        flow.Release();

        // Drives the flow by one update per check, since it was not started through the manager.
        void Until(Func<bool> condition) => stage.Until(() =>
        {
            flow.Update(Time.DeltaTime);
            return condition();
        });
    }

    [Fact]
    public void Somebody_speaks_moves_and_turns()
    {
        var said = new List<OnHudTalkEvent>();
        using (GlobalBroker.GetSubscriber<OnHudTalkEvent>().Subscribe(said.Add))
            Do("NpcBubble", $"{Who}, \"chatBubbleId\": 1, \"duration\": 3");
        // Single comes first in the tuple and fails on an empty list before said[0] is read.
        Assert.Equal((Elder, 1, 3f), (Assert.Single(said).Target, said[0].TalkData.CfgId, said[0].TalkData.Duration));

        Do("NpcAnimation", $"{Who}, \"action\": \"nod\"");
        Assert.Equal("nod", Elder!.Model!.GetHighestAnimBase()?.clipNames?[0]);

        foreach (var (kind, member) in new[] { ("NPCFacingPlayer", "isFacingPlayer"), ("NPCLookAtPlayer", "isLookAtPlayer") })
        {
            Do(kind, $"{Whom}, \"{member}\": true");
            Assert.Equal(EActorState.ActorStateInteraction, Elder.StateMachine.CurrentState);
            // The talk is ended and the default state awaited, because the second deed would
            // otherwise pass on the state that the first one left.
            ZNpcBehaviourMgr.Instance.EndTalk();
            stage.Until(() => Elder.StateMachine.CurrentState == EActorState.ActorStateDefault);
        }
        Do("SendClientAIEvent", $"{Who}, \"eventId\": 1");
    }

    [Fact]
    public void Somebody_goes_and_comes_back()
    {
        var scene = $"\"targetSceneId\": {SceneMgr.Instance.SceneId}, \"npcUidList\": [5]";
        // The elder is already there, so this asks for somebody who is present.
        Do("ClientCreateNpc", scene);
        // Names scene 1 instead of the current one, so the elder has to stay; the five frames give
        // a wrong removal time to show.
        Do("ClientRemoveNpc", "\"targetSceneId\": 1, \"npcUidList\": [5]");
        stage.Frames(5);
        Assert.NotNull(Elder);
        Do("ClientRemoveNpc", scene);
        stage.Until(() => Elder == null);
        Do("ClientCreateNpc", scene);
        stage.Until(() => Elder != null);

        // Makes four kinds, from ClientCreateZone to ClientRemoveSceneObject. Zones take
        // targetSceneId and scene objects sceneId, and only the good end of the flow is checked.
        foreach (var deed in new[] { "Create", "Remove" })
        {
            Do($"Client{deed}Zone", $"\"targetSceneId\": {SceneMgr.Instance.SceneId}, \"zoneUidList\": [99]");
            Do($"Client{deed}SceneObject", $"\"sceneId\": {SceneMgr.Instance.SceneId}, \"sceneObjectList\": [99]");
        }
    }

    [Fact]
    public void A_flow_begins_a_talk_for_the_player_and_calls_the_server()
    {
        Do("ServerLevelEvent", "\"eventKey\": \"a\"");
        Do("PlayPathEffect", "\"pathName\": \"nowhere\"");
        Do("StopPathEffect", "\"pathName\": \"nowhere\"");
        // The action's own flow ends at once; the talk it sets off is a flow of its own and is
        // awaited separately.
        Do("ClientInteraction", $"\"interactiveId\": {Talk}, \"entityType\": \"EntNpc\", \"entityUid\": 5");
        stage.Until(() => EPFlowManager.Instance.IsRunning(Wish));
    }

    [Fact]
    public void A_torn_picture_mends_by_itself_or_when_it_is_told_to()
    {
        const int Shiver = 1;
        Assert.True(CameraManager.Instance.CurVolume!.Profile!.TryGet<ZRgbSplitGlitchVolume>(out var split));
        var language = CultureInfo.CurrentCulture;
        // German writes 0.5 as "0,5", so a number that passes through text in the current culture
        // would come out wrong here.
        CultureInfo.CurrentCulture = new("de");
        try
        {
            EPFlowCallLuaBridge.SetFilter(Shiver, true);
            var widest = 0f;
            // Nobody switches the filter off here: the wait ends when it goes inactive by itself,
            // and the widest split on the way is kept for the range check.
            stage.Until(() =>
            {
                widest = Math.Max(widest, split!.Distance.Value);
                return !split.Active;
            });
            Assert.InRange(widest, 0.4f, 0.5f);
            // This time it is cut short: still active after five frames, it must be gone two
            // frames after the call.
            EPFlowCallLuaBridge.SetFilter(Shiver, true);
            stage.Frames(5);
            Assert.True(split!.Active);
            EPFlowCallLuaBridge.SetFilter(Shiver, false);
            stage.Frames(2);
            Assert.False(split.Active);
        }
        finally
        {
            // The culture would otherwise stay changed for code that runs after this test.
            CultureInfo.CurrentCulture = language;
        }
    }
}
