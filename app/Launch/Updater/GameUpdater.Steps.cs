using System.Reflection;
using DAraz;
using Orvex.Core;
using Orvex.SDK;
using Orvex.Utility;
using VeltEngine;
using ZResource;

namespace Orvex.Launch;

partial class GameUpdater
{
    const string NecessaryVersionKey = "NecessaryStateVersion";
    const string PatchFolder = "Patch/";
    const string GameType = "Orvex.Core.Game";

    /// <summary>Each version of the program passes here once more slowly than later starts.</summary>
    static async VeltTask checkNecessary()
    {
        if (Preferences.GetString(NecessaryVersionKey) == GameContext.AppVersion)
            return;
        Preferences.SetString(NecessaryVersionKey, GameContext.AppVersion);
        await VeltTask.NextFrame();
    }

    /// <summary>The player confirms what the publisher has to say before the game. Nobody waits long for a publisher who says nothing.</summary>
    static async VeltTask showAlert()
    {
        const float mostSeconds = 1;
        ZNotice.ShowAlert();
        for (var end = Time.RealtimeSinceStartupDouble + mostSeconds; !ZNotice.IsConfirmAlert; await VeltTask.NextFrame())
            if (Time.RealtimeSinceStartupDouble > end)
                ZNotice.DropAlert();
    }

    static async VeltTask hotUpdate()
    {
        if (!ZHotUpdate.CanUpdate && UserDataManager.Contains(UpdaterUI.PLAYER_PREFS_FIX_RESOURCES_FLAG))
        {
            UserDataManager.RemoveKey(UpdaterUI.PLAYER_PREFS_FIX_RESOURCES_FLAG);
            PackageRepair.CheckAgain();
        }
        if (GameContext.EnableHotUpdate)
            await update();
        await VeltTask.NextFrame();
        registerDownloads();
    }

    /// <summary>A player who asked for a repair in an earlier run gets it once.</summary>
    static async VeltTask update()
    {
        if (UserDataManager.Contains(UpdaterUI.PLAYER_PREFS_FIX_RESOURCES_FLAG))
        {
            UserDataManager.RemoveKey(UpdaterUI.PLAYER_PREFS_FIX_RESOURCES_FLAG);
            ZHotUpdate.Restore();
        }
        else
            ZHotUpdate.Upgrade();
        while (!ZHotUpdate.IsUpgraded)
            await VeltTask.NextFrame();
        if (ZDevices.IsCloudGame)
            UpdaterUI.ShowRepairBtn(true);
    }

    /// <summary>Files that an update brought are used in place of those of the packages, as far as they are whole.</summary>
    static void registerDownloads()
    {
        var path = ZPath.GetResourcesPath() + GameContextSetup.MetaName;
        if (!File.Exists(path))
            return;
        try
        {
            using var meta = File.OpenRead(path);
            // A list that is not the publisher's replaces nothing.
            foreach (var file in ResourcesMetaHelper.GetEntries(meta) ?? [])
                if (file.Path.StartsWith(PatchFolder, StringComparison.Ordinal) && new FileInfo(ZPath.GetResourcesPath() + file.Path) is { Exists: true } there && there.Length == file.Size)
                    ResourceManager.RegisterHotUpdateFile(file.Path);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            ZDebug.LogError(e);
        }
    }

    async VeltTask initGame()
    {
        var package = await LoadDifferentialHybridDlls();
        GlobalParameters.ForceCollectGarbage();
        // Reading the singleton makes the game. Its type is known by name only: an update may have brought another one.
        var game = package.GetType(GameType, throwOnError: true)!;
        game.BaseType!.GetProperty("Instance")!.GetMethod!.Invoke(null, BindingFlags.DoNotWrapExceptions, null, null, null);
        await Await(OnInitGame);
    }
}
