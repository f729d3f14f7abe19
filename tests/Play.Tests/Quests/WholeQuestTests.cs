using Orvex;
using Orvex.ZGame.EPFlowGraph;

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
    public void The_quest_is_played_with_keys()
    {
        var player = world.SignIn("maya");
        world.StepUntil(() => player.IsInScene && !SceneSwitchController.Instance.IsRunning);
        new Adventure(world, player).Play();
    }
}
