using DAraz;
using Halvor.Plugins;
using Halvor.Plugins.HotUpdate;
using Orvex.Core;

namespace Orvex.SDK;

/// <summary>Brings resources and code up to date through the platform's plugins. Without them what is installed is taken as it is.</summary>
public static class ZHotUpdate
{
    public const string HOTUPDATE_CAPABILITY = "HotUpdate";
    public const string FETCH_UPDATE_CAPABILITY = "FetchUpdate";

    /// <summary>Lists the resources that are installed and their versions.</summary>
    public const string RESOURCES_META = "resources.meta3";

    public delegate void VersionCallback(bool isSuccess, bool needUpdate, string? version, bool isForce);

    static VersionCallback? onVersinCallback;

    /// <summary>The start may go on.</summary>
    public static bool IsUpgraded { get; internal set; }

    /// <summary>What is missing or damaged comes with the next start.</summary>
    public static bool CanUpdate => GameContext.EnableHotUpdate && HotUpdate != null;

    static IHotUpdate? HotUpdate => (IHotUpdate?)Plugins.GetPlugin(HOTUPDATE_CAPABILITY);
    static IFetchUpdate? Fetch => (IFetchUpdate?)Plugins.GetPlugin(FETCH_UPDATE_CAPABILITY);

    public static void Upgrade() => Start(plugin => plugin.Update());

    /// <summary>Repairs what is installed.</summary>
    public static void Restore() => Start(plugin => plugin.Restore());

    public static void EnableGray(string userID)
    {
        if (HotUpdate is { } plugin)
            plugin.EnableGray(userID);
        else
            ZDebug.LogError("[ZHotUpdate]SKIP! Plugin is null");
    }

    /// <summary>Asks whether there is a newer version. Only the last one who asked before the answer gets it.</summary>
    public static void CheckUpdate(VersionCallback? callback)
    {
        if (!GameContext.EnableHotUpdate)
        {
            callback?.Invoke(true, false, null, false);
            return;
        }
        if (Fetch is not { } plugin)
        {
            ZDebug.LogError("[ZHotUpdate]CheckUpdate - SKIP! Plugin is null");
            callback?.Invoke(true, false, null, false);
            return;
        }
        onVersinCallback = callback;
        plugin.OnUpdateFetched -= Plugin_OnUpdateChecked;
        plugin.OnUpdateFetched += Plugin_OnUpdateChecked;
        plugin.FetchUpdate();
    }

    public static VeltEngine.VeltTask VerifyHotUpdateFiles() => VeltEngine.VeltTask.Completed;

    static void Start(Action<IHotUpdate> work)
    {
        if (HotUpdate is not { } plugin)
        {
            ZDebug.LogError("[ZHotUpdate]SKIP! Plugin is null");
            IsUpgraded = true;
            return;
        }
        plugin.OnUpdated -= Plugin_OnUpdated;
        plugin.OnUpdated += Plugin_OnUpdated;
        work(plugin);
    }

    static void Plugin_OnUpdated(object? sender, UpdatedEventArgs args)
    {
        IsUpgraded = args.IsSuccess;
        if (!args.IsSuccess)
            UpdaterUI.ShowContinuePopup();
    }

    static void Plugin_OnUpdateChecked(object? sender, UpdateArgs args)
    {
        // The callback may ask again.
        var callback = onVersinCallback;
        onVersinCallback = null;
        callback?.Invoke(args.IsSuccess, args.NeedUpdate, args.Version, args.IsForce);
    }
}
