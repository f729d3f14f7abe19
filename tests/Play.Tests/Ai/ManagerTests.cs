using Orvex.ZGame;
using VeltEngine;
using VeltEngine.Behaviors;
using Zproto;

namespace Play.Tests.Ai;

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
            ZAIMgr.Instance.LoadAITree(fox, "errand", () => isLoaded = true).Forget();
            stage.Until(() => isLoaded);
            if (i == 10)
                trees = Trees;
            var tree = ZAIMgr.Instance.GetBehaviorTree(fox.Uuid)!;
            Assert.True(BehaviorTicker.Instance!.IsTreeEnabled(tree));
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
        var before = game.Log.Count;
        var load = ZAIMgr.Instance.LoadAITree(fox, path, null).AsTask();
        stage.Until(() => load.IsCompleted);
        Assert.Null(ZAIMgr.Instance.GetBehaviorTree(fox.Uuid)!.Source);
        Assert.Single(game.Log.Skip(before));
        ZAIMgr.Instance.UnLoadAITree(fox);
    }

    static int Trees => VeltObject.FindAll<BehaviorTree>(true).Length;
}
