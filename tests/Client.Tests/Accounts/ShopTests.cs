/*
 * Buys from the shop window and answers the payment page over HTTP, against a server that runs
 * inside the test. Buy clicks the first offer and returns the address the game opened, and Answer
 * posts a choice to that address as a browser would. The test then compares the message in the
 * window with the draughts in the player's bag. The constructor points static addresses at the
 * local world, so Dispose has to put the publisher's address back.
 */
extern alias server;

using COM.Corvane.SDK;
using Engine.Tests;
using Orvex.Core;
using Orvex.ZUi;
using VeltEngine;
using static Client.Tests.Views;

namespace Client.Tests.Accounts;

/// <summary>What the player reads and buys, by way of pages in his browser.</summary>
[Collection(nameof(RunningGame))]
public sealed class ShopTests : IDisposable
{
    const int Draught = 1013;

    readonly LocalWorld world = new();
    readonly string server;
    readonly HttpClient browser = new();

    public ShopTests()
    {
        server = PublisherServer.Address;
        PublisherServer.Address = world.Server.Web.Address;
        GameContext.ServerAddr = $"127.0.0.1:{world.Server.GatewayPort}";
    }

    public void Dispose()
    {
        PublisherServer.Address = server;
        browser.Dispose();
        world.Dispose();
    }

    [Fact]
    public void A_draught_is_cancelled_bought_once_and_bought_while_the_player_leaves()
    {
        var player = world.SignIn("buyer");
        world.StepUntil(() => player.IsInScene && !Orvex.SceneSwitchController.Instance.IsRunning);
        long Draughts() => player.Data.ItemPackage.Packages[1].Items[Draught].Count;
        var before = Draughts();
        Orvex.CallLuaBridge.OpenUI("shop");
        // The window can exist before its goods do, and Buy needs a shown first item to click.
        world.StepUntil(() => Exists("shop/box/goods/content") && Find<ZLoopListView>("shop/box/goods").ItemTotalCount == 3);

        Assert.Contains("Nothing was bought", Answer(Buy(), "cancel"));
        world.StepUntil(() => Text("shop/box/state") == "Nothing was bought.");
        Assert.Equal(before, Draughts());

        // One order is paid twice, yet the count may rise by one only.
        var order = Buy();
        Answer(order, "pay");
        Answer(order, "pay");
        world.StepUntil(() => Text("shop/box/state") == "Thank you! It lies in your bag.");
        Assert.Equal(before + 1, Draughts());

        // The page opens while the player is signed in and is paid after he has left; the draught
        // must still reach his data.
        order = Buy();
        world.SignOut();
        Answer(order, "pay");
        Assert.Equal(before + 2, Draughts());
    }

    /// <returns>The address of the page that opened.</returns>
    string Buy()
    {
        // Emptied first, so that a count of one means the page of this click.
        EngineHost.OpenedUrls.Clear();
        UiDriver.Click(Find<ZLoopListView>("shop/box/goods").GetShownItemByItemIndex(0)!.Transform.Find("buy")!.GetComponent<ZButton>()!);
        world.StepUntil(() => EngineHost.OpenedUrls.Count == 1);
        return EngineHost.OpenedUrls[0];
    }

    string Answer(string page, string answer)
    {
        var order = System.Web.HttpUtility.ParseQueryString(new Uri(page).Query)["order"];
        var answered = browser.PostAsync(page.Split('?')[0], new FormUrlEncodedContent([new("order", order), new("answer", answer)]));
        // The world keeps stepping while the post is under way; Result is read only once it is
        // complete, so it doesn't hold up the frames.
        world.StepUntil(() => answered.IsCompleted);
        return answered.Result.Content.ReadAsStringAsync().Result;
    }
}
