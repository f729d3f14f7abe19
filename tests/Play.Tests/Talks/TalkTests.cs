/*
 * Runs the elder's talks through the Lua talk window and checks the lines, the answers, the
 * speakers shown before the camera and the state left behind. Begin starts the flow Wish and waits
 * for the window; small helpers then read it or act on it through Lua, and the stage is stepped
 * until the game has caught up. Flows, input locks and open screens live in shared managers, so
 * Dispose stops the flows before the stage goes. AssertAllIsFree is the common check that a talk
 * has let go of them.
 */
using Engine.Tests;
using Halvor;
using Orvex;
using Orvex.Utility;
using Orvex.ZAnim;
using Orvex.ZGame;
using Orvex.ZGame.EPFlowGraph;
using Orvex.ZGame.Interaction.Action;
using Orvex.ZGame.Timeline;
using Orvex.ZUi;
using VeltEngine;
using Weftwright.Event;
using Weftwright.Logic;
using Zproto;
using static Client.Tests.Views;
using static Play.Tests.Scripts;

namespace Play.Tests.Talks;

/// <summary>The elder's talks in the game's own window, answered by the keys that the window listens to.</summary>
[Collection(nameof(RunningGame))]
public sealed class TalkTests : IDisposable
{
    const int Wish = 101, Thanks = 102;

    readonly Stage stage = new Stage().Player();

    public void Dispose()
    {
        EPFlowManager.Instance.StopAllFlows();
        stage.Dispose();
    }

    static bool IsShown => Eval<bool>("local talk = Z.UIMgr.open.talk return talk ~= nil and talk.isReady == true");

    /// <summary>
    /// Indexes the window without a check, which is an error in Lua when no talk is open, so
    /// IsShown has to hold first.
    /// </summary>
    static string Said => Eval<string>("return Z.UIMgr.open.talk.line.Content")!;

    /// <summary>
    /// A hidden list counts as 0 even if it still has rows, so waiting for 3 also waits until the
    /// answers are visible.
    /// </summary>
    static int Answers => Eval<int>("return Z.UIMgr.open.talk.ui.list_answers.Scenode.ActiveSelf and #Z.UIMgr.open.talk.rows.items or 0");

    static void GoOn() => Run("Z.UIMgr.open.talk:GoOn()");

    static void Answer(int place) => Run($"Z.UIMgr.open.talk:Answer({place})");

    void Begin()
    {
        // Starting only sets the flow off; the window is ready some frames later, and the helpers
        // need it.
        EPFlowFromLuaBridge.StartFlow(Wish);
        stage.Until(() => IsShown);
    }

    [Fact]
    public void The_elder_says_his_lines_and_takes_an_answer()
    {
        Begin();
        Assert.StartsWith("Ah, there you are", Said);
        // The first click shows the rest of the line.
        GoOn();
        GoOn();
        Assert.StartsWith("For three nights", Said);
        // These three show the rest of the second line, move to the third and show its rest, after
        // which the answers come up.
        GoOn();
        GoOn();
        GoOn();
        stage.Until(() => Answers == 3);
        Answer(2);
        stage.Until(() => Said.StartsWith("The rangers hang up"));
        // The second answer does not end the talk: its reply leads back to a choice of three, and
        // only the first answer closes the window.
        for (var i = 0; i < 3; i++)
            GoOn();
        stage.Until(() => Answers == 3);
        Answer(1);
        stage.Until(() => !IsShown);
        AssertAllIsFree("accepted");
    }

    [Fact]
    public void Who_skips_to_the_answers_reads_what_they_are_to()
    {
        Begin();
        // Skipping must still leave the line with the question on the screen, not the one at which
        // the skip came.
        Run("Z.UIMgr.open.talk:OnBack()");
        stage.Until(() => Answers == 3);
        Assert.StartsWith("Will you go", Said);
    }

    [Fact]
    public void The_player_nods_with_his_answer()
    {
        Begin();
        Run("Z.UIMgr.open.talk:OnBack()");
        stage.Until(() => Answers == 3);
        var body = ZEntityMgr.Instance.PlayerEnt!.Model!.AnimComp!;
        Answer(2);
        // Waits for the nod first and for idling second; the other way round, the idling before
        // the nod would already satisfy it.
        stage.Until(() => body.ControllerState.baseClipName == "nod");
        stage.Until(() => body.ControllerState.baseStateEnum == EAnimBase.EIdle);
    }

    [Fact]
    public void The_end_of_another_story_does_not_end_a_talk()
    {
        Begin();
        // The event names flow 9 while 101 is open, so a window that ignored the number would
        // close.
        Run("Z.Events.Send('ON_EPFLOW_STOP', 9)");
        stage.Pass(0.1f);
        Assert.True(IsShown);
        Assert.StartsWith("Ah, there you are", Said);
    }

    [Fact]
    public void People_stand_before_the_camera_who_talk_face_to_face()
    {
        var camera = CameraManager.Instance.MainCamera!;
        // Taken before the talk, to be compared once it is over.
        var (before, lens) = (camera.CullingMask, camera.FieldOfView);
        EPFlowFromLuaBridge.StartFlow(Thanks);
        stage.Until(() => IsShown && IsThere(0) && IsThere(2));
        // The ids are noted while the bodies can still be reached through the window; at the end
        // they serve to ask whether the models are gone.
        var speakers = new[] { Speaker(0), Speaker(2) };
        // Only the two layer bits are kept for the comparison: the unreal scene has to be drawn
        // and the NPC layer not, so a mask with both bits fails.
        Assert.Equal(ZLayerUtils.LAYER_MASK_UNREALSCENE, camera.CullingMask & (ZLayerUtils.LAYER_MASK_NPC | ZLayerUtils.LAYER_MASK_UNREALSCENE));
        // Three lines at two clicks each: one for the rest of the line, one to move on.
        for (var line = 0; line < 3; line++)
        {
            GoOn();
            GoOn();
        }
        // The village is seen, with a line of its own.
        stage.Until(() => IsShown && Said.StartsWith("Nobody in Lanternfold"));
        // The cutscene runs while the window shows its line, so the flow has both open at once.
        Assert.True(CutsceneManager.Instance.IsRunning(1) && Camera.Main!.Transform.Position.Y < 100);
        GoOn();
        GoOn();
        stage.Until(() => !IsShown);
        AssertAllIsFree("thanked");
        // Awaited rather than asserted, as the view may take some frames to return. The lens is a
        // float and gets a tolerance of 0.1.
        stage.Until(() => camera.CullingMask == before && MathF.Abs(camera.FieldOfView - lens) < 0.1f);
        Assert.DoesNotContain(speakers, uuid => ZModelManager.Instance.TryGetModel(uuid, out _));

        static bool IsThere(int id) => Eval<bool>($"return Z.UIMgr.open.talk.speakers.bodies[{id}].isThere == true");
        static long Speaker(int id) => Eval<long>($"return Z.UIMgr.open.talk.speakers.bodies[{id}].model.ModelUuid");
    }

    [Fact]
    public void The_next_talk_has_its_view_behind_it_too()
    {
        // One round would not show whether closing the first talk leaves the view displaced for
        // the second.
        for (var talk = 0; talk < 2; talk++)
        {
            EPFlowFromLuaBridge.StartFlow(Thanks);
            stage.Until(() => IsShown && Eval<bool>("return Z.UIMgr.open.talk.speakers.isSeen == true"));
            Assert.Equal(Vector3.Zero, Eval<Scenode>("return Z.UIMgr.open.talk.speakers.view")!.Transform.LocalPosition);
            EPFlowFromLuaBridge.SkipAllFlow();
            // The window and the flow are awaited separately, so that the next start does not meet
            // a flow that is still ending.
            stage.Until(() => !IsShown && !EPFlowManager.Instance.IsLoadingOrRunning(Thanks));
        }
    }

    /// <summary>As a body is built, before it plays its first clip.</summary>
    [Fact]
    public void Nobody_is_seen_with_spread_arms()
    {
        EPFlowFromLuaBridge.StartFlow(Thanks);
        stage.Until(() => IsShown && Eval<bool>("return Z.UIMgr.open.talk.speakers.isSeen == true"));
        // Checked as soon as the speakers count as seen, without another frame, since a later one
        // could already have brought the arms down.
        Assert.All((int[])[0, 2], id => Assert.InRange(ReachOf(Eval<ZModel>($"return Z.UIMgr.open.talk.speakers.bodies[{id}].model")!), 0, 0.35f));

        // Sideways from the body, which leans as the camera does.
        static float ReachOf(ZModel speaker)
        {
            var (body, bones) = (((ModelGoComp)speaker.ModelGoComp!).UGo!.Transform, new List<Transform>());
            body.Scenode.GetComponentsInChildren(true, bones);
            // The hand is taken into the body's own space and its height dropped. A hand at (0.3,
            // 1.1, 0.1) reaches about 0.32 and passes; one at (0.7, 1.4, 0) reaches 0.7 and fails.
            return (body.InverseTransformPoint(bones.First(bone => bone.Scenode.Name == "L_Hand_J").Position) with { Y = 0 }).Length;
        }
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Who_talks_face_to_face_is_heard_when_he_is_seen_or_with_a_click(bool clicks)
    {
        const string areSeen = "return Z.UIMgr.open.talk.speakers.isSeen == true";
        EPFlowFromLuaBridge.StartFlow(Thanks);
        stage.Until(() => IsShown);
        // The window is open before the speakers are seen, and until then the line is held back.
        Assert.Equal((false, false), (Eval<bool>(areSeen), IsHeard()));
        // The line has to be there right after the click, with no step in between.
        if (clicks)
            UiDriver.Click(Find<ZButton>("talk/on"));
        else
            stage.Until(() => Eval<bool>(areSeen));
        Assert.True(IsHeard());

        // The line counts as heard once its speaker has a name; an existing but empty label does
        // not.
        static bool IsHeard() => Exists("talk/line") && Text("talk/line/speaker") != "";
    }

    /// <summary>
    /// The scripts name flows, an answer and speakers that are not there. The last one opens and
    /// closes the talk in a single script, so no frame passes between the two.
    /// </summary>
    [Theory]
    [InlineData("Weftwright.Logic.EPFlowFromLuaBridge.StartFlow(9999)")]
    [InlineData("Weftwright.Logic.EPFlowFromLuaBridge.StartFlow(-1)")]
    [InlineData("Weftwright.Logic.EPFlowFromLuaBridge.OnOptionSelected(7)")]
    [InlineData("Z.Events.Send('OPEN_MODEL_TALK', { SpeakerList = { { SpeakerId = 9999, LookAtSpeakerIndex = 7 } }, DialogData = { Content = 'Who?', NpcIdList = { 9999 }, OverrideTalkerName = '' } }) Z.Events.Send('CLOSE_MODEL_TALK')")]
    public void What_is_not_there_costs_a_line_in_the_log_at_most(string script)
    {
        var lines = new List<string>();
        Application.LogReceivedThreaded += Note;
        Run(script);
        stage.Pass(0.3f);
        // Taken off before the count, so that what the closing Begin logs is not held against the
        // script.
        Application.LogReceivedThreaded -= Note;
        Assert.True(lines.Count <= 1, string.Join('\n', lines));
        AssertAllIsFree(script);
        // A proper talk must still open after the bad call.
        Begin();

        void Note(LogKind kind, string message, string trace)
        {
            // Plain log messages do not count, only the other kinds, such as warnings and errors.
            if (kind != LogKind.Log)
                lines.Add(message);
        }
    }

    /// <summary>Screens count how often they are hidden.</summary>
    [Fact]
    public void A_moment_that_is_called_off_while_it_loads_leaves_the_screens_as_they_were()
    {
        var moment = Zproto.EventData.Rent();
        moment.EventType = (int)WorldEventType.PlayFlow;
        moment.IntParams.Add(Wish);
        // The second round finds a count that the first left uneven. If, say, one hiding were
        // undone twice, the next would only bring the count back to zero and the screens would
        // stay visible.
        for (var i = 0; i < 2; i++)
        {
            ZEventParser.FireSceneEvent(moment);
            // Asked before any frame has passed, so the event has to hide the layer at once, while
            // the flow is still loading.
            Assert.Equal((i, true), (i, IsHidden()));
            EPFlowManager.Instance.StopAllFlows();
            stage.Pass(0.3f);
            Assert.Equal((i, false), (i, IsHidden()));
        }

        // Asks only for the hiding whose source is the level; hiding from another source does not
        // show here.
        static bool IsHidden() => ZIgnoreMgr.Instance.IsIgnoreBySource(EIgnoreType.UILayer, (int)EUiLayer.UILayerMain, (int)EIgnoreMaskSource.ELevel);
    }

    [Fact]
    public void An_interaction_waits_for_a_flow_that_was_there_before()
    {
        // Loads the flow ahead and waits until that is over, so the interaction below meets a flow
        // that is already there.
        ZEventParser.PreLoadFlow(Wish);
        stage.Until(() => !EPFlowManager.Instance.IsLoadingOrRunning(Wish));
        var waiting = new StartFlowAndWait();
        var data = waiting.NewData();
        Assert.True(InteractionActionBase.Rows.TryGetValue((int)EInteractionAction.EInteractionActionNpcTalkFlow, out var row));
        (data.ActionTypeCfg, data.ActionConfigData) = (row, new StartFlowAndWaitConfigData { FlowId = Wish });
        waiting.Begin(data, null!, stage.Me);
        stage.Until(() => EPFlowManager.Instance.IsRunning(Wish));
        // The action may not end while its flow runs, and has to be able to once the flow is
        // stopped.
        Assert.False(waiting.CanEnd(data, null!, stage.Me));
        EPFlowFromLuaBridge.StopFlow(Wish);
        stage.Until(() => waiting.CanEnd(data, null!, stage.Me));
    }

    [Fact]
    public void Who_writes_in_the_chat_moves_again_afterwards()
    {
        Run("Z.UIMgr:Open('chat')");
        // Exactly one of the two must hold: a chat that is still loading blocks movement, and one
        // that is ready does not. Not ready and not blocked would fail.
        Assert.NotEqual(Eval<bool>("return Z.UIMgr.open.chat.isReady == true"), ZIgnoreMgr.Instance.IsInputIgnore(EInputMask.Move));
        stage.Until(() => Eval<bool>("return Z.UIMgr.open.chat.isReady == true"));
        // No frame passes between these calls, so the second chat is closed right after it was
        // asked for; its lock on movement must go as well.
        Run("Z.UIMgr:Close('chat') Z.UIMgr:Open('chat') Z.UIMgr:Close('chat')");
        stage.Until(() => !ZIgnoreMgr.Instance.IsInputIgnore(EInputMask.Move) && !ZIgnoreMgr.Instance.IsInputIgnore(EInputMask.Interact));
    }

    /// <summary>The talk only hides them. What was still loading would come up, too.</summary>
    [Fact]
    public void Screens_that_the_player_had_open_do_not_come_back_after_a_talk()
    {
        const string areOpen = "return Z.UIMgr:GetAllActiveViewNames()";
        Run("Z.UIMgr:Open('waiting')");
        // The waiting screen is part of this list, so it has to outlast the talk, while the three
        // opened afterwards must be gone.
        var before = Eval<string>(areOpen);
        Run("Z.UIMgr:Open('settings') Z.UIMgr:Open('chat')");
        stage.Until(() => Eval<bool>("return Z.UIMgr.open.settings.isReady and Z.UIMgr.open.chat.isReady"));
        // Both calls share one script, so the talk begins before a frame could bring the bag up.
        Run("Z.UIMgr:Open('bag') require('ui.talk').Begin()");
        Begin();
        EPFlowManager.Instance.StopAllFlows();
        stage.Until(() => !IsShown);
        AssertAllIsFree("stopped");
        Assert.Equal(before, Eval<string>(areOpen));
        Run("Z.UIMgr:Close('waiting')");
    }

    /// <summary>A talk may lead to a film, and that to the next talk.</summary>
    [Fact]
    public void A_new_level_is_told_of_once_all_talks_and_films_are_over()
    {
        Run("Z.UIMgr:Open('new_level', 2)");
        stage.Until(IsTold);
        Begin();
        StaysHidden();
        // The film begins before the talk is stopped, so there is no gap in which the level could
        // be told.
        Run("Z.Events.Send('CUTSCENE_HIDE_UI', true)");
        EPFlowManager.Instance.StopAllFlows();
        StaysHidden();
        Run("Z.Events.Send('CUTSCENE_HIDE_UI', false)");
        // Neither talk nor film is left, yet the screen has to hold back for the 0.4 seconds
        // watched here, so that a following talk can begin first.
        StaysHidden();
        Begin();
        StaysHidden();
        EPFlowManager.Instance.StopAllFlows();
        stage.Until(IsTold);

        // By now he has read it.
        stage.Pass(3.1f);
        Assert.True(IsTold());
        // Once read, the screen is removed by the next talk instead of being hidden until it is
        // over.
        Begin();
        EPFlowManager.Instance.StopAllFlows();
        Assert.False(Exists("new_level"));

        // The screen may exist while it is held back, so being told also needs an alpha above 0.
        // Exists is asked first, as Find needs something to find.
        static bool IsTold() => Exists("new_level/all") && Find<CanvasGroup>("new_level/all").Alpha > 0;

        void StaysHidden()
        {
            var end = Time.NowDouble + 0.4f;
            // The assertion sits inside the condition, so a single check that sees the screen is
            // enough to fail.
            stage.Until(() =>
            {
                Assert.False(IsTold());
                return Time.NowDouble >= end;
            });
        }
    }

    [Fact]
    public void A_curtain_rises_with_the_talk_that_it_waits_for()
    {
        const string isThere = "return Z.UIMgr.open.curtain ~= nil";
        var waits = WaitFadeManager.Instance;
        CallLuaBridge.SetBlackMaskIn(true);
        stage.Until(() => Eval<bool>(isThere));
        // Zero names no talk, so nothing is waited for; with Wish the curtain has to stay until
        // that flow begins.
        WaitFor(0);
        Assert.False(waits.IsWaiting);
        WaitFor(Wish);
        stage.Pass(0.2f);
        Assert.True(waits.IsWaiting && Eval<bool>(isThere));
        Begin();
        stage.Until(() => !Eval<bool>(isThere));
        Assert.False(waits.IsWaiting);

        static void WaitFor(int talk) => Run($"Orvex.ZGame.WaitFadeManager.Instance:SetFadeOutCondition(Orvex.ZGame.BlackMaskType.WaitForEPFlow, {talk})");
    }

    void AssertAllIsFree(string when)
    {
        // Gives the managers a moment to let go before they are asked.
        stage.Pass(0.04f);
        Assert.Equal((when, false, false, false, 0), (when, IsShown, EPFlowManager.Instance.IsLoadingOrRunning(Wish),
            ZIgnoreMgr.Instance.IsInputIgnore(EInputMask.Jump), EPFlowCommonEventMgr.Instance.Count));
        Assert.False(ZEntityMgr.Instance.IsInTalking);
    }
}
