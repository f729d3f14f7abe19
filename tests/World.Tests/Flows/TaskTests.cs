/*
 * Covers flows of quests: tasks that lead to several nodes at once, flows inside flows, evaluators
 * that ask other nodes, steps that check their own goals, and the bookkeeping of path effects and
 * undone commands. Most tests build a Graph, play it with fixed ticks and compare the Probe log,
 * the end port and IsRunning. The constructor loads two small flows that end at port 2, and the
 * task nodes refer to them by path.
 */
using Data.Tests;
using DAraz.Pool;
using Orvex.ZGame;
using Weftwright.Logic;

namespace World.Tests.Flows;

public sealed class TaskTests : IDisposable
{
    readonly Scene scene = new();
    readonly RecordedScripts scripts = new();
    readonly FlowText files = new();

    public TaskTests()
    {
        // The cache and the log of Probe outlive a single test, so both are emptied before the new
        // templates are loaded.
        EPFlowCacheMgr.Instance.Reset();
        Probe.Take();
        foreach (var kind in new[] { "TaskStepEPFlow", "QJXEPFlow" })
        {
            files[$"bin/flow/{kind}"] = FlowText.Build($$"""{ "is": "{{kind}}", "nodes": { "start": { "is": "Start", "endTrans": "end" }, "end": { "is": "End", "endPortIndex": 2 } } }""");
            EPFlowCacheMgr.Instance.GetTemplateFlowAsync($"bin/flow/{kind}", 1).GetAwaiter().GetResult();
        }
    }

    public void Dispose()
    {
        scripts.Dispose();
        scene.Dispose();
    }

    /// <summary>
    /// Entries of endportArray and multiTrans belong together by index. The flow inside ends at
    /// port 2, so with port 2 the second transition is taken and next begins; with port 3 nothing
    /// matches.
    /// </summary>
    static EPFlowNodeTask Task(int port, params IEPFlowNode[] next) => new()
    {
        subFlowRes = new EPFlowNodeTaskSubFlowRes { subFlowPath = "bin/flow/TaskStepEPFlow", endportArray = [1, port], multiTrans = [new(), new() { nextNodes = [.. next] }] },
        taskRes = new(),
    };

    [Fact]
    public void What_follows_a_task_runs_side_by_side()
    {
        var graph = new Graph();
        graph.Listener(EPFlowEventType.FlowStop, graph.Actions(null, Probe.Done("stopped")), false);
        // The nodes last 1, 2 and 3 seconds, while their probes would go on forever, so a probe is
        // left only because its node ends.
        var next = new[] { "a", "b", "c" }.Select((name, i) => (IEPFlowNode)graph.Track(null, i + 1, Probe.Make(name, infinity: true))).ToArray();
        graph.Start.res!.endTrans = Graph.To(graph.Add(Task(2, next)));
        var flow = graph.Play<TaskEPFlow>();
        // Each node is entered and ticked with 0 before the next one begins.
        Assert.Equal("+a a0 +b b0 +c c0", Probe.Take());
        Assert.Equal(3, flow.GetRunningNodes().Count);
        // With several nodes running there is no single one to name, so this gives null while
        // GetRunningNodes lists them.
        Assert.Null(flow.GetRunningNode());

        flow.Update(1);
        Assert.Equal("a1 -a b1 c1", Probe.Take());
        flow.Update(1);
        Assert.Equal("b1 -b c1", Probe.Take());
        flow.Stop();
        // The listener for the stop runs to its end first, and only then is c, the last node still
        // running, left.
        Assert.Equal("+stopped -stopped -c", Probe.Take());
        Assert.Empty(flow.GetRunningNodes());
        flow.Release();
    }

    [Fact]
    public void A_task_whose_end_leads_nowhere_ends_the_flow()
    {
        var graph = new Graph();
        graph.Listener(EPFlowEventType.FlowStop, graph.Actions(null, Probe.Done("stopped")), false);
        // The inner flow ends at port 2, but only 1 and 3 are listed, so the task has no way on.
        graph.Start.res!.endTrans = Graph.To(graph.Add(Task(3)));
        var flow = graph.Play<TaskEPFlow>();
        Assert.False(flow.IsRunning);
        Assert.Equal("+stopped -stopped", Probe.Take());
        flow.Release();
    }

    [Fact]
    public void Where_nothing_follows_the_flow_ends_once()
    {
        var graph = new Graph();
        // The listener breaks the running node and then comes to an empty switch itself, so a
        // second dead end is reached while the flow is already stopping. The log must still show
        // "stopped" just once.
        graph.Listener(EPFlowEventType.FlowStop, graph.Actions(graph.Add(new EPFlowNodeSwitch()), Probe.Done("stopped")), true);
        graph.Start.res!.endTrans = Graph.To(graph.Add(new EPFlowNodeSwitch()));
        var flow = graph.Play<TaskEPFlow>();
        Assert.Equal(("+stopped -stopped", false), (Probe.Take(), flow.IsRunning));
        flow.Release();
    }

    [Fact]
    public void A_flow_paused_in_its_tick_goes_on_with_the_next_node()
    {
        var graph = new Graph();
        TaskEPFlow? flow = null;
        // flow is still null during Play, so the tick of 0 at the start does not pause anything;
        // only later ticks of a do.
        var next = new IEPFlowNode[] { graph.Track(null, -1, Probe.Make("a", tick: p => flow?.Pause(true), infinity: true)), graph.Track(null, -1, Probe.Make("b", infinity: true)) };
        graph.Start.res!.endTrans = Graph.To(graph.Add(Task(2, next)));
        flow = graph.Play<TaskEPFlow>();
        Probe.Take();
        flow.Update(1);
        // The pause set in the tick of a keeps b from being ticked in the same update.
        Assert.Equal("a1", Probe.Take());
        flow.Update(1);
        Assert.Equal("", Probe.Take());
        flow.Pause(false);
        flow.Update(2);
        // The interrupted round is taken up at b with the new 2 seconds, and a has to wait for the
        // update after it.
        Assert.Equal("b2", Probe.Take());
        flow.Update(1);
        Assert.Equal("a1", Probe.Take());
        flow.Release();
    }

    [Theory]
    [InlineData(false, 1, "")]
    [InlineData(true, 0, "无法找到后续的出口，跳过逻辑出现问题")]
    public void A_flow_inside_a_quest_is_played_unless_its_steps_are_passed_through(bool isSkipping, int end, string error)
    {
        var graph = new Graph();
        graph.Start.res!.endTrans = Graph.To(graph.Add(new EPFlowNodeSubFlowTask
        {
            subFlowRes = new() { subFlowPath = "bin/flow/QJXEPFlow", endportArray = [2], trans = [Graph.To(graph.End(1))] },
        }));
        var flow = graph.Make<TaskStepEPFlow>();
        // Has to be set before Play, which already runs the flow through to its end.
        flow.isSkiping = isSkipping;
        // Joining the logged errors lets an empty string stand for none. Played normally, the
        // inner port 2 leads to End(1); passed through, one error is logged and the end port stays
        // 0.
        Assert.Equal(error, string.Join("", LoggedErrors.During(() => flow.Play(true))));
        Assert.Equal((false, end), (flow.IsRunning, flow.endPort));
        flow.Release();
    }

    /// <summary>The innermost fails; those around it go on.</summary>
    [Theory]
    [InlineData("""{ "is": "SubFlow", "subFlowPath": "Resources/bin/flow/round", "endportArray": [0], "trans": ["end"] }""", "bin/flow/round leads into itself.")]
    [InlineData("""{ "is": "TaskStep", "stepId": 1 }""", "EPFlowNodeTaskStep has no place in a flow that is played.")]
    public void A_flow_that_would_never_end_is_refused(string node, string error)
    {
        // The node under test is put between start and end. The first case names its own flow with
        // "Resources/" in front, which has to be recognised as the same path.
        files["bin/flow/round"] = FlowText.Build($$"""{ "is": "QJXEPFlow", "nodes": { "start": { "is": "Start", "endTrans": "inner" }, "inner": {{node}}, "end": { "is": "End", "endPortIndex": 3 } } }""");
        EPFlowCacheMgr.Instance.GetTemplateFlowAsync("bin/flow/round", 1).GetAwaiter().GetResult();
        var flow = EPFlowCacheMgr.Instance.CreateFlow<EPFlow>("bin/flow/round")!;
        // Single also checks that the error is logged once, not again by each flow around it.
        Assert.EndsWith(error, Assert.Single(LoggedErrors.During(() => flow.Play(true))));
        Assert.False(flow.IsRunning);
        flow.Release();
    }

    static EPFlowEvaluatorWithParam Ask<T>(EPFlowCombine combine = EPFlowCombine.And, bool isInverted = false) where T : EPFlowEvaluatorWithParam, new() =>
        new T { evaluatorRes = new() { combine = combine, inverte = isInverted } };

    [Fact]
    public void Nodes_that_ask_each_other_come_to_an_answer()
    {
        var graph = new Graph();
        var (first, second) = (graph.Add(new EPFlowNodeTaskEvaluator()), graph.Add(new EPFlowNodeTaskEvaluator()));
        var task = graph.Add(new EPFlowNodeTaskRef { taskRefRes = new() { refTaskFlowPath = "a" } });
        graph.Start.res!.endTrans = Graph.To(first);
        (EPFlowTransition yes, EPFlowTransition no) = (Graph.To(graph.End(1)), Graph.To(graph.End(2)));

        // Gives the first node new evaluators and nodes to ask, then plays the graph anew. Port 1
        // means yes and port 2 means no.
        void Check(int port, EPFlowEvaluatorWithParam[] evaluators, params IEPFlowNode?[] asked)
        {
            first.evaluatorRes = new() { evaluators = [.. evaluators], trueTransition = yes, falseTransition = no, refTrans = [.. asked.Select(Graph.To)] };
            var flow = graph.Play();
            Assert.Equal(port, flow.endPort);
            flow.Release();
        }

        // Without evaluators the answer is no.
        Check(2, []);
        Check(2, [Ask<EPFlowEvaluatorTaskAnd>()], graph.Start, task, null);
        Check(1, [Ask<EPFlowEvaluatorTaskOr>()], graph.Start, task, null);
        // Start alone answers no, which the inversion turns into yes. That is also why the And
        // over three nodes above fails while the Or succeeds.
        Check(1, [Ask<EPFlowEvaluatorTaskAnd>(isInverted: true)], graph.Start);
        // No and yes, or yes: the first no ends it.
        Check(2, [Ask<EPFlowEvaluatorTaskOr>(), Ask<EPFlowEvaluatorTaskOr>(), Ask<EPFlowEvaluatorTaskOr>(EPFlowCombine.Or, true)], graph.Start);
        // The last evaluator asks the same node as the first but is inverted and joined by And, so
        // the whole comes out as no whichever way the referred task answers.
        Check(2, [Ask<EPFlowEvaluatorTaskOr>(), Ask<EPFlowEvaluatorTaskOr>(EPFlowCombine.Or), Ask<EPFlowEvaluatorTaskOr>(isInverted: true)], task);
        // The second asks the first, which is still making up its mind and says no.
        second.evaluatorRes = new() { evaluators = [Ask<EPFlowEvaluatorTaskOr>(isInverted: true)], refTrans = [Graph.To(first)] };
        // That no is inverted by the second node, so the first receives a yes and takes port 1.
        Check(1, [Ask<EPFlowEvaluatorTaskOr>()], second);
    }

    sealed class Goal : EPFlowEvaluatorTarget
    {
        /// <summary>
        /// Names of the goals that count as met. It is static because the flow plays evaluators
        /// filled from these, which a test has no hold of.
        /// </summary>
        public static readonly HashSet<string> Met = [];
        string name = "";

        public static Goal Of(string name, EPFlowCombine combine = EPFlowCombine.And) => new() { name = name, evaluatorRes = new() { combine = combine } };

        public override void SetResObject(EPFlowEvaluator source)
        {
            base.SetResObject(source);
            // The name is not in evaluatorRes and would be lost in the evaluator that is filled
            // from the template.
            name = ((Goal)source).name;
        }

        public override bool Execute()
        {
            // Fails if the step node has not handed its stepId to the goal before asking it.
            Assert.Equal(12003, StepId);
            return Met.Contains(name);
        }
    }

    [Theory]
    [InlineData(ETaskCompletionType.ETCT_Single, "b", 1)]
    [InlineData(ETaskCompletionType.ETCT_Parallel, "b", 0)]
    [InlineData(ETaskCompletionType.ETCT_Parallel, "a b", 1)]
    [InlineData(ETaskCompletionType.ETCT_Count, "b", 0)]
    [InlineData(ETaskCompletionType.ETCT_Single, "f", 0)]
    [InlineData(ETaskCompletionType.ETCT_Single, "g", 2)]
    public void A_step_that_runs_by_itself_sees_whether_it_is_done(ETaskCompletionType type, string met, int end)
    {
        // Goals are met only after Play, so the step always begins with none.
        Goal.Met.Clear();
        var graph = new Graph();
        // The two ports are indexes into trans: completion takes index 0 to End(1), failure index
        // 1 to End(2). Failure reads as e and f, or g, so f alone changes nothing while g alone is
        // enough. For completion, Single is content with b, whereas Parallel wants a and b.
        graph.Start.res!.endTrans = Graph.To(graph.Add(new EPFlowNodeTaskStepDemo
        {
            stepRes = new()
            {
                stepId = 12003, taskCompletionType = type, stepCompletePort = 0, stepFailPort = 1, trans = [Graph.To(graph.End(1)), Graph.To(graph.End(2))],
                targetCompleteEvaluators = [Goal.Of("a"), Goal.Of("b")], stepFailEvaluators = [Goal.Of("e"), Goal.Of("f"), Goal.Of("g", EPFlowCombine.Or)],
                stepCompleteActions = [Probe.Done("won")],
            },
        }));
        var flow = graph.Play<TaskStepEPFlow>();
        Goal.Met.UnionWith(met.Split(' '));
        flow.Update(1);
        // The first update never ends the flow, even with the goals met; the result shows in the
        // second.
        Assert.True(flow.IsRunning);
        flow.Update(1);
        // An end of 0 stands for a step that is still running. The completion actions run only on
        // success, so a failed step leaves the log empty.
        Assert.Equal((end == 0, end, end == 1 ? "+won -won" : ""), (flow.IsRunning, flow.endPort, Probe.Take()));
        flow.Release();
    }

    [Fact]
    public void A_path_that_two_quests_show_stays_until_both_are_done()
    {
        QuestMgr.Instance.SetPathEffect(1, "way");
        QuestMgr.Instance.SetPathEffect(2, "way");
        // The result tells whether the effect is really gone: false while quest 2 still holds it,
        // true for the last holder.
        Assert.False(QuestMgr.Instance.RemovePathEffect(1, "way"));
        Assert.True(QuestMgr.Instance.RemovePathEffect(2, "way"));
    }

    sealed record Command(string Name) : IFlowActionReversibleQuestCommand
    {
        /// <summary>
        /// Collecting commands must not run them, so any execution fails the test.
        /// </summary>
        public void Execute() => Assert.Fail();

        /// <summary>
        /// Works in one direction only: a is undone by -a, but -a is not undone by a.
        /// </summary>
        public bool IsOpposite(IFlowActionCommand? other) => other is Command command && command.Name == "-" + Name;
    }

    [Fact]
    public void What_later_steps_undo_is_not_done_again()
    {
        var context = ZObjectPool<EPFlowRevertContext>.Shared.Rent();
        // Here -a removes an a and -b removes b, which leaves one a. -c finds nothing to undo and
        // stays, and the c after it does not cancel it.
        foreach (var name in "a b a -a -b -c c".Split(' '))
            context.AddRevertActionCmd(new Command(name));
        // A null command is ignored and adds no entry.
        context.AddRevertActionCmd(null);
        Assert.Equal("a -c c", string.Join(' ', context.RevertCmds!.Select(command => ((Command)command).Name)));
        context.Recycle();
    }
}
