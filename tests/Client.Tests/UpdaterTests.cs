using Orvex;
using Orvex.Launch;
using VeltEngine;

namespace Client.Tests;

public sealed class UpdaterTests : IDisposable
{
    readonly GameUpdater updater;
    readonly List<string> events = [];

    public UpdaterTests()
    {
        EngineHost.Start(new HostOptions { Headless = true });
        updater = new Scenode("updater").AddComponent<GameUpdater>();
        updater.StateChanged += status => events.Add(status.ToString());
    }

    public void Dispose() => EngineHost.Stop();

    void Step(int frames)
    {
        for (var i = 0; i < frames; i++)
            EngineHost.Step(0.02f);
    }

    [Fact]
    public void A_state_lasts_until_the_work_in_it_is_done()
    {
        updater.OnInit += () => events.Add("init");
        updater.OnLateUpdate += _ => events.Add("late");
        updater.Hold(EGameStatus.EStartup, async () =>
        {
            await VeltTask.DelayFrame(5);
            events.Add("logo");
        });
        updater.Hold(EGameStatus.EStartup, () =>
        {
            events.Add("device");
            return VeltTask.Completed;
        });
        updater.Hold(EGameStatus.EHotUpdate, () => VeltTask.DelayFrame(1000));

        updater.InitAsync().Forget();
        Step(3);
        Assert.Equal(["ENone", "EStartup"], events);
        Step(10);
        Assert.Equal(["ENone", "EStartup", "logo", "device", "ENecessary", "init", "EHotUpdate"], events);
    }

    [Fact]
    public void Everybody_hears_of_the_end_and_preferences_are_kept()
    {
        updater.OnTerminal += () => throw new InvalidOperationException("broken");
        updater.OnTerminal += () => Preferences.SetInt("last words", 7);
        EngineHost.Stop();
        Assert.Contains("last words", File.ReadAllText(Path.Combine(Application.PersistentDataPath, "preferences.json")));
    }
}
