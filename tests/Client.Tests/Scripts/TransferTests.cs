using Orvex;
using Orvex.ZGame;

namespace Client.Tests;

[Collection(nameof(RunningGame))]
public sealed class TransferTests : IDisposable
{
    readonly ScriptedSystems game = new();

    static bool IsAskedFor => SceneSwitchController.Instance.IsCrossSceneSwitching;

    /// <summary>Without a server no transfer comes far.</summary>
    public void Dispose()
    {
        SceneSwitchController.Instance.NotifyConnectSceneFinished(false);
        while (SceneSwitchController.Instance.IsRunning)
            game.Wait(0.05f);
        game.Dispose();
    }

    [Fact]
    public void A_transfer_without_a_buff_is_asked_for_at_once()
    {
        game.Run("facade.ClientReqSwitchSceneByTransfer(5, 7)");
        Assert.True(IsAskedFor);
    }

    [Fact]
    public void A_transfer_waits_for_its_buff_and_the_next_one_replaces_it()
    {
        game.Answers[nameof(IClientBuffs.AddClientBuff)] = new ClientBuff(77, 0.05f);
        Assert.Equal("AddClientBuff(player, 9, -1, 0)|OPEN_WAITING", game.Run("facade.ClientReqSwitchSceneByTransfer(5, 7, 9)"));
        // The waiting screen of the first is closed before that of the second opens.
        Assert.Equal("DeleteClientBuff(player, 77)|CLOSE_WAITING|AddClientBuff(player, 9, -1, 0)|OPEN_WAITING",
            game.Run("facade.ClientReqSwitchSceneByTransfer(6, 8, 9, 4)"));
        Assert.False(IsAskedFor);
        game.Wait(0.15f);
        Assert.True(IsAskedFor);
        Assert.Equal("", game.Run("facade.InterruptReqSwitchScene()"));
    }

    [Fact]
    public void An_interrupted_transfer_takes_its_buff_along()
    {
        game.Answers[nameof(IClientBuffs.AddClientBuff)] = new ClientBuff(77, 0.01f);
        game.Run("facade.ClientReqSwitchSceneByTransfer(5, 7, 9)");
        Assert.Equal("DeleteClientBuff(player, 77)|CLOSE_WAITING", game.Run("facade.InterruptReqSwitchScene()"));
        Assert.Equal("", game.Wait(0.05f));
        Assert.False(IsAskedFor);
    }

    [Theory]
    [InlineData(false, 0f)]
    [InlineData(true, 0f)]
    public void A_buff_that_cannot_be_waited_for_ends_the_request(bool added, float life)
    {
        game.Answers[nameof(IClientBuffs.AddClientBuff)] = added ? new ClientBuff(77, life) : null;
        Assert.Equal("AddClientBuff(player, 9, -1, 0)", game.Run("facade.ClientReqSwitchSceneByTransfer(5, 7, 9)"));
    }
}
