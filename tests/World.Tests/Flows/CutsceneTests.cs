/*
 * Plays cutscenes through flow nodes, through the manager and on a ZUiTimelineDisplay, and checks
 * their clock, script calls, ownership and clean-up. The constructor puts a timeline on the object
 * that the loader will hand out for cutscene 8 and keeps its director, so the tests watch the very
 * object a flow plays. Play builds and starts a flow, Pass moves director and flow on together,
 * and Heard takes what scripts were told since it was last asked. Loading and the director's clock
 * need frames to pass, so tests wait with Until before they look.
 */
using DAraz;
using Orvex.ZGame;
using Orvex.ZGame.Timeline;
using Orvex.ZUi;
using VeltEngine;
using VeltEngine.Timeline;
using Weftwright.Logic;
using ZResource;
using Zproto;

namespace World.Tests.Flows;

/// <summary>Nodes that play a timeline of two seconds, with lights in a group and lights of its own.</summary>
public sealed class CutsceneTests : IDisposable
{
    /// <summary>
    /// Cutscene plays the timeline built in the constructor. Slow leads to an object without a
    /// timeline and is not there at once. Results has places for models that scripts ask for.
    /// </summary>
    const int Cutscene = 8, Slow = 9, Results = 10;
    const string Played = "ON_PLAY_CUTSCENE 8 true|SET_NODE_IS_ALLOW_SKIP true", Stopped = "ON_STOP_CUTSCENE 8";

    readonly Scene scene = new();
    readonly RecordedScripts scripts = new();
    readonly FlowText files = new();
    readonly TrackAsset groupLights, lights;
    readonly TimelineDirector director;

    public CutsceneTests()
    {
        EPFlowCacheMgr.Instance.Reset();
        // Tracks are addressed by path, so these two of the same name differ: "Act/Lights" is the
        // one in the group, "Lights" the one outside.
        var group = new GroupTrack { Name = "Act" };
        groupLights = new ActivationTrack { Name = "Lights", Group = group, Clips = { new() { Duration = 2 } } };
        lights = new ActivationTrack { Name = "Lights", Clips = { new() { Duration = 2 } } };
        // The loader gives the same object again, however many frames pass between.
        var keeping = ZResLoader.Instance.PreloadObject("samples/crate", 1, ZCancelSource.NeverCancelToken);
        scene.Until(() => keeping.Status != VeltTaskStatus.Pending);
        var loading = ZResLoader.Instance.CreateInstanceAsync("samples/crate", ZCancelSource.NeverCancelToken);
        scene.Until(() => loading.Status != VeltTaskStatus.Pending);
        var crate = loading.GetAwaiter().GetResult();
        director = crate!.AddComponent<TimelineDirector>();
        crate.AddComponent<TimelineController>();
        director.Asset = new TimelineAsset { Tracks = { group, groupLights, lights } };
        // Given back with its components still on, so that the flow's cutscene gets this crate and
        // the director kept here is the one that plays.
        ZResLoader.Instance.ReleaseInstance(ref crate);
    }

    public void Dispose()
    {
        scripts.Dispose();
        scene.Dispose();
    }

    /// <summary>Begins to play; the exits of the node lead back to it and to an end.</summary>
    EPFlow Play(string members, int cutscene = Cutscene, string kind = "Cutscene")
    {
        // Only the Cutscene kind takes its number from the parameter; the talk kinds name theirs
        // within the members. The end has port 2, so a flow that came through it differs from one
        // that stopped at port 0.
        var flow = files.Make($$"""
            { "is": "QJXEPFlow", "nodes": { "start": { "is": "Start", "endTrans": "show" },
              "show": { "is": "{{kind}}", {{(kind == "Cutscene" ? $"\"cutsceneId\": {cutscene}, " : "")}}{{members}} }, "end": { "is": "End", "endPortIndex": 2 } } }
            """);
        flow.Play(true);
        // Slow has no timeline and would never set this director playing, so its callers get the
        // flow back while it may still be loading.
        if (cutscene == Cutscene)
            Until(() => director.State == DirectorState.Playing);
        return flow;
    }

    void Until(Func<bool> condition) => scene.Until(condition);

    /// <summary>
    /// Goes on until the director is within 0.01 of the wanted time or the flow has ended. A time
    /// beyond the timeline, such as 9, means to the end; the limit of 30 rounds stops a flow that
    /// never ends.
    /// </summary>
    void Pass(EPFlow flow, float until)
    {
        for (var frames = 0; frames < 30 && flow.IsRunning && director.Time < until - 0.01; frames++)
        {
            var before = director.Time;
            // The director has to move first, so that each update of the flow sees a new time.
            Until(() => director.Time != before);
            flow.Update(0.1f);
        }
    }

    /// <summary>
    /// Leaves out the events about ignored input, which come between the calls that matter, and
    /// joins the rest again. Taking empties the record, so two calls in a row never give the same
    /// line twice.
    /// </summary>
    string Heard() => string.Join('|', scripts.Take().Split('|').Where(line => !line.Contains("IgnoreFlagChanged")));

    /// <summary>
    /// The invariant culture keeps 0.2 from being written as "0,2", which would break the JSON.
    /// </summary>
    static string Say(string name, float from) => $$"""{ "is": "BroadcastEvent", "eventName": "{{name}}", "enterTime": {{FormattableString.Invariant($"{from}")}} }""";

    [Fact]
    public void Actions_go_by_the_clock_of_the_timeline_and_none_is_left_out_at_the_end()
    {
        // The times of actions are those of the timeline, not counted from "enterTime": "early" at
        // 0.2 is already due when play begins at 0.5. "last" lies just before the exit at 1.5 and
        // must be heard even if a step leaps over it, while "never" at 1.8 lies beyond.
        var flow = Play($$"""
            "enterTime": 0.5, "exitTime": 1.5, "trans": ["end"], "actions": [{{Say("early", 0.2f)}}, {{Say("late", 1)}}, {{Say("last", 1.49f)}}, {{Say("never", 1.8f)}}]
            """);
        Assert.True(CutsceneManager.Instance.IsRunning(Cutscene));
        // While it plays, input mask 2 is ignored and 3 is not; after the end 2 must be free
        // again.
        Assert.True(ZIgnoreMgr.Instance.IsIgnore(EIgnoreType.InputMask, 2) && !ZIgnoreMgr.Instance.IsIgnore(EIgnoreType.InputMask, 3));
        Pass(flow, 0.9f);
        Assert.Equal($"{Played}|EPFLOW_BROADCAST_EVENT early", Heard());
        Pass(flow, 9);
        // What is still due comes before the stop, so scripts hear "last" while the cutscene
        // counts as running.
        Assert.Equal($"EPFLOW_BROADCAST_EVENT late|EPFLOW_BROADCAST_EVENT last|{Stopped}", Heard());
        Assert.Equal((2, false, false), (flow.endPort, director.Scenode.ActiveSelf, ZIgnoreMgr.Instance.IsIgnore(EIgnoreType.InputMask, 2)));
        flow.Release();
    }

    [Fact]
    public void An_exit_to_itself_plays_it_again_without_what_had_not_begun()
    {
        var flow = Play($$"""
            "exitTime": 0.6, "trans": ["show"], "actions": [{{Say("once", 0.3f)}}, {{Say("never", 1)}}]
            """);
        Pass(flow, 9);
        // The flow still runs, so Pass stopped at its limit of rounds. The time stays near the
        // exit at 0.6 or below because the node was entered again.
        Assert.True(flow.IsRunning && director.Time < 0.7);
        // Playing again tells scripts nothing new: neither the start nor "once" is heard a second
        // time. The stop comes only with Release.
        Assert.Equal($"{Played}|EPFLOW_BROADCAST_EVENT once", Heard());
        flow.Release();
        Assert.Equal(Stopped, Heard());
    }

    [Fact]
    public void The_pace_goes_to_its_goal_and_stays()
    {
        var flow = Play("""
            "exitTime": 5, "trans": ["end"], "actions": [{ "is": "TimelineScale", "duration": 1, "targetScale": 0.5 }]
            """);
        var start = flow.flowRes!.nodes!.OfType<EPFlowNodeStart>().Single();
        // The exit was written as 5, but the timeline lasts 2, and the loaded node now holds 2.
        Assert.Equal(2, ((EPFlowNodeCutscene)start.res!.endTrans!.nextNode!).cutsceneRes!.exitTime);
        Pass(flow, 0.5f);
        // Halfway through the change from 1 to 0.5 the pace is 0.75. The third argument is a
        // tolerance here; the 5 further down is a number of decimals.
        Assert.Equal(0.75, director.Graph.Root(0).Speed, 0.1);
        Pass(flow, 1.3f);
        Assert.Equal(0.5, director.Graph.Root(0).Speed, 5);
        flow.Release();
    }

    [Fact]
    public void It_ends_only_for_who_stops_it_and_goes_with_the_last_who_needs_it()
    {
        const string members = "\"exitTime\": 2, \"trans\": [\"end\"]";
        var manager = CutsceneManager.Instance;
        var flow = Play(members);
        // The flow began this one, so a stop from outside leaves it playing, and Ask, which wants
        // to play it as well, is refused.
        manager.StopCutscene(Cutscene, false);
        Assert.False(Ask());
        flow.Release();
        Assert.Equal((false, false), (manager.IsRunning(Cutscene), manager.HasCutscene));

        // Now the world plays what the flow has only got ready.
        flow = Play(members);
        // The flow stops playing but still holds the cutscene, so Ask may now begin it. The later
        // release of the flow must not end it, and only the manager's own stop lets it go.
        flow.StopCutscene(Cutscene);
        Assert.True(Ask());
        flow.Release();
        Assert.True(manager.IsRunning(Cutscene) && director.State == DirectorState.Playing);
        manager.StopCutscene(Cutscene, false);
        Assert.False(manager.HasCutscene);

        // Asks the manager to play it for nobody in particular and tells whether it began. The
        // answer comes only after frames have passed, so the task is polled.
        bool Ask()
        {
            var asking = manager.PlayCutscene(new() { Id = Cutscene }, false);
            Until(() => asking.Status != VeltTaskStatus.Pending);
            return asking.GetAwaiter().GetResult();
        }
    }

    [Fact]
    public void Tracks_are_silent_for_one_playing_only()
    {
        var flow = Play("""
            "exitTime": 2, "trans": ["end"], "actions": [
              { "is": "TimelineScale", "targetScale": 0.5 }, { "is": "MuteTracks", "enterTime": 0.2, "muteTracks": ["Act/Lights", "Lights", "none"], "unmuteTracks": ["Lights"] }]
            """);
        // Each of the two light tracks gives the graph one input; the group gives none.
        Assert.Equal(2, director.Graph.Root(0).InputCount);
        Pass(flow, 0.5f);
        // "Lights" is in both lists and ends up audible, "none" matches nothing and does no harm,
        // so one input is left. The pace set at the start has to outlast this change of the graph.
        Assert.Equal((true, false, 1, 0.5), (groupLights.Muted, lights.Muted, director.Graph.Root(0).InputCount, director.Graph.Root(0).Speed));
        flow.Release();
        // The asset is shared by whoever plays it next, so the release must take the muting back.
        Assert.False(groupLights.Muted);
    }

    [Fact]
    public void Neither_a_flow_that_ends_early_nor_a_cutscene_without_a_timeline_leaves_anything()
    {
        const string members = "\"exitTime\": 2, \"trans\": [\"end\"]";
        var flow = Play(members, Slow);
        // Released while still loading: scripts have heard of the node but not of a cutscene that
        // plays.
        flow.Release();
        Assert.Equal("SET_NODE_IS_ALLOW_SKIP true", Heard());
        var frames = 0;
        // The condition counts its own calls, which gives the abandoned load over 20 frames to
        // arrive. It must then neither play nor tell scripts anything.
        scene.Until(() => ++frames > 20);
        Assert.Equal(("", false), (Heard(), CutsceneManager.Instance.IsRunning(Slow)));
        // The object has no timeline: the story goes on without.
        flow = Play(members, Slow);
        scene.Until(() =>
        {
            flow.Update(0.1f);
            return !flow.IsRunning;
        });
        Assert.Equal(2, flow.endPort);
        flow.Release();
    }

    /// <summary>
    /// "waits" says whether preloading is still pending straight after the call. An awaited preload
    /// that starts with a talk is done at once, though the cutscene behind it is already on its
    /// way; one that starts with the cutscene has to wait for it.
    /// </summary>
    [Theory]
    [InlineData("Dialogue", true, false)]
    [InlineData("ModelDialogue", true, false)]
    [InlineData("Cutscene", true, true)]
    [InlineData("Dialogue", false, true)]   // got ready for later
    public void Only_a_talk_begins_before_the_cutscene_to_which_it_leads_is_there(string first, bool isAwaited, bool waits)
    {
        var flow = files.Make($$"""
            { "is": "QJXEPFlow", "nodes": { "start": { "is": "Start", "endTrans": "first" }, "first": { "is": "{{first}}" }, "show": { "is": "Cutscene", "cutsceneId": {{Slow}} } } }
            """);
        var source = ZCancelSource.Rent();
        var loading = flow.PreloadAllRes(source, isAwaited);
        Assert.Equal((waits, true), (loading.Status == VeltTaskStatus.Pending, CutsceneManager.Instance.HasCutscene));
        // The load may still be pending here, and the release must drop the cutscene all the same.
        flow.Release();
        Assert.False(CutsceneManager.Instance.HasCutscene);
        ZCancelSource.Return(ref source!);
    }

    [Fact]
    public void A_talk_face_to_face_lies_between_two_cutscenes()
    {
        // When scripts are told to close the talk, they answer at once that it has ended.
        scripts.Answers["CLOSE_MODEL_TALK"] = EPFlowFromLuaBridge.OnModelTalkEnded;
        // Of the two seconds, the first cutscene is left at 0.25, which is 0.5 seconds, and the
        // last is entered at 0.75, which is 1.5 seconds. The lines are spoken in between, with the
        // director paused.
        var flow = Play($$"""
            "enterCutscene": {{Cutscene}}, "cutExitTimeRatio": 0.25, "exitCutscene": {{Cutscene}}, "cutEnterTimeRatio": 0.75, "endTran": "end",
            "contents": [{ "content": { "content": "one" } }, { "content": { "content": "two" } }]
            """, kind: "ModelDialogue");
        // A click during the first cutscene must not open the talk early.
        EPFlowFromLuaBridge.OnTalkDialogClick();
        Assert.DoesNotContain("OPEN_MODEL_TALK", Heard());
        Until(() =>
        {
            flow.Update(0.1f);
            return director.State == DirectorState.Paused;
        });
        Assert.Contains("Content=one", Heard());
        EPFlowFromLuaBridge.OnTalkDialogClick();
        Assert.Contains("Content=two", Heard());
        EPFlowFromLuaBridge.OnTalkDialogClick();
        Assert.Contains("CLOSE_MODEL_TALK", Heard());
        Assert.True(director.State == DirectorState.Playing && director.Time >= 1.5);
        Pass(flow, 9);
        Assert.Equal((2, false, false), (flow.endPort, flow.IsRunning, director.Scenode.ActiveSelf));
        flow.Release();
    }

    [Fact]
    public void Each_line_can_have_a_picture_in_which_people_act()
    {
        Scene.Add<PlayerEnt>(EEntityType.EntChar, 1, 5);
        var models = ZModelManager.Instance.ModelCount;
        // The first line has no words and is passed without a click. The third names no cutscene,
        // and the flow ends after the second without waiting for it.
        var flow = Play($$"""
            "endTran": "end", "contents": [
              { "cutsceneId": {{Cutscene}}, "speakerList": [{ "id": 5 }] },
              { "cutsceneId": {{Cutscene}}, "speakerList": [{ "id": 5 }, { "id": 99 }], "content": { "talkerId": 5, "content": "Look!" } }, { "content": { "content": "never" } }]
            """, kind: "CutDialogue");
        Assert.Contains("Content=Look!", Heard());
        // Speaker 5 gets one model and 99 none, and nothing is left over from the first line. The
        // picture loops for as long as its line stands.
        Assert.Equal((models + 1, DirectorWrap.Loop), (ZModelManager.Instance.ModelCount, director.Wrap));
        EPFlowFromLuaBridge.OnTalkDialogClick();
        flow.Update(0.1f);
        Assert.Equal((2, false), (flow.endPort, flow.IsRunning));
        Assert.Contains("CLOSE_COMMON_TALK_DIALOG_UI", Heard());
        flow.Release();
        Assert.Equal((models, false), (ZModelManager.Instance.ModelCount, director.Scenode.ActiveSelf));
    }

    [Fact]
    public void On_the_stage_one_plays_after_the_other_and_each_tells_of_its_end()
    {
        var (stage, heard) = (new ZUiTimelineDisplay(), new List<string>());
        stage.Init();
        director.Wrap = DirectorWrap.None;
        // Two positions for the same cutscene: the first play takes the first one, so the second
        // call does not overwrite it.
        stage.SetGoPosByCutsceneId(Cutscene, Vector3.Up);
        stage.SetGoPosByCutsceneId(Cutscene, Vector3.Right);
        stage.SetGoScleByCutsceneId(Cutscene, 2);
        stage.AsyncPreLoadTimeline(Cutscene, 0, () => heard.Add("loaded"));
        Play(Cutscene, "first");
        Until(() => director.State == DirectorState.Playing);
        Assert.Equal((Vector3.Up, 2), (director.Transform.Position, director.Transform.LocalScale.X));
        Assert.Equal(director.Scenode, stage.GetGoByCutsceneId(Cutscene));

        // There is nothing to play in this one: whoever waits for it goes on.
        Play(Slow, "second");
        Until(() => heard.Count == 4);
        // "stopped" comes before "played" at the end of a cutscene that ran through. The second
        // had nothing to play and tells only of its stop, which is enough to let a waiting caller
        // go on.
        Assert.Equal(["loaded", "first stopped", "first played", "second stopped"], heard);
        Assert.Null(stage.GetGoByCutsceneId(Cutscene));

        Play(Cutscene, "third");
        Until(() => director.State == DirectorState.Playing);
        CutsceneManager.Instance.Stop(Cutscene, false, false, stage);
        // Stopped by hand, the third tells of its stop and nothing after it.
        Assert.Equal("third stopped", heard[^1]);
        stage.UnInit();

        void Play(int id, string name) => stage.Play(id, () => heard.Add(name + " played"), () => heard.Add(name + " stopped"));
        // Hides the Until of the class, because no flow drives this stage: each frame has to
        // update the stage and the manager before the condition is looked at.
        void Until(Func<bool> condition) => scene.Until(() =>
        {
            stage.Update(0);
            CutsceneManager.Instance.LateUpdate(0);
            return condition();
        });
    }

    [Fact]
    public void Scripts_find_the_places_on_a_cutscene_of_results()
    {
        // The results object is given no stage and finds its cutscene through the shared instance,
        // so the test has to load there. Before that it answers false and default values.
        var (stage, results) = (ZUiTimelineDisplay.Instance, new SettlementCutMgr());
        stage.Init();
        Assert.Equal((false, default), (results.GetSettlementIsPlayByCutId(Results), results.GetSettlementMondelNodePosi(SettlementNodeIndex.Zero, 0)));

        var isLoaded = false;
        stage.AsyncPreLoadTimeline(Results, 0, () => isLoaded = true);
        Until(() => isLoaded);
        Assert.True(results.GetSettlementIsPlayByCutId(Results));
        // Positions are given in the world, so the origin of the scene is taken off to leave the
        // place within the cutscene.
        Assert.Equal(new Vector3(1, 2, 3), results.GetSettlementMondelNodePosi(SettlementNodeIndex.Zero, 0) - ZUnrealSceneMgr.Instance.INIT_SCENE_POS);
        Assert.Equal(90, results.GetSettlementMondelNodeEulerAngle(SettlementNodeIndex.Zero, 0).Y, 0.01f);
        // An index or a node that the cutscene lacks gives the default and does not fail.
        Assert.Equal(default, results.GetSettlementMondelNodePosi(SettlementNodeIndex.Zero, 2));
        Assert.Equal(default, results.GetSettlementMondelNodePosi(SettlementNodeIndex.One, 0));
        // The instance is shared, so what was loaded has to go before other tests use it.
        stage.UnInit();
    }

    [Fact]
    public void A_model_plays_one_part_or_all_of_its_number()
    {
        var stage = new ZUiTimelineDisplay();
        ZModel one = ZModelManager.Instance.GenerateModel(Scene.ModelId)!, other = ZModelManager.Instance.GenerateModel(Scene.ModelId)!;
        // Models bound with false are handed out once each, in the order of binding, and then null
        // follows: 7 gives one, other, null. Bound with true, as under 0, the same model comes
        // each time until Stop drops it.
        stage.BindModel(7, one, false);
        stage.BindModel(7, other, false);
        stage.BindModel(0, one, true);
        Assert.Equal([one, other, null, one, one], [stage.GetTimeLineModel(7), stage.GetTimeLineModel(7), stage.GetTimeLineModel(7), stage.GetTimeLineModel(0), stage.GetTimeLineModel(0)]);
        // Also for a cutscene that never began.
        stage.Stop();
        Assert.Null(stage.GetTimeLineModel(0));
        ZModelManager.Instance.RecycleModel(one);
        ZModelManager.Instance.RecycleModel(other);
    }
}
