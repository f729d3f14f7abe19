using Engine.Tests;
using Halvor.Plugins;
using Orvex;
using Orvex.Launch;
using VeltEngine;
using VeltEngine.Sdft;
using VeltEngine.UI;

namespace Client.Tests;

public sealed class LaunchScreenTests : IDisposable
{
    public LaunchScreenTests() => EngineHost.Start(new HostOptions { Headless = true });

    public void Dispose() => EngineHost.Stop();

    /// <summary>
    /// Fails unless exactly one button bears the text, so a dialog that is open twice is noticed
    /// too.
    /// </summary>
    static Button ButtonWith(string text) =>
        VeltObject.FindAll<Button>().Single(button => button.GetComponentInChildren<SdfText>()?.text == Language.GetText(text));

    static bool Shows(string text) => VeltObject.FindAll<SdfText>().Any(label => label.text == Language.GetText(text));

    [Fact]
    public void A_refused_device_is_told_why_and_can_only_quit()
    {
        using var device = PlatformStandIn.RefusedDevice();
        LaunchScene.Open();
        // Ten seconds of engine time, in which a launch that was not held back would have changed
        // its status.
        for (var i = 0; i < 100; i++)
            EngineHost.Step(0.1f);

        Assert.Equal(EGameStatus.ENone, GameUpdater.Instance!.Status);
        Assert.True(Shows("EMULATOR_NOX_ANDROID_12_ALERT_CONTENT"));
        UiDriver.Click(ButtonWith("EMULATOR_ALERT_QUIT"));
        Assert.True(EngineHost.QuitRequested);
    }

    [Fact]
    public void A_desktop_that_cannot_be_asked_may_play()
    {
        // A plain object has none of the members that the check would ask for.
        using var device = new PlatformStandIn(PlatformStandIn.Device, typeof(object));
        Assert.True(GameUpdater.CheckIsNotSupportEmulator().IsReadyMade);
    }

    [Fact]
    public void A_repair_is_asked_for_and_runs_at_the_next_start()
    {
        using var device = PlatformStandIn.RefusedDevice();
        LaunchScene.Open();
        EngineHost.Step(0.1f);
        // The refusal has a dialog of its own, which must be out of the way before the repair
        // button is used.
        UpdaterUI.CloseDialog();
        UpdaterUI.ShowRepairBtn(true);

        // Declined first, which must close the question without leaving it in the way of the
        // second one.
        UiDriver.Click(ButtonWith("REPAIR_BTN"));
        UiDriver.Click(ButtonWith("NO_BTN"));
        Assert.False(Shows("FIX_RESOURCES_CONTENT"));

        UiDriver.Click(ButtonWith("REPAIR_BTN"));
        UiDriver.Click(ButtonWith("QUIT_BTN"));
        Assert.True(EngineHost.QuitRequested);
        Assert.Equal(1, Preferences.GetInt(UpdaterUI.PLAYER_PREFS_FIX_RESOURCES_FLAG));
        // Preferences outlive the engine, and a later start would find the repair still asked for.
        Preferences.DeleteKey(UpdaterUI.PLAYER_PREFS_FIX_RESOURCES_FLAG);
    }

    [Fact]
    public void The_bar_moves_to_each_value_and_begins_anew_for_a_lower_one()
    {
        using var device = PlatformStandIn.RefusedDevice();
        LaunchScene.Open();
        UpdaterUI.ShowProgressBar(true, "first", 0.8f, "");
        var bar = VeltObject.FindFirst<Slider>()!;
        for (var i = 0; i < 20; i++)
            EngineHost.Step(0.1f);
        Assert.Equal(0.8f, bar.Value, 3);

        UpdaterUI.ShowProgressBar(true, "second", 0.4f, "");
        EngineHost.Step(0.1f);
        // Up from 0 in one step. A bar that moved back from 0.8 would not be below 0.4.
        Assert.Equal(0.2f, bar.Value, 3);
        // A negative value changes the text only: the bar goes on to the 0.4 set before.
        UpdaterUI.ShowProgressBar(true, "third", -1, "");
        for (var i = 0; i < 20; i++)
            EngineHost.Step(0.1f);
        Assert.Equal(0.4f, bar.Value, 3);
        Assert.True(Shows("third"));
    }
}
