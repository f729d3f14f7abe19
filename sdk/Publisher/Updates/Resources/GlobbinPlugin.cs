using DAraz;
using Halvor.Plugins.DownloadResources;
using Halvor.Plugins.HotUpdate;
using Nimbra.Globbin;
using Orvex;
using Orvex.Core;
using Orvex.Utility;

namespace Halvor.Plugins.Globbin;

/// <summary>
/// Fetches single files of the publisher's list into the folder for resources. The service behind it starts when something is
/// wanted, and ends when nothing is left to do.
/// </summary>
public sealed partial class GlobbinPlugin : IResourceDownload, IPlugin
{
    const ulong None = ulong.MaxValue;

    static readonly Dictionary<ulong, GlobbinTask> _downloadingTasks = [];
    static readonly Queue<GlobbinTask> _penndingTasks = new();
    static IGlobbinMgrInterface? _globbinMgr;

    public static event EventHandler<ResourceDownloadProgressArgs>? OnInitProgressChanged;
    public static event EventHandler<ResourceDownloadCompletedArgs>? OnInitCompleted;

    /// <summary>Whoever has several tasks one after the other keeps the service up himself.</summary>
    public static bool AutoInitAndUninitGlobbinServices { get; set; } = true;

    public static bool IsGlobbinServicesInited { get; private set; }

    public static string DownloadPath => ZPath.GetResourcesPath();

    /// <summary>Bytes in a second.</summary>
    public static double Speed => IsGlobbinServicesInited && _downloadingTasks.Count > 0 ? _globbinMgr!.GetCurrentSpeed() : 0;

    public string[] Capabilities => ["ResourceDownload"];

    public ResourceDownloadTask? Download(List<string> files, bool forceSynce, string name) => DownloadResources(files, forceSynce, name);

    /// <param name="maxDownloadSpeed">0 for the usual, like the others.</param>
    /// <returns>False when there is no such service; else <see cref="OnInitCompleted"/> tells how it went.</returns>
    public static bool InitGlobbinService(bool supportRestore, uint maxDownloadSpeed, uint maxConcurrentTask, uint maxDownloadsOfPreTask)
    {
        if (_globbinMgr != null)
            return true;
        var factory = GlobbinFactory.GetInstance();
        factory.CreateGlobbinMgr();
        var config = new GlobbinConfig
        {
            globbinUpdateType = GlobbinUpdateInitType.Globbin_UpdateInitType_Res4PorpexApp,
            resDir = DownloadPath,
            globbinGameId = NimbraPlugin.GameID,
            globbinServerUrl = NimbraPlugin.GlobbinURL,
            globbinProductId = GameContext.GlobbinChannel,
            porpexProductId = GameContext.PorpexChannel,
            needFileRestore = supportRestore,
            downloadConfigDic = new()
            {
                ["OptiHttpConfig_uEnableAverageShardingStrategy"] = 100,
                ["OptiHttpConfig_uAverageShardingSize"] = 3145728,
                ["OptiHttpConfig_uEnableDynamicExpansionMaxTask"] = 100,
                ["OptiHttpConfig_uEnableReuseRedirectHttp"] = 100,
            },
            porpexAppVersion = GameContext.AppVersion + ".0",
            porpexResVersion = GameContext.Version,
            connectorType = 2,
        };
        ZDebug.LogProduct($"[GlobbinPlugin]InitGlobbin - needCheck:{config.needCheck} needFileRestore:{config.needFileRestore} removeOldWhenUpdate:{config.removeOldWhenUpdate} ");
        ZDebug.LogProduct($"[GlobbinPlugin]InitGlobbin - Set Porpex AppVer:{config.porpexAppVersion} Porpex ResVers:{config.porpexResVersion}");
        if (maxDownloadSpeed != 0)
            config.maxDownloadSpeed = maxDownloadSpeed;
        if (maxConcurrentTask != 0)
            config.maxDownTask = maxConcurrentTask;
        if (maxDownloadsOfPreTask != 0)
            config.maxDownloadsPerTask = maxDownloadsOfPreTask;
        var manager = factory.GetGlobbinMgr()!;
        if (!manager.InitResManager(config, GlobbinTask.CreateGlobbinCallback()))
        {
            Fail("InitGlobbin - InitResManager failed!", "Init_Failed");
            return false;
        }
        (_globbinMgr, IsGlobbinServicesInited) = (manager, false);
        return true;
    }

    public static void UnInitGlobbinService()
    {
        if (_globbinMgr == null || !IsGlobbinServicesInited)
        {
            ZDebug.LogProduct("[GlobbinPlugin]UnInitGlobbinService - Invalid state globbinMsg null or not inited");
            return;
        }
        _globbinMgr.UnInitResManager();
        ZDebug.LogProduct("[GlobbinPlugin]UnInitGlobbinService - Done");
        (_globbinMgr, IsGlobbinServicesInited) = (null, false);
    }

    public static void DrivePlugin(float deltaTime)
    {
        if (_globbinMgr == null)
            return;
        _globbinMgr.Update();
        if (AutoInitAndUninitGlobbinServices && _downloadingTasks.Count == 0 && _penndingTasks.Count == 0 && IsGlobbinServicesInited)
            UnInitGlobbinService();
    }

    /// <summary>How much of these files has to come yet.</summary>
    public static ulong GetSize(List<string>? files)
    {
        if (_globbinMgr == null)
        {
            ZDebug.LogError("[GlobbinPlugin]GetSize - Globbin manager not exist!");
            return 0;
        }
        var size = 0ul;
        foreach (var file in files ?? [])
            if (_globbinMgr.GetFileId(file) is var id && id == None)
                Fail("GetSize - Invalid file:" + file, "Get_File_ID_Failed");
            else if (_globbinMgr.GetFileSizeCompressed(id) is var whole && _globbinMgr.GetFileSizeDownloaded(id) is var there && there < whole)
                size += whole - there;
        return size;
    }

    public static ResourceDownloadTask? DownloadResources(List<string>? files, bool forceSync, string name)
    {
        ZDebug.LogProduct($"[GlobbinPlugin]DownloadResources - Name: {name} ForceSync:{forceSync} File count: {files?.Count}");
        return Begin(GlobbinTask.CreateDownloadTask(files, forceSync, name));
    }

    /// <summary>Checks all files, and fetches those that are damaged.</summary>
    public static ResourceDownloadTask? RestoreResources(string name)
    {
        ZDebug.LogProduct("[GlobbinPlugin]RestoreResources - Name: " + name);
        return Begin(GlobbinTask.CreateResotreTask(name));
    }

    static GlobbinTask? Begin(GlobbinTask? task)
    {
        if (task == null)
            return null;
        if (IsGlobbinServicesInited)
            return task.StartGlobbinTask() ? task : null;
        if (!AutoInitAndUninitGlobbinServices || !InitGlobbinService(false, 0, 0, 0))
            return null;
        _penndingTasks.Enqueue(task);
        return task;
    }

    public static bool Pause(GlobbinTask task)
    {
        ZDebug.LogProduct($"[GlobbinPlugin]Pause - TaskID:{task.TaskID}");
        return _globbinMgr?.PauseTask(task.TaskID) == true;
    }

    public static bool Resume(GlobbinTask task)
    {
        ZDebug.LogProduct($"[GlobbinPlugin]Resume - TaskID:{task.TaskID}");
        return _globbinMgr?.ResumeTask(task.TaskID) == true;
    }

    public static bool Stop(GlobbinTask task)
    {
        ZDebug.LogProduct($"[GlobbinPlugin]Stop - TaskID:{task.TaskID}");
        if (_globbinMgr?.RemoveTask(task.TaskID) == true)
            return _downloadingTasks.Remove(task.TaskID);
        ZDebug.LogError("[GlobbinPlugin]Stop - TaskID:{0} Failed", task.TaskID);
        return false;
    }

    static void Fail(string reason, string key)
    {
        var message = "[GlobbinPlugin]" + reason;
        ZDebug.LogError(message);
        HotUpdatePlugin.ReportError(message, "HotUpdatePlugin_Globbin_" + key);
    }
}
