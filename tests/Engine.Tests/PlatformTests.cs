/*
 * Calls Android and Java classes by name and checks what the desktop platform layer answers. The
 * constructor starts a headless engine, and xUnit makes a new instance for each test, so this
 * comes before each one. Callbacks wait for EngineHost.Step, so tests that use them first check
 * that nothing has come, then step and compare.
 */
using System.Text.Json.Nodes;
using VeltEngine.Platform;

namespace VeltEngine.Tests;

public class PlatformTests
{
    /// <summary>
    /// The tests never call these methods themselves; they are reached by name through the proxy,
    /// so a renamed one would no longer answer.
    /// </summary>
    sealed class Callback() : PlatformProxy("any")
    {
        public readonly List<object?> Answers = [];

        void onResult(bool granted) => Answers.Add(granted);
        void onClosed() => Answers.Add("closed");
    }

    public PlatformTests() => EngineHost.Start(new HostOptions { Headless = true });

    [Fact]
    public void Device_is_no_emulator_and_answers_in_a_later_frame()
    {
        using var device = new PlatformClass("com.halvor.orvex.plugins.Device");
        Assert.False(device.CallStatic<bool>("isNotSupportEmulator") || device.CallStatic<bool>("isEmulator"));
        Assert.Equal(0, device.GetStatic<int>("SDK_LEVEL"));
        device.CallStatic("startContinuousVibration", PlatformBridge.Activity, 20);   // an int for a long

        var callback = new Callback();
        device.CallStatic("requestPermission", PlatformBridge.Activity, "CAMERA", callback);
        device.CallStatic("OpenWebView", "https://example.org/", callback);
        // Neither request may answer inside its own call. The single step below then delivers
        // both, in the order they were made.
        Assert.Empty(callback.Answers);
        EngineHost.Step(0.01f);
        Assert.Equal([true, "closed"], callback.Answers);
        Assert.Equal(["https://example.org/"], EngineHost.OpenedUrls);
    }

    [Fact]
    public void Missing_classes_and_methods_throw_and_the_activity_takes_anything()
    {
        Assert.Throws<PlatformException>(() => new PlatformClass("com.huawei.system.BuildEx"));
        using var device = new PlatformClass("com.halvor.orvex.plugins.Device");
        // isEmulator takes no arguments, so a call with one counts as a missing method. What the
        // activity hands out, by contrast, accepts an unknown method and gives null.
        Assert.Throws<PlatformException>(() => device.CallStatic("isEmulator", 1));
        Assert.Null(PlatformBridge.Activity.Call<PlatformObject>("getPackageManager").Call<string>("anything", 1, 2));
        using var space = new PlatformObject("android.os.StatFs", Path.GetTempPath());
        Assert.True(space.Call<long>("getBlockSizeLong") * space.Call<long>("getAvailableBlocksLong") > 0);
    }

    [Fact]
    public void Restart_is_an_alarm_and_an_exit()
    {
        using var alarms = new PlatformClass("android.app.AlarmManager");
        using var context = new PlatformClass("android.content.Context");
        using var runtime = new PlatformClass("java.lang.System");
        using var intents = new PlatformClass("android.app.PendingIntent");
        using var service = PlatformBridge.Activity.Call<PlatformObject>("getSystemService", context.GetStatic<string>("ALARM_SERVICE"));
        using var intent = intents.CallStatic<PlatformObject>("getActivity", PlatformBridge.Activity, 0, PlatformBridge.Activity, 67108864);
        // Setting the alarm marks the program to start again, which is checked before the exit.
        // The exit raises QuitRequested and does not end the process, so the test can go on.
        service.Call("set", alarms.GetStatic<int>("RTC"), runtime.CallStatic<long>("currentTimeMillis"), intent);
        Assert.True(Platform.Desktop.Runtime.StartsAgain);
        runtime.CallStatic("exit", 0);
        Assert.True(EngineHost.QuitRequested);
    }

    [Fact]
    public void Publisher_signs_in_by_messages_to_the_first_callback()
    {
        var messages = new List<string>();
        var answers = new List<string>();
        void Send(string method, Action<string>? answer = null) =>
            DesktopPublisher.Send(new JsonObject { ["service"] = "s", ["method"] = method, ["args"] = "{}" }.ToJsonString(), answer);

        // This callback also receives the messages of later requests that bring none, so it has to
        // be sent first.
        Send("initWithSDKLanguage", messages.Add);
        Send("startLogin");
        Send("getDeviceId", answers.Add);
        Send("buyProduct");
        Send("trackEvent");
        // Broken JSON brings no answer: the single entry expected in answers is the device id.
        DesktopPublisher.Send("{", answers.Add);
        Assert.Empty(messages);
        EngineHost.Step(0.01f);

        // A message is JSON whose content is a string of JSON, and the login's json field is such
        // a string once more, hence the repeated parsing.
        var contents = messages.Select(message => JsonNode.Parse(JsonNode.Parse(message)!["content"]!.GetValue<string>())!).ToArray();
        Assert.Equal([0, 2, 7], contents.Select(content => content["type"]!.GetValue<int>()));
        Assert.Equal("player1", JsonNode.Parse(contents[1]["json"]!.GetValue<string>())!["userId"]!.GetValue<string>());
        Assert.Contains(SystemInfo.UniqueId, Assert.Single(answers));
        Assert.Equal("me", DesktopPublisher.FindAccount(["x", "--account", "me"]));
    }
}
