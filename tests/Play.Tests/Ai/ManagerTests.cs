/*
 * Tests how ZAIMgr loads, reuses, stops and gives back behaviour trees, and how BehaviorTicker
 * treats one that throws. Most tests place foxes on a stage, load a tree for them, step until the
 * callback or task reports completion, and unload it at the end. The last needs no stage: it cuts
 * a serialized tree short at each length and expects an exception.
 */
using MemoryPack;
using Orvex.ZGame;
using VeltEngine;
using VeltEngine.Behaviors;

namespace Play.Tests.Ai;

/// <summary>
/// Tests of one xUnit collection do not run side by side, so the log and the number of trees change
/// through the running test alone.
/// </summary>
[Collection(nameof(RunningGame))]
public sealed class ManagerTests(RunningGame game)
{
    const int Fox = 2;

    [Fact]
    public void Trees_and_their_objects_are_used_again()
    {
        using var stage = new Stage().Player().Monster(Fox);
        var fox = stage.Others[0];
        fox.SetAttr(EAttrLocalType.EAiIsEnabled, true);
        var trees = 0;
        for (var i = 0; i < 1000; i++)
        {
            var isLoaded = false;
            // The result comes through the callback, so the task is let go and the stage is
            // stepped until the flag is set.
            ZAIMgr.Instance.LoadAITree(fox, "errand", () => isLoaded = true).Forget();
            stage.Until(() => isLoaded);
            // Counted in the eleventh round, when reuse has set in; the 989 rounds after it must
            // not add a tree.
            if (i == 10)
                trees = Trees;
            var tree = ZAIMgr.Instance.GetBehaviorTree(fox.Uuid)!;
            Assert.True(BehaviorTicker.Instance!.IsTreeEnabled(tree));
            // The round before sent an event and unloaded the tree at once, so a reused blackboard
            // would still show it if it were not cleared.
            Assert.False(((Orvex.ZAi.Blackboard)tree.Blackboard!).EventDirty);
            ZAIMgr.Instance.SendEvent(fox.Uuid, i);
            ZAIMgr.Instance.SetAiEnable(fox.Uuid, false);
            Assert.True(ZAIMgr.Instance.UnLoadAITree(fox));
        }
        Assert.Equal(trees, Trees);
    }

    [Theory]
    [InlineData("../ai/errand")]
    [InlineData("/bin/ai/errand")]
    public void What_cannot_be_read_is_told_once(string path)
    {
        using var stage = new Stage().Player().Monster(Fox);
        var fox = stage.Others[0];
        // The log is shared with other tests, so the lines added from here on are what counts.
        var before = game.Log.Count;
        var load = ZAIMgr.Instance.LoadAITree(fox, path, null).AsTask();
        stage.Until(() => load.IsCompleted);
        // A failed load still leaves a tree for the fox, but one without a source.
        Assert.Null(ZAIMgr.Instance.GetBehaviorTree(fox.Uuid)!.Source);
        Assert.Single(game.Log.Skip(before));
        ZAIMgr.Instance.UnLoadAITree(fox);
    }

    [Fact]
    public void Whose_mind_fails_stops_alone()
    {
        using var stage = new Stage().Player().Monster(Fox).Monster(Fox);
        foreach (var fox in stage.Others)
        {
            var isLoaded = false;
            ZAIMgr.Instance.LoadAITree(fox, "errand", () => isLoaded = true).Forget();
            stage.Until(() => isLoaded);
        }
        var (failing, healthy) = (Give(0, typeof(Failing)), Give(1, typeof(Counting)));
        var before = game.Log.Count;
        // Both trees get five frames. The failing one is disabled by its first exception and logs
        // one line instead of five, while the other counts to 5.
        stage.Frames(5);
        Assert.Single(game.Log.Skip(before), line => line.Contains("has failed"));
        Assert.Equal((false, true, 5), (BehaviorTicker.Instance!.IsTreeEnabled(failing), BehaviorTicker.Instance.IsTreeEnabled(healthy), Counting.Count));
        foreach (var fox in stage.Others)
            ZAIMgr.Instance.UnLoadAITree(fox);

        BehaviorTree Give(int number, Type task)
        {
            var tree = ZAIMgr.Instance.GetBehaviorTree(stage.Others[number].Uuid)!;
            // Replaces the loaded source by a single task named by its full type name; the source
            // is built and reset before the tree is enabled.
            tree.Source = new(tree) { Name = task.Name, Data = new() { Tasks = [new(task.FullName!, -1, [])] } };
            tree.Source.Build(true);
            tree.Source.SaveOrReset();
            tree.EnableTree();
            return tree;
        }
    }

    [Fact]
    public void A_file_that_is_cut_off_makes_no_tree()
    {
        var file = MemoryPackSerializer.Serialize(Mind.Read("""{ "variables": { "n": "int" }, "root": { "is": "Sequence", "children": [{ "is": "Wait", "Duration": 2 }, { "is": "IntOperator", "Value1": "$n" }] } }"""));
        // Lengths run from 0 to one byte short of the whole. It does not matter whether reading or
        // building throws, as long as no tree comes out.
        for (var length = 0; length < file.Length; length++)
            Assert.ThrowsAny<Exception>(() => new TreeSource(null) { Data = MemoryPackSerializer.Deserialize<VeltEngine.Behaviors.TreeData>(file.AsSpan(0, length))! }.Build(true));
    }

    sealed class Failing : ActionTask
    {
        public override TreeStatus OnUpdate() => throw new InvalidOperationException("It cannot go on.");
    }

    sealed class Counting : ActionTask
    {
        /// <summary>
        /// Static because the tree creates the task from its type name and the test holds no
        /// instance. It is not reset, so the expected 5 allows for one test that uses it.
        /// </summary>
        public static int Count;

        public override TreeStatus OnUpdate()
        {
            Count++;
            return TreeStatus.Running;
        }
    }

    static int Trees => VeltObject.FindAll<BehaviorTree>(true).Length;
}
