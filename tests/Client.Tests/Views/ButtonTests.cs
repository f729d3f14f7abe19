/*
 * Presses, holds and clicks a ZButton and checks which events it raises and in what order.
 * MakeButton lets each event add a word to heard, Press puts a bar between one press and the next,
 * and Heard joins it all for the comparison. Time.Clock is replaced by a clock that moves in Pass,
 * while Frame steps the engine so that the button can notice the time that went by.
 */
using Orvex.ZUi;
using VeltEngine;
using VeltEngine.EventSystems;

namespace Client.Tests;

public sealed class ButtonTests : ViewStage
{
    /// <summary>
    /// Milliseconds: 60 is just beyond the threshold of 0.05 seconds that the tests set.
    /// </summary>
    const int LongEnough = 60;

    readonly HandClock clock = new();
    /// <summary>
    /// Read before the constructor's body replaces the clock, so that Dispose can put it back.
    /// </summary>
    readonly TimeProvider usual = Time.Clock;
    readonly PointerEventData pointer = new(null);
    readonly List<string> heard = [];

    public ButtonTests(RunningGame game) : base(game) => Time.Clock = clock;

    public override void Dispose()
    {
        Time.Clock = usual;
        base.Dispose();
    }

    [Fact]
    public void A_long_press_counts_once_and_takes_the_click_with_it()
    {
        var button = MakeButton(("longPressThreshold_", 0.05f));
        Press(button, LongEnough);
        // The first frame beyond the threshold brings long, held and hold; the second brings held
        // alone. The click after the release is swallowed, and the next press clicks as usual.
        Frame(button);
        Frame(button);
        Release(button, clicks: true);
        Press(button);
        Release(button, clicks: true);
        Assert.Equal("down long held hold held up | down up click", Heard());
    }

    [Fact]
    public void A_long_press_that_ends_beside_the_button_leaves_the_next_click_alone()
    {
        var button = MakeButton(("longPressThreshold_", 0.05f));
        Press(button, LongEnough);
        Frame(button);
        // No click follows here that could be swallowed, so the button must forget the long press
        // by itself or the next click would be lost.
        Release(button, clicks: false);
        Press(button);
        Release(button, clicks: true);
        Assert.Equal("down long held hold up | down up click", Heard());
    }

    [Fact]
    public void A_button_that_goes_away_while_it_is_pressed_is_no_longer_pressed()
    {
        var button = MakeButton(("longPressThreshold_", 0.05f));
        Press(button, LongEnough);
        button.Scenode.SetActive(false);
        Frame(button);
        button.Scenode.SetActive(true);
        Frame(button);
        Assert.Equal("down", Heard());
    }

    [Fact]
    public void A_repeating_press_ends_in_a_click()
    {
        var button = MakeButton(("longPressThreshold_", 0.05f), ("pressEventLoop_", true));
        Press(button, LongEnough);
        Frame(button);
        Frame(button);
        // The frame before this one brought nothing, as no time had passed; another 60
        // milliseconds bring the second "long". A repeating press does not swallow its click.
        clock.Pass(LongEnough);
        Frame(button);
        Release(button, clicks: true);
        Assert.Equal("down long long up click", Heard());
    }

    [Fact]
    public void Clicks_that_come_too_soon_do_not_prolong_the_rest()
    {
        var button = MakeButton(("clickCD_", 0.2f));
        // The clicks fall at 0, 120 and 240 milliseconds. The one at 120 is refused, and the one
        // at 240 counts because the 200 run from the first; counted from the refused click, only
        // 120 would have passed.
        foreach (var pause in new[] { 0, 120, 120 })
        {
            clock.Pass(pause);
            button.OnPointerClick(pointer);
        }
        Assert.Equal("click click", Heard());
    }

    [Fact]
    public void A_button_that_looks_disabled_still_clicks_and_its_sounds_outlast_its_listeners()
    {
        var button = MakeButton();
        var states = new List<ZUIStateChange.NodeState>();
        button.OnNodeStateChange = states.Add;
        button.OnClickAudioEvent.AddListener(() => heard.Add("sound"));
        button.IsDisabled = true;
        Press(button);
        Release(button, clicks: true);
        Assert.All(states, state => Assert.Equal(ZUIStateChange.NodeState.Disabled, state));
        // Takes the click's listener but leaves the sound's, which goes only with UnInit: hence
        // one more "sound" and then silence.
        button.RemoveAllListeners();
        button.OnPointerClick(pointer);
        button.UnInit();
        button.OnPointerClick(pointer);
        Assert.Equal("sound click sound", Heard());
    }

    ZButton MakeButton(params (string, object)[] fields)
    {
        var button = Add<ZButton>(null, "button", fields);
        button.OnClickEvent.AddListener(() => heard.Add("click"));
        button.OnLongPressEvent.AddListener(() => heard.Add("long"));
        button.OnLongPressUpdateEvent.AddListener(_ => heard.Add("held"));
        button.OnLongHoldOnceEvent.AddListener(() => heard.Add("hold"));
        button.OnPointDownEvent.AddListener((_, _) => heard.Add("down"));
        button.OnPointUpEvent.AddListener((_, _) => heard.Add("up"));
        return button;
    }

    void Press(ZButton button, int milliseconds = 0)
    {
        if (heard.Count > 0)
            heard.Add("|");
        button.OnPointerDown(pointer);
        clock.Pass(milliseconds);
    }

    void Release(ZButton button, bool clicks)
    {
        button.OnPointerUp(pointer);
        if (clicks)
            button.OnPointerClick(pointer);
    }

    static void Frame(ZButton button) => EngineHost.Step(0.02f);

    string Heard() => string.Join(' ', heard);

    /// <summary>However long a frame takes, only the test lets time pass.</summary>
    sealed class HandClock : TimeProvider
    {
        long now = System.GetTimestamp();

        public override long GetTimestamp() => now;

        /// <summary>
        /// Multiplies before dividing, so that whole-number division loses little: at 10,000,000
        /// ticks a second, 60 milliseconds are 600,000 ticks.
        /// </summary>
        public void Pass(int milliseconds) => now += milliseconds * System.TimestampFrequency / 1000;
    }
}
