/*
 * Checks the calls through which scripts reach the publisher: purchases, level events, links and
 * web pages. Each test calls a facade directly and then looks at its callback, at the game's open
 * views or at the page itself.
 */
using COM.Corvane.SDK;
using Engine.Tests;
using Orvex.SDK;
using Orvex.SDK.Wrap;
using VeltEngine;

namespace Client.Tests.Accounts;

/// <summary>What scripts ask the publisher for.</summary>
public sealed class FacadeTests(RunningGame game) : ViewStage(game)
{
    [Fact]
    public void The_end_of_each_open_purchase_is_told()
    {
        var heard = new List<int>();
        ZPayment.Pay("draught", "1", "1", "not an order", (code, _) => heard.Add(code));
        CorvaneVeltCallbackHolder.ProcessSDKCallback("""{ "type": 6, "json": "{}" }""");
        // Order and number both count: the callback hears -888, then 0, and nothing more.
        Assert.Equal([-888, 0], heard);
    }

    /// <summary>
    /// 0 and 10 are multiples of five and get a name; 12 is not and gives null, so nothing is
    /// reported.
    /// </summary>
    [Theory]
    [InlineData(0, "level_0")]
    [InlineData(10, "level_10")]
    [InlineData(12, null)]
    public void Every_fifth_level_counts(int level, string? expected) => Assert.Equal(expected, ReportEvent.LevelUp.ToEventName(level));

    [Theory]
    [InlineData("news", true)]
    [InlineData("shop", false)]
    public void A_link_opens_only_what_shows_something(string screen, bool opens)
    {
        ZDeepLinkUtil.DealDeepLink($"vexor://open?gamedata=JUMPOPEx&screen={screen}");
        Assert.Equal(opens, Eval<bool>($"return Z.UIMgr.open.{screen} ~= nil"));
        Assert.False(ZDeepLinkUtil.NeedDealTokenLink);
        // Closes the view for the next case.
        Run("Z.UIMgr:Close('news')");
    }

    [Fact]
    public void A_page_in_the_game_has_a_title_and_goes_with_escape()
    {
        IBrowser? browser = null;
        // The address starts with a space, and the page must open all the same.
        ZWebView.CreateBrowser(" https://example.com ", "Rules", Stage.Scenode, opened => browser = opened, null, null);
        Until(() => browser != null);
        Assert.Equal("Rules", ZWebView.Browser!.Transform.Find("box/title")!.GetComponent<VeltEngine.Sdft.SdfText>()!.text);
        UiDriver.Key(KeyCode.Escape);
        Assert.False(ZWebView.Browser);
        // Closing once more after Escape must do no harm.
        ZWebView.CloseBrowser();
    }
}
