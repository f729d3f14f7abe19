/*
 * Checks how the game loads the publisher's notices, waits for its alert at the start and picks
 * texts by language. Publisher hands out request numbers but answers only when a test calls Tell,
 * so the tests decide when a result comes and in which order.
 */
using Halvor.Plugins;
using Halvor.Plugins.Notices;
using Orvex;
using Orvex.Core;
using Orvex.SDK;
using Orvex.Utility;

namespace Client.Tests.Accounts;

/// <summary>
/// The notices, plugins and preferences are static, so these tests must not run beside others that
/// use the game.
/// </summary>
[Collection(nameof(RunningGame))]
public sealed class NoticeTests : IDisposable
{
    readonly Publisher publisher = new();

    public NoticeTests() => Plugins.Add(publisher);

    public void Dispose()
    {
        Plugins._allPlugins.Remove(ZNotice.CAPABILITY);
        // Confirmed is the state in which a start doesn't wait; a test may have left it false.
        ZNotice.IsConfirmAlert = true;
    }

    sealed class Publisher : IPlugin, INotice
    {
        int requests;

        public event EventHandler<NoticeLoadedEventArgs>? OnNoticeLoaded;

        public string[] Capabilities => [ZNotice.CAPABILITY];
        public string LoadNotice(NoticeType noticeType) => LoadNotice();
        /// <summary>
        /// Numbers the requests "1", "2" and so on, starting anew for each test because xUnit makes
        /// a new instance.
        /// </summary>
        public string LoadNotice() => $"{++requests}";
        public void Tell(string request, params Notice[] notices) => OnNoticeLoaded?.Invoke(this, new(0, "", request, notices));
    }

    [Fact]
    public void Each_result_is_told_once()
    {
        var heard = new List<string>();
        var first = ZNotice.LoadNotice((_, _, request, _) => heard.Add("old " + request))!;
        var second = ZNotice.LoadNotice((int)NoticeType.Event, (_, _, request, _) => heard.Add(request!))!;
        publisher.Tell(first);
        publisher.Tell(second);
        // The later callback replaces the earlier one and hears both results, each once. An entry
        // with "old " would mean that the first was still called.
        Assert.Equal([first, second], heard);
    }

    [Fact]
    public void The_start_waits_for_an_alert_until_it_is_dropped()
    {
        ZNotice.IsConfirmAlert = false;
        ZNotice.ShowAlert();
        // No answer has come yet, so the start still waits; dropping the alert ends that.
        Assert.False(ZNotice.IsConfirmAlert);
        ZNotice.DropAlert();
        Assert.True(ZNotice.IsConfirmAlert);
        ZNotice.IsConfirmAlert = false;
        // An alert for the first request, after it was dropped, must not hold up the start. The
        // empty answer to the second request ends the wait.
        publisher.Tell("1", new Notice(1, "late", "", null, null, NoticeType.Alert));
        ZNotice.ShowAlert();
        publisher.Tell("2");
        Assert.True(ZNotice.IsConfirmAlert);
    }

    /// <summary>Also dialogs that come before the game's own texts.</summary>
    [Theory]
    [InlineData(1, "Yes")]
    [InlineData(2, "はい")]
    public void The_start_speaks_the_players_language(int language, string yes)
    {
        const LocalUserDataManager.LocalUserDataType device = LocalUserDataManager.LocalUserDataType.Device;
        // The language belongs to the device and not to the test, so it is put back at the end.
        var before = LocalUserDataManager.GetInt(device, GameContext.LanguagePrefsKey, GameContext.DefaultLanguageIdx);
        LocalUserDataManager.SetInt(device, GameContext.LanguagePrefsKey, language);
        Assert.Equal(yes, Language.GetText("YES_BTN"));
        LocalUserDataManager.SetInt(device, GameContext.LanguagePrefsKey, before);
    }

    /// <summary>
    /// Lines before the first header belong to no language, and a header behind "#" is none. Of two
    /// equal keys the later wins, so "en" gives "OK" and not "no". In a value "#" is plain text, as
    /// "ja" shows, and a language without the key gives null.
    /// </summary>
    [Theory]
    [InlineData("en", "OK")]
    [InlineData("ja", "はい # really")]
    [InlineData("ko", null)]
    public void Texts_stand_below_their_language(string language, string? expected) => Assert.Equal(expected, ZNotice.ReadSection("""
        CONFIRM_BTN = none
        # [en]
        [en]# English
        CONFIRM_BTN = no
        CONFIRM_BTN = OK
        a = b = c
        [ja]
        CONFIRM_BTN = はい # really
        [ko] # not a header
        """, language).GetValueOrDefault("CONFIRM_BTN"));
}
