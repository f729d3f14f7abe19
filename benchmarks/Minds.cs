/*
 * Measures behavior trees in two ways: ticking a thousand of them, and reading one from its packed
 * form. Text writes a tree as JSON, Mind turns that into TreeData, and Tree builds a running tree
 * from it. The peers are state machines that change state as often as tasks run, and a JSON parser
 * that reads the same text. Each measure checks its outcome after the timing.
 */
using System.Text.Json;
using MemoryPack;
using Newtonsoft.Json.Linq;
using Orvex.ZAi;
using Stateless;
using VeltEngine;
using VeltEngine.Behaviors;

namespace Benchmarks;

static class Minds
{
    /// <summary>Many who think, each of 20 tasks in every frame. The peer only enters and leaves as many states.</summary>
    [Measure("ai/tick")]
    public static Result Tick()
    {
        // Together 1000 * 20 * 10 = 200,000 tasks for one run, the number given to Compare.
        const int trees = 1000, tasks = 20, frames = 10;
        EngineHost.Start(new HostOptions { Headless = true });
        var data = Mind(Text(tasks));
        // All trees are built from the same data, but each has its own node and component.
        var all = Enumerable.Range(0, trees).Select(_ => Tree(data)).ToArray();
        var ticker = BehaviorTicker.Create();
        var machines = Enumerable.Range(0, trees).Select(_ => Machine(tasks)).ToArray();
        var result = Result.Compare(() =>
        {
            for (var frame = 0; frame < frames; frame++)
                foreach (var tree in all)
                    ticker.Tick(tree);
        }, () =>
        {
            for (var frame = 0; frame < frames; frame++)
                foreach (var machine in machines)
                    for (var i = 0; i < tasks; i++)
                        machine.Fire(0);
        }, trees * tasks * frames);
        // Ten of the 19 children add 1, so a full pass raises n by 10 and the check needs at least
        // 21 passes. At one pass a frame, a single run of ten frames would not do.
        Assert.True(((SharedVariable<int>)all[0].GetVariable("n")!).Value > frames * tasks);
        return result;
    }

    /// <summary>The peer reads the same as text.</summary>
    [Measure("ai/read")]
    public static Result Read()
    {
        const int tasks = 500, rounds = 100;
        var text = Text(tasks);
        // Packed from the same text that the peer parses, so both read the same tree.
        var file = MemoryPackSerializer.Serialize(Mind(text));
        var (ours, peer) = (new TreeData(), new JObject());
        var result = Result.Compare(() =>
        {
            for (var i = 0; i < rounds; i++)
                ours = MemoryPackSerializer.Deserialize<TreeData>(file)!;
        }, () =>
        {
            for (var i = 0; i < rounds; i++)
                peer = JObject.Parse(text);
        }, rounds);
        // The packed form counts the root among its 500 tasks, while the text lists only the 499
        // children below it.
        Assert.Equal((tasks, tasks - 1), (ours.Tasks.Length, peer["root"]!["children"]!.Count()));
        return result;
    }

    /// <summary>A sequence that counts and compares.</summary>
    static string Text(int tasks)
    {
        // The root counts as one task, so there is one child less. Odd children add and even ones
        // compare: 5 tasks give add, compare, add, compare.
        var children = Enumerable.Range(1, tasks - 1).Select(i => i % 2 == 0
            ? """{ "is": "IntComparison", "value1": "$n", "comparison": 2, "value2": 0 }"""
            : """{ "is": "IntOperator", "Value1": "$n", "Value2": 1, "StoreResult": "$n" }""");
        return $$"""{ "variables": { "n": "int" }, "root": { "is": "Sequence", "children": [{{string.Join(',', children)}}] } }""";
    }

    static TreeData Mind(string text) => JsonSerializer.Deserialize<TreeData>(text, new JsonSerializerOptions { Converters = { new TreeConverter() } })!;

    static BehaviorTree Tree(TreeData data)
    {
        var tree = new Scenode().AddComponent<BehaviorTree>();
        // The data must be in place before Build, and the tree is enabled last. Restarting keeps
        // it busy in every frame after its sequence has ended.
        tree.Source = new(tree) { Data = data };
        tree.Source.Build(true);
        tree.RestartWhenComplete = true;
        tree.EnableTree();
        return tree;
    }

    /// <summary>
    /// The states form a ring, and trigger 0 leads from each to the next, from 19 back to 0. Each
    /// firing runs one exit and one entry.
    /// </summary>
    static StateMachine<int, int> Machine(int states)
    {
        var (machine, steps) = (new StateMachine<int, int>(0), 0);
        for (var i = 0; i < states; i++)
            machine.Configure(i).Permit(0, (i + 1) % states).OnEntry(() => steps++).OnExit(() => steps++);
        return machine;
    }
}
