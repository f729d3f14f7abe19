/*
 * Plays a flow read from the content folder up to a chosen node, then ends it in different ways
 * and checks what remains. Play drives the flow with ticks and clicks, and AssertNothingIsLeft
 * compares handlers, ignored input, the dialog and the log of shown and hidden things. The caches
 * are shared by all tests of the process, so the constructor resets them before it reads the
 * template.
 */
using MemoryPack;
using Orvex.ZGame;
using VeltContent.Sources;
using Weftwright.Event;
using Weftwright.Logic;

namespace World.Tests.Flows;

/// <summary>The flow "which_way" of the game's content, with scripts that answer for the player.</summary>
public sealed class SampleFlowTests : IDisposable
{
    static readonly string[] nodes = ["morning", "wonder", "ask"];

    readonly Scene scene = new();
    readonly RecordedScripts scripts = new();
    readonly EPFlow template;

    public SampleFlowTests()
    {
        EPFlowCacheMgr.Instance.Reset();
        EPFlowCommonEventMgr.Instance.Reset();
        template = (EPFlow)MemoryPackSerializer.Deserialize<IEPFlow>(RecordSource.Read(ContentPath("assets/bin/flow/which_way.record.json")))!;
    }

    public void Dispose()
    {
        scripts.Dispose();
        scene.Dispose();
    }

    static string ContentPath(string path)
    {
        var at = AppContext.BaseDirectory;
        // Climbs from the folder of the test binaries to the one that holds the solution file.
        // Past the root, at becomes null and Path.Combine throws, so the search cannot go on
        // forever.
        while (!File.Exists(Path.Combine(at, "Vexor.slnx")))
            at = Path.GetDirectoryName(at)!;
        return Path.Combine(at, "content", path);
    }

    /// <summary>Plays until the flow has come to the node.</summary>
    EPFlow Play(string node)
    {
        var flow = EPFlowCacheMgr.Instance.CreateFlowByTemplate(template);
        flow.Play(true);
        // The node "wonder" is moved on by a click and the others by time. A hundred rounds are
        // the limit, at most ten seconds of flow time, so a flow that gets stuck fails at the
        // assertion below instead of hanging.
        for (var i = 0; i < 100 && flow.GetRunningNode()?.nodeRes!.name != node; i++)
            if (flow.GetRunningNode()!.nodeRes!.name == "wonder")
                EPFlowFromLuaBridge.OnTalkDialogClick();
            else
                flow.Update(0.1f);
        Assert.Equal(node, flow.GetRunningNode()!.nodeRes!.name);
        return flow;
    }

    [Theory]
    [InlineData(0)]
    [InlineData(1)]
    public void Each_answer_leads_to_its_own_end(int answer)
    {
        var flow = Play("ask");
        Assert.Contains("OptionContentList", scripts.Take());
        EPFlowFromLuaBridge.OnOptionSelected(answer);
        Assert.Equal((false, answer, false), (flow.IsRunning, flow.endPort, flow.isFailEnd));
        flow.Release();
        AssertNothingIsLeft("end");
    }

    /// <summary>In whatever way it ends, and wherever.</summary>
    [Fact]
    public void Nothing_is_left_of_a_flow_that_ends_early()
    {
        foreach (var node in nodes)
        {
            Play(node).Release();
            AssertNothingIsLeft("released at " + node);

            var skipped = Play(node);
            Assert.True(skipped.SkipFlow());
            skipped.Release();
            AssertNothingIsLeft("skipped at " + node);

            var ended = Play(node);
            // The flow is released from inside OnEnter of an action that its own running node is
            // executing.
            ended.GetRunningNode()!.ExecuteAction(Probe.Make("end", _ => ended.Release()));
            AssertNothingIsLeft("ended by an effect at " + node);
        }
        // The probes wrote to the static log, which would otherwise reach the next test that reads
        // it.
        Probe.Take();
    }

    void AssertNothingIsLeft(string when)
    {
        Assert.Equal((when, 0, false, false), (when, EPFlowCommonEventMgr.Instance.Count, ZIgnoreMgr.Instance.IsInputIgnore(EInputMask.Zoom), EPFlowCallLuaBridge.IsDialogOpen));
        var heard = scripts.Take().Split('|');
        // The last hiding has to come after the last showing. If neither was sent, both indexes
        // are -1 and the check holds; shown at 4 and hidden last at 2 fails.
        foreach (var (shown, hidden) in new[] { ("BLACK_FADE_IN", "BLACK_FADE_OUT"), ("SET_BACK_GROUND {BackGroundID=1 IsOn=true", "SET_BACK_GROUND {BackGroundID=1 IsOn=false"), ("OPEN_TALK_OPTIONS", "CLOSE_TALK_OPTIONS") })
            Assert.True(Array.FindLastIndex(heard, e => e.StartsWith(shown)) <= Array.FindLastIndex(heard, e => e.StartsWith(hidden)), $"{when}: {shown} stays");
    }

    [Fact]
    public void Thousand_runs_need_no_more_objects_than_ten()
    {
        var counts = new List<int>();
        for (var i = 0; i < 1000; i++)
        {
            // Node and answer repeat every six runs, so the first ten have already met each
            // pairing, and the pools should have no cause to grow after that.
            var flow = Play(nodes[i % 3]);
            if (i % 2 == 0)
                EPFlowFromLuaBridge.OnOptionSelected(0);
            flow.Release();
            if (i is 9 or 999)
                counts.Add(EPFlowCacheMgr.Instance.PooledCount);
        }
        Assert.Equal(counts[0], counts[1]);
    }
}
