using Orvex;
using Orvex.ZGame;

namespace Client.Tests;

[Collection(nameof(RunningGame))]
public sealed class TransferTests : IDisposable
{
    const int Ending = 1, Endless = 2;

    readonly ScriptedSystems game = new();

    bool HasBuff => ZEntityHelper.HasClientBuff(game.Player, Ending);

    static bool IsAskedFor => SceneSwitchController.Instance.IsCrossSceneSwitching;

    /// <summary>Without a server no transfer comes far.</summary>
    public void Dispose()
    {
        // Reports the connection as failed, which lets the switch wind down over the following
        // frames.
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
        Assert.Equal("OPEN_WAITING", game.Run($"facade.ClientReqSwitchSceneByTransfer(5, 7, {Ending})"));
        // The waiting screen of the first is closed before that of the second opens.
        Assert.Equal("CLOSE_WAITING|OPEN_WAITING", game.Run($"facade.ClientReqSwitchSceneByTransfer(6, 8, {Ending}, 4)"));
        Assert.False(IsAskedFor);
        // Nothing removes the buff here; it runs out as frames pass.
        Wait.Until(() => IsAskedFor, () => game.Wait(0.01f));
        // The request has been sent by now, so no waiting screen is left to close.
        Assert.Equal("", game.Run("facade.InterruptReqSwitchScene()"));
    }

    [Fact]
    public void An_interrupted_transfer_takes_its_buff_along()
    {
        game.Run($"facade.ClientReqSwitchSceneByTransfer(5, 7, {Ending})");
        // Tuple parts are evaluated from left to right, so the buff is read before and after the
        // interruption.
        Assert.Equal((true, "CLOSE_WAITING", false), (HasBuff, game.Run("facade.InterruptReqSwitchScene()"), HasBuff));
        Assert.Equal("", game.Wait(0.3f));
        Assert.False(IsAskedFor);
    }

    [Theory]
    [InlineData(99)]
    [InlineData(Endless)]
    public void A_buff_that_cannot_be_waited_for_ends_the_request(int buffId)
    {
        // Neither an unknown buff nor an endless one would ever run out, so not even a waiting
        // screen opens.
        Assert.Equal("", game.Run($"facade.ClientReqSwitchSceneByTransfer(5, 7, {buffId})"));
        Assert.False(IsAskedFor);
    }
}
