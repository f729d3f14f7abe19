/*
 * Runs trees of recording tasks tick by tick and compares what they log with a written-out
 * expectation. Make turns indented text into an enabled tree and clears the log, the ticker moves
 * the tree on, and reading Log returns the entries since the last reading and empties it, so a
 * reading stands for one step and must come in its place. The log and IsTrue are static and shared
 * between trees, so tests that use them must not run side by side. The last two tests tick nothing
 * and hand TreeSource.Build data that it must refuse.
 */
using VeltEngine;
using VeltEngine.Behaviors;
using static Engine.Tests.Behaviors.Trees;

namespace Engine.Tests.Behaviors;

public sealed class TreeTests
{
    /// <summary>The last word tells in which tick the tree has come to its end; "..." that it goes on.</summary>
    [Theory]
    [InlineData("Sequence\n do Name=a\n do Name=b Left=1\n do Name=c", "a a/ b | b/ c c/ | end")]
    [InlineData("Sequence\n do Name=a\n do Name=-b\n do Name=c", "a a/ -b -b/ | end")]
    [InlineData("Selector\n do Name=-a\n do Name=b\n do Name=c", "-a -a/ b b/ | end")]
    [InlineData("ParallelTask\n do Name=a Left=1\n do Name=b", "a b b/ | a/ | end")]
    [InlineData("ParallelTask\n do Name=a Left=9\n do Name=-b", "a -b -b/ a/ | end")]
    [InlineData("Sequence\n Selector\n  do Name=-a\n  do Name=-b\n do Name=c", "-a -a/ -b -b/ | end")]
    [InlineData("Sequence\n if\n do Name=a", " | end")]
    [InlineData("Selector\n Sequence\n do Name=a", "a a/ | end")]
    public void Tasks_run_in_their_order(string text, string expected)
    {
        var tree = Make(text);
        var hasEnded = false;
        tree.Ended += _ => hasEnded = true;
        var ticks = new List<string>();
        // Five ticks are the limit, so that a tree that goes on forever fails with "..." instead
        // of hanging the test. A task with Left=1 is Running in its first tick and succeeds in the
        // second.
        while (!hasEnded && ticks.Count < 5)
        {
            BehaviorTicker.Create().Tick(tree);
            ticks.Add(Log);
        }
        Assert.Equal(expected, string.Join(" | ", [.. ticks, hasEnded ? "end" : "..."]));
        // Raising Ended is not enough: the ticker must have let go of the tree as well.
        Assert.False(BehaviorTicker.Create().IsTreeEnabled(tree));
    }

    /// <summary>The condition holds from the third tick on, and in the last case until then.</summary>
    [Theory]
    [InlineData("Selector\n Sequence Abort=2\n  if\n  do Name=a\n do Name=b Left=9", "b |  | b/ a a/")]
    [InlineData("Selector\n Sequence\n  if\n  do Name=a\n do Name=b Left=9", "b |  | ")]
    [InlineData("Selector Abort=1\n if\n do Name=b Left=9", "b |  | b/")]
    public void A_changed_condition_breaks_off_what_it_speaks_against(string text, string expected)
    {
        var tree = Make(text);
        var ticks = new List<string>();
        for (var tick = 1; tick <= 3; tick++)
        {
            // False in ticks 1 and 2, true in tick 3. Then Abort=2 on the inner Sequence ends the
            // running b beside it and a gets its turn, Abort=1 on the Selector ends its own b, and
            // without Abort b runs on and nothing is logged.
            IsTrue = tick == 3;
            BehaviorTicker.Create().Tick(tree);
            ticks.Add(Log);
        }
        Assert.Equal(expected, string.Join(" | ", ticks));
    }

    [Fact]
    public void Who_is_switched_off_ends_what_runs_and_begins_anew()
    {
        var tree = Make("Sequence\n do Name=a\n ParallelTask\n  do Name=b Left=9\n  do Name=c Left=9");
        BehaviorTicker.Create().Tick(tree);
        Assert.Equal("a a/ b c", Log);
        tree.DisableTree();
        Assert.Equal("b/ c/", Log);
        BehaviorTicker.Create().Tick(tree);
        Assert.Equal("", Log);
        // Enabling starts again at a, although a had already succeeded before b and c were ended.
        tree.EnableTree();
        BehaviorTicker.Create().Tick(tree);
        Assert.Equal("a a/ b c", Log);

        // Here a task disables its own tree in the middle of a tick and still returns Success; a
        // must not start after it.
        tree = Make("Sequence\n off\n do Name=a");
        BehaviorTicker.Create().Tick(tree);
        Assert.Equal("", Log);
    }

    [Fact]
    public void The_next_owner_finds_nothing_of_the_last()
    {
        var first = Make("Sequence\n count N=$n\n do Name=a Left=9");
        BehaviorTicker.Create().Tick(first);
        Assert.Equal("1:4 a", Log);
        var source = first.Source!;
        // The source is detached and reset before it gets a new owner, and the reset ends the task
        // that still runs.
        first.Source = null;
        source.SaveOrReset();
        Assert.Equal("a/", Log);

        var second = new Scenode().AddComponent<BehaviorTree>();
        second.Source = source;
        second.EnableTree();
        BehaviorTicker.Create().Tick(second);
        // The variable starts at 3 again and the task's own counter at 0; leftovers would give
        // "2:5".
        Assert.Equal("1:4 a", Log);
        Assert.Equal(4, ((SharedVariable<int>)second.GetVariable("n")!).Value);
    }

    [Theory]
    [InlineData("System.Object", -1, null, null)]
    [InlineData("VeltEngine.Scenode", -1, null, null)]
    [InlineData("VeltEngine.Behaviors.Nothing", -1, null, null)]
    [InlineData("VeltEngine.Behaviors.CompositeTask", -1, null, null)]
    [InlineData("VeltEngine.Behaviors.Sequence", 0, null, null)]
    [InlineData("VeltEngine.Behaviors.Sequence", 7, null, null)]
    [InlineData("VeltEngine.Behaviors.Sequence", -1, "next", null)]
    [InlineData("VeltEngine.Behaviors.Sequence", -1, "Abort", "n")]
    public void A_file_can_only_make_tasks(string type, int parent, string? field, string? variable)
    {
        // Parent -1 marks the root. In a list of one task, parent 0 is the task itself and parent
        // 7 lies beyond the end.
        var data = new TreeData { Variables = [new("n", "int", default)], Tasks = [new(type, parent, field == null ? [] : [new(field, variable, default)])] };
        Assert.Throws<InvalidDataException>(() => new TreeSource(null) { Data = data }.Build(true));
    }

    [Fact]
    public void A_tree_without_end_is_refused()
    {
        // The range yields -1 to 9998, so task 0 is the root and each later one hangs below the
        // task before it. Type and parent are valid throughout, which leaves the depth of 10,000
        // as the reason to refuse.
        var data = new TreeData { Tasks = [.. Enumerable.Range(-1, 10_000).Select(parent => new TreeData.TaskData(typeof(Sequence).FullName!, parent, []))] };
        Assert.Throws<InvalidDataException>(() => new TreeSource(null) { Data = data }.Build(true));
    }
}
