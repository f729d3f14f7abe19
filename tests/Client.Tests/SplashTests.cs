/*
 * Runs the game's entry in a headless engine and follows it from a coloured splash screen through
 * two videos to the logo. The scene is built by hand: parts are made under an inactive root, put
 * into the entry's private fields, and started by activating the root. After that the engine is
 * stepped and the visible parts are compared at each stage.
 */
using System.Reflection;
using Engine.Tests;
using Orvex.Launch;
using Orvex.ZGame;
using VeltEngine;
using VeltEngine.UI;

namespace Client.Tests;

public sealed class SplashTests : IDisposable
{
    static readonly string videos = Path.Combine(Application.StreamingAssetsPath, "splashScreen");

    static readonly Color red = new(1, 0, 0, 1);

    readonly PlatformStandIn device = PlatformStandIn.RefusedDevice();

    public SplashTests() => EngineHost.Start(new HostOptions { Headless = true });

    public void Dispose()
    {
        device.Dispose();
        EngineHost.Stop();
        // The folder goes last, once the stopped engine no longer plays from it.
        Directory.Delete(videos, true);
    }

    [Fact]
    public void Splash_screens_come_in_order_before_the_logo()
    {
        Directory.CreateDirectory(videos);
        // The file is called hello_mobile.mp4 but the configuration below says only "hello"; the
        // game has to add the rest.
        File.Move(VideoSample.Write(100, red, Color.White), Path.Combine(videos, "hello_mobile.mp4"), true);

        var root = new Scenode("entry", typeof(RectTransform));
        // Inactive until all fields are set, so that the entry does not start with missing parts.
        root.SetActive(false);
        T Part<T>(string name) where T : Component
        {
            var part = new Scenode(name, typeof(RectTransform));
            part.Transform.SetParent(root.Transform, false);
            return part.AddComponent<T>();
        }

        var logo = Part<CanvasGroup>("logo");
        var background = Part<RawImage>("background");
        var display = Part<SplashScreenVideoDisplay>("video");
        display.MediaPlayer = display.Scenode.AddComponent<MediaPlayer>();
        var entry = root.AddComponent<GameEntry>();
        // Fields are found by name through reflection; renaming one in the component makes Set
        // fail with a null reference.
        Set(entry, "logoRoot_", logo.Scenode);
        Set(entry, "logoCanvasGroup_", logo);
        Set(entry, "logoProcessImage_", Part<Image>("progress"));
        Set(entry, "splashScreenImage_", background);
        Set(entry, "splashScreenRoot_", Part<Image>("splash").Transform);
        Set(entry, "splashScreenVideoDisplay_", display);
        Set(entry, "splashScreenConfig_", new SplashScreenConfig
        {
            splashScreenDataList =
            [
                new() { BgColor = red, Duration = 0.5f },
                new() { ShowType = SplashScreenType.Video, VideoPath = "hello", Duration = 1000 },
                new() { ShowType = SplashScreenType.Video, VideoPath = "hello", Duration = 1000 },
                null,   // ends the list
                new() { Duration = 1000 },
            ],
        });
        root.SetActive(true);

        // After 0.3 s the first screen, which lasts 0.5 s, is still up; another 0.3 s brings the
        // first video on black.
        Step(0.3f);
        Assert.Equal((false, false, red), (logo.Scenode.ActiveSelf, display.Scenode.ActiveSelf, background.color));
        Step(0.3f);
        Assert.Equal((false, true, Color.Black), (logo.Scenode.ActiveSelf, display.Scenode.ActiveSelf, background.color));

        // Waits for the logo itself, as the end of the videos is not tied to a fixed number of
        // steps.
        Wait.Until(() => logo.Scenode.ActiveSelf, () => EngineHost.Step(0.02f));
        Assert.Equal((false, false, 0f), (background.Scenode.ActiveSelf, display.Scenode.ActiveSelf, logo.Alpha));
        var shown = GameEntry.ShowingLogo();
        // The logo starts at alpha 0, and four seconds must be enough to fade it in and finish the
        // task.
        Step(4);
        Assert.Equal((VeltTaskStatus.Succeeded, 1f), (shown.Status, logo.Alpha));
    }

    static void Step(float seconds)
    {
        // Goes in frames of 0.05 s, so that everything in between gets its updates.
        for (; seconds > 0; seconds -= 0.05f)
            EngineHost.Step(0.05f);
    }

    /// <summary>As a template does.</summary>
    static void Set(object component, string field, object value) =>
        component.GetType().GetField(field, BindingFlags.Instance | BindingFlags.NonPublic)!.SetValue(component, value);
}
