/*
 * Tests how GameUpdater passes its update state: with a plugin that updates or repairs, without
 * one, and with downloaded bundles already on disk. The constructor hooks into StateChanged to
 * register the test's plugin at ENone and to stop the start at EInitialize, so each test calls
 * InitAsync, steps frames and reads the status. Plugin calls, preferences, the hot update switch
 * and files on disk are shared by the whole process, which is why they are reset or removed around
 * the tests.
 */
using Data.Tests;
using Halvor.Plugins;
using Halvor.Plugins.HotUpdate;
using Orvex;
using Orvex.Core;
using Orvex.Launch;
using Orvex.SDK;
using Orvex.Utility;
using VeltEngine;
using ZResource;

namespace Client.Tests;

public sealed class UpdateStateTests : IDisposable
{
    /// <summary>
    /// Plugins are registered by type and created elsewhere, so the test reaches them only through
    /// the static Calls and End.
    /// </summary>
    public sealed class UpdatePlugin : IPlugin, IHotUpdate, IGameLifeCycle
    {
        public static List<string> Calls { get; } = [];
        public static Action<bool> End { get; private set; } = null!;

        /// <summary>
        /// Each new instance takes over End, so it ends the update of the newest one. The event is
        /// looked up at the call, which includes handlers added after construction.
        /// </summary>
        public UpdatePlugin() => End = isSuccess => OnUpdated?.Invoke(this, new(isSuccess));

        public event EventHandler<UpdatedEventArgs>? OnUpdated;
        public string[] Capabilities => [ZHotUpdate.HOTUPDATE_CAPABILITY];

        public void Update() => Calls.Add("update");
        public void Restore() => Calls.Add("repair");
        public void EnableGray(string userID) { }
        public void OnGameInit() => Calls.Add("start");
        public void OnGameUpdate(float deltaTime) { }
        public void OnGameFocus(bool isFocus) { }
        public void OnGameTerminal() => Calls.Add("end");
    }

    sealed class VersionPlugin : IPlugin, IFetchUpdate
    {
        public event EventHandler<UpdateArgs>? OnUpdateFetched;
        public string[] Capabilities => [ZHotUpdate.FETCH_UPDATE_CAPABILITY];

        public void FetchUpdate() { }
        /// <summary>
        /// FetchUpdate does nothing; a test decides here when an answer comes.
        /// </summary>
        public void Answer(string version) => OnUpdateFetched?.Invoke(this, new(true, true, version, false));
    }

    readonly GameUpdater updater;

    public UpdateStateTests()
    {
        EngineHost.Start(new HostOptions { Headless = true });
        UpdatePlugin.Calls.Clear();
        ZHotUpdate.IsUpgraded = false;
        updater = new Scenode("updater").AddComponent<GameUpdater>();
        GameContext.EnableHotUpdate = true;
        // In place of the build's own, which are made before the first state.
        updater.StateChanged += status =>
        {
            // Runs whenever the updater reports ENone.
            if (status == EGameStatus.ENone)
                Plugins.Regist([typeof(UpdatePlugin)], updater);
        };
        // The game itself is not part of this.
        updater.StateChanged += static status =>
        {
            // The exception ends the start while the status is still EInitialize, which the tests
            // then find.
            if (status == EGameStatus.EInitialize)
                throw new OperationCanceledException();
        };
    }

    public void Dispose()
    {
        EngineHost.Stop();
        GameContext.EnableHotUpdate = false;
    }

    EGameStatus StatusAfter(int frames)
    {
        for (var i = 0; i < frames; i++)
            EngineHost.Step(0.02f);
        return updater.Status;
    }

    [Fact]
    public void The_start_waits_for_its_update_and_repairs_once_when_the_player_asked_for_it()
    {
        // With this flag set, the first pass must call Restore instead of Update.
        Preferences.SetInt(UpdaterUI.PLAYER_PREFS_FIX_RESOURCES_FLAG, 1);
        updater.InitAsync().Forget();

        Assert.Equal(EGameStatus.EHotUpdate, StatusAfter(10));
        // A failed update must not let the start go on; only a successful one does.
        UpdatePlugin.End(false);
        Assert.Equal(EGameStatus.EHotUpdate, StatusAfter(10));
        UpdatePlugin.End(true);
        Assert.Equal(EGameStatus.EInitialize, StatusAfter(10));

        // Cleared by hand so that the second pass stops for its update again.
        ZHotUpdate.IsUpgraded = false;
        updater.Restart();
        Assert.Equal(EGameStatus.EHotUpdate, StatusAfter(10));
        // Stopped before the comparison, so that the calls to OnGameTerminal are in the list. It
        // holds one repair and then one update, as the player's wish counts only once.
        EngineHost.Stop();
        Assert.Equal(["start", "repair", "start", "start", "update", "end", "end"], UpdatePlugin.Calls);
    }

    [Fact]
    public void Without_an_updater_a_repair_compares_all_packages_once_more()
    {
        GameContext.EnableHotUpdate = false;
        Preferences.SetInt(UpdaterUI.PLAYER_PREFS_FIX_RESOURCES_FLAG, 1);
        Preferences.SetInt(PackageRepair.CheckedBuildKey, 7);
        updater.InitAsync().Forget();
        Assert.Equal(EGameStatus.EInitialize, StatusAfter(10));
        // Neither key may be left: the wish is fulfilled, and without the number of the checked
        // build the packages are compared again.
        Assert.False(Preferences.HasKey(UpdaterUI.PLAYER_PREFS_FIX_RESOURCES_FLAG) || Preferences.HasKey(PackageRepair.CheckedBuildKey));
    }

    [Fact]
    public void Who_hears_of_a_version_may_ask_again()
    {
        var plugin = new VersionPlugin();
        // Put straight into the shared table of plugins, and taken out again below so that later
        // tests do not meet it.
        Plugins._allPlugins[ZHotUpdate.FETCH_UPDATE_CAPABILITY] = plugin;
        var heard = new List<string?>();
        ZHotUpdate.CheckUpdate((_, _, first, _) =>
        {
            heard.Add(first);
            // Asks again from within the answer. The second listener must not hear 1.1, which is
            // just being told, but 1.2; at 1.3 nobody is listening any more, since each is told
            // once.
            ZHotUpdate.CheckUpdate((_, _, second, _) => heard.Add(second));
        });
        foreach (var version in (string[])["1.1", "1.2", "1.3"])
            plugin.Answer(version);
        Plugins._allPlugins.Remove(ZHotUpdate.FETCH_UPDATE_CAPABILITY);
        Assert.Equal(["1.1", "1.2"], heard);
    }

    [Theory]
    [InlineData(false, true)]
    [InlineData(true, false)]
    public void Downloads_replace_what_was_shipped_only_when_their_list_is_whole(bool isDamaged, bool expected)
    {
        using var publisher = new Publisher();
        var path = ZPath.GetResourcesPath() + GameContextSetup.MetaName;
        // The list names bundles 123 and 45, but only 123 is put on disk, so 45 must be missing in
        // both rows.
        var list = Publisher.List(3, ("Patch/123.bundle", false, "new"), ("Other/45.bundle", false, "new"));
        // One flipped bit in the last byte makes the list invalid, and then even bundle 123, which
        // is there, must not be used.
        if (isDamaged)
            list[^1] ^= 1;
        File.WriteAllBytes(path, list);
        Directory.CreateDirectory(ZPath.GetHotUpdatePath());
        File.WriteAllText(ZPath.GetHotUpdatePath() + "123.bundle", "new");
        try
        {
            GameContext.EnableHotUpdate = false;
            updater.InitAsync().Forget();
            Assert.Equal(EGameStatus.EInitialize, StatusAfter(10));
            Assert.Equal((expected, false), (ResourceManager.IsHotUpdateBundleExist(123), ResourceManager.IsHotUpdateBundleExist(45)));
        }
        finally
        {
            // Done even after a failure, because both the files and the manager's knowledge of
            // them outlast the test.
            ResourceManager.ClearHotUpdateFiles();
            File.Delete(path);
            File.Delete(ZPath.GetHotUpdatePath() + "123.bundle");
        }
    }
}
