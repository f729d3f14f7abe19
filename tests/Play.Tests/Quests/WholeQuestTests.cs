extern alias server;

using Orvex;
using Orvex.ZGame.EPFlowGraph;
using server::VexorServer.World;

namespace Play.Tests.Quests;

[Collection(nameof(RunningGame))]
public sealed class WholeQuestTests : IDisposable
{
    readonly LocalWorld world = new();

    public void Dispose()
    {
        EPFlowManager.Instance.StopAllFlows();
        world.Dispose();
    }

    [Fact]
    public void The_quest_is_played_with_keys() => new Adventure(world, SignIn()).Play();

    [Fact]
    public void The_evening_after_it_is_played_with_keys()
    {
        var player = SignIn();
        player.Data.QuestList.FinishQuest[1] = true;
        new Evening(world, player).Play();
    }

    Player SignIn()
    {
        var player = world.SignIn("maya");
        world.StepUntil(() => player.IsInScene && !SceneSwitchController.Instance.IsRunning);
        return player;
    }
}
