/*
 * Tests the order of GameUpdater's states and what is saved when the game ends. States and
 * callbacks are written into one list, so their order can be compared, and nothing moves on until
 * Step runs engine frames.
 */
using Orvex.Launch;
using Orvex.Utility;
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
        // Ends the start after "init" has been noted; "late" must not appear, since late updates
        // may not begin before that.
        updater.OnInit += () => throw new OperationCanceledException();
        var entry = new Scenode("entry").AddComponent<GameEntry>();
        // Though disabled, the entry holds the updater in EStartup until it is destroyed.
        entry.Enabled = false;

        updater.InitAsync().Forget();
        Step(10);
        Assert.Equal(["ENone", "EStartup"], events);
        VeltObject.Destroy(entry.Scenode);
        Step(10);
        Assert.Equal(["ENone", "EStartup", "ENecessary", "init"], events);
    }

    [Fact]
    public void What_the_player_set_is_saved_before_and_after_the_game_ends()
    {
        // Reads the file itself, so values held only in memory do not count.
        static string Saved() => File.ReadAllText(Path.Combine(Application.PersistentDataPath, "preferences.json"));

        var early = "";
        Preferences.SetInt("repair", 1);
        LocalUserDataManager.SetInt(LocalUserDataManager.LocalUserDataType.Device, "volume", 42);
        updater.OnTerminal += () => early = Saved();
        // A plain call of the event would stop at this exception; the handler after it must still
        // run and have its value saved.
        updater.OnTerminal += () => throw new InvalidOperationException("broken");
        updater.OnTerminal += () => Preferences.SetInt("last words", 7);
        EngineHost.Stop();
        Assert.Contains("repair", early);
        Assert.Contains("last words", Saved());

        // Loads the data anew, so that 42 has to come from what was stored.
        LocalUserDataManager.Init();
        Assert.Equal(42, LocalUserDataManager.GetInt(LocalUserDataManager.LocalUserDataType.Device, "volume"));
    }
}
