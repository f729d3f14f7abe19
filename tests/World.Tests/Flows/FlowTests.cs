/*
 * Tests how flows walk from node to node, tick their actions, hear events, skip, end and return to
 * the cache. Begin builds a graph in memory, Play or Update moves it, and probes write what
 * happens to them into a shared log. In that log "+a" is an action entered, "a0.5" a tick with the
 * time that passed, and "-a" an action left. Probe.Take returns the log and empties it, and the
 * constructor calls it so that nothing from an earlier test remains.
 */
using Data.Tests;
using Weftwright.Logic;

namespace World.Tests.Flows;

/// <summary>How flows walk, end and give back what they used.</summary>
public sealed class FlowTests : IDisposable
{
    readonly RecordedScripts scripts = new();

    public FlowTests()
    {
        EPFlowCacheMgr.Instance.Reset();
        Probe.Take();
    }

    public void Dispose() => scripts.Dispose();

    /// <summary>
    /// The start node is number 1, and the nodes made by build follow in the order of their calls.
    /// Arguments are evaluated first, so in g.Actions(g.End(1)) the end is 2 and the action node 3.
    /// Tests that name a node by number depend on this.
    /// </summary>
    static Graph Begin(Func<Graph, IEPFlowNode?> build)
    {
        var graph = new Graph();
        graph.Start.res!.endTrans = Graph.To(build(graph));
        return graph;
    }

    [Fact]
    public void Nodes_that_are_done_follow_each_other_in_one_tick()
    {
        // Nested calls read from the outside in: a and a2 run first, then b, then the end with
        // port 2. Both actions of the first node are entered before either is left.
        var flow = Begin(g => g.Actions(g.Actions(g.End(2, true), Probe.Done("b")), Probe.Done("a"), Probe.Done("a2"))).Play();
        Assert.Equal("+a +a2 -a -a2 +b -b", Probe.Take());
        Assert.Equal((false, 2, true), (flow.IsRunning, flow.endPort, flow.isFailEnd));
    }

    [Fact]
    public void An_action_node_waits_for_all_its_actions()
    {
        // Play leaves four entries, "+a +b -a b0", so b goes on. The tick of the first Update
        // makes it five and b finishes, yet the flow is still running after that Update and ends
        // with the next.
        var flow = Begin(g => g.Actions(g.End(1), Probe.Done("a"), Probe.Make("b", tick: p => { if (Probe.Log.Count > 4) p.SetToFinish(); }))).Play();
        flow.Update(1);
        Assert.True(flow.IsRunning);
        flow.Update(1);
        Assert.Equal("+a +b -a b0 b1 -b", Probe.Take());
        Assert.Equal(1, flow.endPort);
    }

    [Fact]
    public void A_track_begins_and_ends_its_actions_by_its_clock()
    {
        // The clock goes in steps of 0.5. The action a enters at 0.5 with a tick of 0, gets two
        // ticks of 0.5 and leaves at 1.5. The track ends at 2, so "late", due at 3, never begins,
        // and "long", which has no end of its own, is left with the track.
        var flow = Begin(g => g.Track(g.End(1), 2, Probe.Make("a", from: 0.5f, duration: 1), Probe.Make("late", from: 3), Probe.Make("long", infinity: true))).Play();
        for (var i = 0; i < 4; i++)
            flow.Update(0.5f);
        Assert.Equal("+long long0 +a a0 long0.5 a0.5 long0.5 a0.5 -a long0.5 long0.5 -long", Probe.Take());
        Assert.False(flow.IsRunning);
    }

    [Fact]
    public void A_circle_goes_on_with_the_next_tick()
    {
        var flow = Begin(g =>
        {
            // A circle cannot be written as one nested call, so the first node is made without a
            // successor and linked once the second exists.
            var first = g.Actions(null, Probe.Done("a"));
            first.actionRes!.endTrans = Graph.To(g.Actions(first, Probe.Done("b")));
            return first;
        }).Play();
        Assert.Equal("+a -a +b -b", Probe.Take());
        // Play goes round once and stops at the node where it began, or it would never return.
        // Even an Update with no time allows one more round.
        flow.Update(0);
        Assert.Equal("+a -a +b -b", Probe.Take());
        Assert.True(flow.IsRunning);
    }

    [Fact]
    public void Where_nothing_follows_is_the_default_end_or_an_end()
    {
        // Without a default end the flow ends with port 0, with one it takes the port of that
        // node, here 7.
        Assert.Equal((false, 0), State(Begin(g => g.Actions(null)).Play()));
        Assert.Equal((false, 7), State(Begin(g =>
        {
            g.Add(new EPFlowNodeDefaultEnd { res = new() { endPortIndex = 7 } });
            return g.Actions(null);
        }).Play()));

        static (bool, int) State(EPFlow flow) => (flow.IsRunning, flow.endPort);
    }

    [Fact]
    public void One_action_that_fails_holds_up_no_other()
    {
        EPFlow flow = null!;
        var errors = LoggedErrors.During(() => flow = Begin(g => g.Actions(g.End(1), Probe.Make("a", _ => throw new InvalidOperationException("broken")), Probe.Done("b"))).Play());
        // The failing probe is action 0 of node 3, because the end was made before it. The flow
        // still goes on to port 1 and does not count as failed.
        Assert.Contains("Probe 0 fails at node 3 of : broken", Assert.Single(errors));
        Assert.Equal((1, false, false), (flow.endPort, flow.isFailEnd, flow.Invoking));
    }

    [Fact]
    public void A_flow_whose_file_is_wrong_ends_as_failed()
    {
        // Each of these mistakes shows only when node 2 is reached: no record at all, a variable
        // index that the graph does not have, and a string variable where the switch needs an int.
        // Each must log one error, and the flow must not be left running or invoking.
        var wrong = new Dictionary<string, Func<Graph, IEPFlowNode>>
        {
            ["missing record"] = g => g.Add(new EPFlowNodeDuration()),
            ["no such variable"] = g => g.Add(new EPFlowNodeSwitch { res = new() { switchVar = new() { variableRes = new() { index = 3 } }, intUnites = [new()] } }),
            ["another kind"] = g =>
            {
                var text = g.Variable(new VariableString());
                return g.Add(new EPFlowNodeSwitch { res = new() { switchVar = new() { variableRes = text.variableRes }, intUnites = [new()] } });
            },
        };
        foreach (var (name, build) in wrong)
        {
            EPFlow flow = null!;
            var errors = LoggedErrors.During(() => flow = Begin(build).Play());
            Assert.True(errors is [var error] && error.Contains("fails at node 2"), name + ": " + string.Join('\n', errors));
            Assert.Equal((name, false, true, false), (name, flow.IsRunning, flow.isFailEnd, flow.Invoking));
        }
    }

    [Fact]
    public void A_file_without_a_flow_ends_as_failed()
    {
        var flow = EPFlowCacheMgr.Instance.CreateFlowByTemplate(new EPFlow());
        Assert.Single(LoggedErrors.During(() => flow.Play(true)));
        Assert.Equal((false, true), (flow.IsRunning, flow.isFailEnd));
    }

    [Fact]
    public void Flows_that_wait_cost_next_to_nothing()
    {
        const int Frames = 200;
        var flows = Enumerable.Range(0, 500).Select(_ => Begin(g => g.Track(null, -1, new EPFlowAction { actionRes = new() { infinity = true } })).Play()).ToArray();
        // The smallest time of 200 frames is kept for both measures, which leaves out frames that
        // other work on the machine has slowed down.
        var (best, glances) = (long.MaxValue, long.MaxValue);
        Assert.Equal(0, Garbage.Of(() =>
        {
            for (var i = 0; i < Frames; i++)
            {
                var start = System.Diagnostics.Stopwatch.GetTimestamp();
                foreach (var flow in flows)
                    flow.Update(0.01f);
                var end = System.Diagnostics.Stopwatch.GetTimestamp();
                best = Math.Min(best, end - start);
                // A busy machine is slower at this as well.
                for (var glance = 0; glance < flows.Length; glance++)
                    _ = System.Diagnostics.Stopwatch.GetTimestamp();
                glances = Math.Min(glances, System.Diagnostics.Stopwatch.GetTimestamp() - end);
            }
        }));
        // Both loops run once for each flow, so the limit is about eight readings of the clock for
        // one Update. Garbage.Of has to give 0 besides.
        Assert.True(best < 8 * glances, $"{(double)best / glances} glances at the clock for each");
    }

    [Fact]
    public void A_flow_released_by_its_own_action_ends_first_and_is_used_again()
    {
        EPFlow flow = null!;
        // The probes use the variable flow, which is set only by Make below. They run later,
        // during Update, so the graph must be made before it is played.
        var graph = Begin(g => g.Track(g.End(1), -1, Probe.Make("lock", infinity: true), Probe.Make("end", from: 1, enter: _ => flow.Release(), leave: _ => Assert.True(flow.Active))));
        flow = graph.Make();
        flow.Play(true);
        flow.Update(1);
        // Release is called on entering "end", but that action still gets its tick, and both
        // actions are left while the flow is active. Only then is it given back, and the next Make
        // returns the same object.
        Assert.Equal("+lock lock0 lock1 +end end0 -end -lock", Probe.Take());
        Assert.False(flow.Active || flow.IsRunning || flow.Invoking);
        Assert.Same(flow, graph.Make());
    }

    [Fact]
    public void Stopping_leaves_a_node_that_is_about_to_end()
    {
        var flow = Begin(g => g.Track(null, -1, Probe.Make("a", infinity: true))).Play();
        // The node is marked as finished but not yet left when Stop comes, and its action must
        // still be left, exactly once.
        flow.GetRunningNode()!.SetToFinish();
        flow.Stop();
        Assert.Equal("+a a0 -a", Probe.Take());
    }

    [Fact]
    public void A_branch_on_the_side_gives_the_flow_back_as_it_was()
    {
        var flow = Begin(g =>
        {
            // What a script makes of the branch takes the flow nowhere else.
            g.Listener(EPFlowEventType.Confrontation, g.Track(null, -1, Probe.Make("other", infinity: true)), true);
            var side = Probe.Make("side", static p => p.CurrentFlow!.OnEvent(new EPFlowEvent { eventType = EPFlowEventType.Confrontation }, true), infinity: true);
            g.Listener(EPFlowEventType.Mixology, g.Track(g.End(5, true), 60, side), false);
            return g.Track(g.End(1), 1, Probe.Make("main", infinity: true));
        }).Play();
        // The side branch is entered, ticked with 0 and left before main ticks again, although its
        // track is 60 long. Neither its end with port 5 and failure nor the event raised within it
        // may change the main flow, which ends by itself with port 1.
        flow.OnEvent(new EPFlowEvent { eventType = EPFlowEventType.Mixology }, true);
        flow.Update(1);
        Assert.Equal("+main main0 +side side0 -side main1 -main", Probe.Take());
        Assert.Equal((1, false), (flow.endPort, flow.isFailEnd));
    }

    [Fact]
    public void What_is_heard_while_a_flow_stops_does_not_change_how_it_ended()
    {
        // Whether or not the listener breaks the running node, its branch runs once, and its end
        // with port 5 does not replace the 2.
        foreach (var breaks in new[] { false, true })
        {
            var flow = Begin(g =>
            {
                g.Listener(EPFlowEventType.FlowStop, g.Actions(g.End(5), Probe.Done("stopped")), breaks);
                return g.End(2);
            }).Play();
            flow.Stop();
            Assert.Equal("+stopped -stopped", Probe.Take());
            Assert.Equal(2, flow.endPort);
        }
    }

    [Theory]
    [InlineData(-1, false, "+a a0")]           // the node swallows it
    [InlineData(0, true, "+a a0")]             // leads nowhere: the whole flow
    [InlineData(5, false, "+a a0 -a +b b0")]   // to a listener, and on from there
    public void A_skip_leads_where_the_running_node_says(int target, bool ends, string log)
    {
        // The numbers follow the calls: start 1, running 2, after 3, the end 4 and the listener 5,
        // which is why the last case skips to 5. SkipFlow returns true only for target 0, and even
        // then "a" has not been left when it returns.
        var flow = Begin(g =>
        {
            var running = g.Track(null, -1, Probe.Make("a", infinity: true));
            running.nodeRes!.skipTarget = target;
            var after = g.Track(null, -1, Probe.Make("b", infinity: true));
            g.End(0);
            g.Listener(EPFlowEventType.Skip1, after, true, checkId: true);
            return running;
        }).Play();
        Assert.Equal(ends, flow.SkipFlow());
        Assert.Equal(log, Probe.Take());
        // Stopping leaves what still runs and so writes to the log, which is emptied again for the
        // next case.
        flow.Stop();
        Probe.Take();
    }

    [Fact]
    public void A_skip_out_of_an_action_leaves_the_others_alone()
    {
        var flow = Begin(g =>
        {
            var running = g.Actions(null, Probe.Make("a", a => a.CurrentFlow!.SkipFlow()), Probe.Make("never"));
            // The target is the number of a listener made after the running node, so it can be set
            // only now.
            running.nodeRes!.skipTarget = g.Listener(EPFlowEventType.Skip1, g.Track(null, -1, Probe.Make("b", infinity: true)), true, checkId: true).nodeRes!.id;
            return running;
        }).Play();
        // The skip happens inside the first action, so the second, "never", must not be entered
        // before the flow has moved on to b.
        Assert.StartsWith("+a -a +b", Probe.Take());
        flow.Release();
        Assert.Equal("-b", Probe.Take());
    }

    [Fact]
    public void Names_choose_among_listeners()
    {
        var flow = Begin(g =>
        {
            foreach (var name in new[] { "one", "two" })
                g.Listener(EPFlowEventType.Confrontation, g.Actions(g.End(name == "one" ? 1 : 2)), true, name);
            return g.Track(null, -1);
        }).Play();
        // No listener has the name "three", so the event changes nothing. The name "two" picks the
        // second listener, which leads to port 2.
        flow.OnEvent(new EPFlowEvent<string> { eventType = EPFlowEventType.Confrontation, param = "three" }, true);
        Assert.True(flow.IsRunning);
        flow.OnEvent(new EPFlowEvent<string> { eventType = EPFlowEventType.Confrontation, param = "two" }, true);
        Assert.Equal((false, 2), (flow.IsRunning, flow.endPort));
    }
}
