/*
 * Plays a buyer against a real local server in the same process: the plugin asks for goods, a
 * browser client presses the buttons of the pay page, and the tests compare events, opened
 * addresses and the player's bag. The constructor points the static PublisherServer.Address at
 * this test's server. Engine and server are stepped by Until, so whatever needs an answer has to
 * be awaited through it. An order is opened in the server's shop first, and its number then ties
 * the plugin's payment to the page.
 */
extern alias server;

using COM.Corvane.SDK;
using Halvor.Plugins;
using Halvor.Plugins.Notices;
using Halvor.Plugins.Payment;
using Orvex;
using server::VexorServer;
using VeltEngine;

namespace Publisher.Tests;

/// <summary>Goods and news of the local server, asked for as the game does.</summary>
public sealed class StoreTests : IDisposable
{
    readonly LocalServer server = new(new() { Alert = "Tonight at ten." });
    readonly CorvanePlugin plugin = new();
    readonly HttpClient browser = new();
    readonly List<string> heard = [];

    public StoreTests()
    {
        EngineHost.Start(new HostOptions { Headless = true });
        PublisherServer.Address = server.Web.Address;
        CorvaneVeltCallbackHolder.HoldSDKCallback(plugin);
        plugin.OnPaymentComplete += (_, e) => heard.Add($"{e.Code} {e.Message}");
    }

    public void Dispose()
    {
        browser.Dispose();
        server.Dispose();
        EngineHost.Stop();
    }

    /// <summary>
    /// Blocking on a task instead would keep this thread from stepping the engine and the server,
    /// and the answer might not come.
    /// </summary>
    void Until(Func<bool> condition) => Wait.Until(condition, () =>
    {
        EngineHost.Step(0.02f);
        server.Step();
    });

    string Press(string order, string answer)
    {
        var page = browser.PostAsync(server.Web.Address + "/pay", new FormUrlEncodedContent([new("order", order), new("answer", answer)]));
        Until(() => page.IsCompleted);
        // PostAsync completes only once the body is read, so neither Result waits here.
        return page.Result.Content.ReadAsStringAsync().Result;
    }

    /// <summary>
    /// The order number must also stand in this JSON, as the cpOrderId.
    /// </summary>
    static string Draught(string order) => $$"""{ "productId": "draught", "cpOrderId": "{{order}}" }""";

    [Fact]
    public void A_draught_comes_once_and_only_when_it_is_paid()
    {
        var player = server.PlayerOf("buyer");
        // Counted afresh at each call, since the player may own some draughts before the test
        // begins.
        long Draughts() => player.Data.ItemPackage.Packages[1].Items[1013].Count;
        var before = Draughts();

        var order = server.Shop.Open(player, "draught")!.Number;
        plugin.Pay("draught", order, "1", Draught(order));
        Until(() => EngineHost.OpenedUrls.Count == 1);
        Assert.Equal($"{server.Web.Address}/pay?order={order}", EngineHost.OpenedUrls[0]);
        Assert.Contains("Nothing was bought", Press(order, "cancel"));
        Until(() => heard.Count == 1);
        // A cancelled order stays closed: paying it afterwards buys nothing and raises no second
        // event.
        Assert.Contains("Nothing was bought", Press(order, "pay"));
        Assert.Equal(("1 cancelled", before), (heard[0], Draughts()));

        order = server.Shop.Open(player, "draught")!.Number;
        plugin.Pay("draught", order, "1", Draught(order));
        Assert.Contains("in your bag", Press(order, "pay"));
        // Pressing pay twice gives the same page, yet the count below rises by one only.
        Assert.Contains("in your bag", Press(order, "pay"));
        Until(() => heard.Count == 2);
        Assert.Equal(("0 Succ", before + 1), (heard[1], Draughts()));
    }

    [Fact]
    public void Unknown_goods_and_a_silent_store_are_told()
    {
        Assert.Null(server.Shop.Open(server.PlayerOf("buyer"), "moon"));
        plugin.Pay("moon", "none", "1", Draught("none"));
        Until(() => heard.Count == 1);
        // No server is expected to answer here. The change is static, but the constructor sets the
        // address again for the next test.
        PublisherServer.Address = "http://127.0.0.1:1";
        plugin.Pay("moon", "none", "1", Draught("none"));
        Until(() => heard.Count == 2);
        // Goods the shop does not know and a store out of reach end with the same code, and no pay
        // page is opened for either.
        Assert.All(heard, line => Assert.StartsWith("-1000 ", line));
        Assert.Empty(EngineHost.OpenedUrls);
    }

    /// <summary>Everybody waits while a form is read.</summary>
    [Fact]
    public void Nobody_pays_with_a_long_form()
    {
        // 900,000 bytes are refused for their length, with status 413.
        var answer = browser.PostAsync(server.Web.Address + "/pay", new ByteArrayContent(new byte[900_000]));
        Until(() => answer.IsCompleted);
        Assert.Equal(System.Net.HttpStatusCode.RequestEntityTooLarge, answer.Result.StatusCode);
    }

    [Fact]
    public void Prices_and_news_arrive()
    {
        QueryProductsArgs? products = null;
        plugin.OnQueryProductsCompleted += (_, e) => products = e;
        plugin.QueryProducts(["draught", "stew", "moon"]);
        Until(() => products != null);
        // Three products were asked for, but the unknown moon is left out rather than failing the
        // query.
        Assert.Equal(["€0.99", "€1.49"], products!.products!.Select(product => product.DisplayPrice));

        var news = new DesktopNotices();
        var results = new Dictionary<string, NoticeLoadedEventArgs>();
        // Add throws if the same request is answered twice.
        news.OnNoticeLoaded += (_, e) => results.Add(e.RequestID!, e);
        // The two answers may come in either order, so they are told apart by the request id that
        // LoadNotice returns.
        var (alert, all) = (news.LoadNotice(NoticeType.Alert), news.LoadNotice());
        Until(() => results.Count == 2);
        Assert.Equal("Tonight at ten.", Assert.Single(results[alert].Notices!).Content);
        Assert.True(results[all].Notices!.Length > 1);
    }
}
