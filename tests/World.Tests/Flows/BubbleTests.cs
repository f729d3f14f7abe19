/*
 * Tests flows in which people speak one line after another, some updated by hand and some run by
 * the manager for the player's component. The constructor stores two flows as text, adds a speaker
 * with the number 200 and notes each OnHudTalkEvent in "said". The tests judge by that list, the
 * end port and the callbacks. Text writes the form they share: a start, one Bubble node and an end
 * with port 1.
 */
using Data.Tests;
using Orvex.ZGame;
using Orvex.ZGame.EPFlowGraph;
using Tiderun;
using Weftwright.Logic;
using Zproto;

namespace World.Tests.Flows;

public sealed class BubbleTests : IDisposable
{
    readonly Scene scene = new();
    readonly RecordedScripts scripts = new();
    readonly FlowText files = new();
    readonly List<string> said = [];
    readonly BubbleEPFlowManager manager = new();
    readonly IDisposable hearing;

    public BubbleTests()
    {
        EPFlowCacheMgr.Instance.Reset();
        files["bin/flow/murmur"] = FlowText.Build(Text("BubbleEPFlow", """{ "npcUid": 200, "content": "a", "time": 2, "waitTime": 1, "action": "wave" }, { "npcUid": 200, "content": "b" }, { "npcUid": 200, "content": "c" }"""));
        files["bin/flow/talk"] = FlowText.Build(Text("QJXEPFlow", ""));
        Scene.Add<NpcEnt>(EEntityType.EntNpc, 200, 5, (EAttrType.AttrTableUid, 200));
        hearing = GlobalBroker.GetSubscriber<OnHudTalkEvent>().Subscribe(e => said.Add($"{e.TalkData.TalkType} {e.TalkData.StringParam} {e.TalkData.Duration}"));
        manager.Init();
    }

    public void Dispose()
    {
        manager.UnInit();
        hearing.Dispose();
        scripts.Dispose();
        scene.Dispose();
    }

    static string Text(string kind, string contents) =>
        $$"""{ "is": "{{kind}}", "nodes": { "start": { "is": "Start", "endTrans": "say" }, "say": { "is": "Bubble", "contents": [{{contents}}], "endTran": "end" }, "end": { "is": "End", "endPortIndex": 1 } } }""";

    [Fact]
    public void People_speak_one_after_the_other()
    {
        var flow = files.Make(Text("BubbleEPFlow", """{ "npcUid": 200, "content": "a", "time": 2, "waitTime": 1 }, { "npcUid": 200, "content": "b", "time": 1 }"""));
        flow.Play(true);
        flow.Update(2);
        // The line lasts 2 and the pause after it 1, so both are over here, yet the next line
        // comes only with the following update. The end works alike: after the last second the
        // flow still runs until one more update, even of 0.
        flow.Update(1);
        Assert.Equal(["CharTalk a 2"], said);
        flow.Update(0);
        Assert.Equal(["CharTalk a 2", "CharTalk b 1"], said);
        flow.Update(1);
        Assert.True(flow.IsRunning);
        flow.Update(0);
        Assert.Equal((false, 1), (flow.IsRunning, flow.endPort));
        flow.Release();
    }

    /// <summary>
    /// Without contents the node leaves by its exit, to port 1; a speaker of 0 or an unknown one
    /// ends the flow at port 0. "a" has no time, so the bad line is reached within Play: one line
    /// is said, and "c" is not.
    /// </summary>
    [Theory]
    [InlineData("", "", 1)]
    [InlineData("""{ "npcUid": 200, "content": "a" }, { "content": "b" }, { "npcUid": 200, "content": "c" }""", "npcUid is 0 node.id:", 0)]
    [InlineData("""{ "npcUid": 200, "content": "a" }, { "npcUid": 201 }""", "npcUid not found node.id:", 0)]
    public void A_missing_speaker_ends_the_flow(string contents, string error, int port)
    {
        var flow = files.Make(Text("QJXEPFlow", contents));
        Assert.Contains(error, string.Join("\n", LoggedErrors.During(() => flow.Play(true))));
        Assert.Equal((false, port, port == 1 ? 0 : 1), (flow.IsRunning, flow.endPort, said.Count));
        flow.Release();
    }

    [Fact]
    public void Only_who_began_a_flow_can_end_it()
    {
        var player = BubbleFlowComponent.Player!;
        var calls = "";
        var start = player.StartFlow(1, () => calls += "+", () => calls += "-");
        Assert.NotEqual(0, start);
        // A second start while the flow runs gets 0 and calls neither callback; an "x" would show
        // below.
        Assert.Equal(0, player.StartFlow(1, () => calls += "x", () => calls += "x"));
        player.EndFlow(0);
        Assert.True(manager.IsLoadingOrRunning(1));
        player.EndFlow(start);
        Assert.Equal(("+-", false), (calls, manager.IsLoadingOrRunning(1)));

        Assert.NotEqual(start, player.StartFlow(1, null, () => calls += "!"));
        // The number of the first start no longer ends anything. Three of the four steps go to "a"
        // (2 + 1), and the fourth brings "b", "c" and the end. One line from the first start and
        // three from this make 4; had the old number worked, there would be fewer.
        player.EndFlow(start);
        for (var i = 0; i < 4; i++)
            manager.Update(1);
        Assert.Equal(("+-!", false, 4), (calls, manager.IsLoadingOrRunning(1), said.Count));
    }

    [Theory]
    [InlineData(2, "LoadFlow Id:2 Flow not found")]
    [InlineData(9, "LoadFlow Id:9 Config not found")]
    public void What_is_no_bubble_flow_is_refused(int id, string error)
    {
        // Begins as 1, so that the 0 expected below can only come from StartFlow.
        var start = 1;
        Assert.EndsWith(error, Assert.Single(LoggedErrors.During(() => start = BubbleFlowComponent.Player!.StartFlow(id, () => Assert.Fail(), () => Assert.Fail()))));
        Assert.Equal((0, false), (start, manager.IsLoadingOrRunning(id)));
    }
}
