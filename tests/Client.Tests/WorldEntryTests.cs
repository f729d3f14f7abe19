extern alias server;

using Quilmet.ZRpc;
using Tiderun;
using Zservice.WorldNtfEvents;

namespace Client.Tests;

[Collection(nameof(RunningGame))]
public sealed class WorldEntryTests(RunningGame game)
{
    [Fact]
    public void Signing_in_leads_into_the_world()
    {
        Assert.Equal(VeltEngine.VeltTaskStatus.Succeeded, game.Start);
        using var world = new LocalWorld();
        string? name = null;
        using var subscription = GlobalBroker.GetSubscriber<SyncContainerDataMessageEvent>().Subscribe(e => name = e.VData!.CharBase!.Name);
        var player = world.SignIn("ada");
        world.StepUntil(() => name != null);
        Assert.Equal("ada", name);
        Assert.Equal(player.ConnectGuid, ZRpcCtrl.Instance.ConnectGuid);
    }
}
