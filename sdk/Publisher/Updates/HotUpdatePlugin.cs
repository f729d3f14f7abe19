using DAraz;
using Halvor.Plugins.Globbin;
using Halvor.Plugins.Porpex;
using Orvex.Core;
using Orvex.Launch;
using VeltEngine;

namespace Halvor.Plugins.HotUpdate;

/// <summary>
/// Brings program, resources and code up to date before the game starts, or repairs them, one stage after the other. Each stage
/// ends with a call of <see cref="GoNextStage"/>, often many frames later.
/// </summary>
public sealed partial class HotUpdatePlugin : IPlugin, IGameLifeCycle, IHotUpdate, IFetchUpdate
{
    /// <summary>For a stage that could not even begin.</summary>
    const uint NotStarted = 1;

    /// <summary>Hears the static events of the plugins below: one for all.</summary>
    static HotUpdatePlugin? listening;

    Purpose _currentPurpose;
    Stage _currentStage;
    NetworkReachability _currentNet;

    /// <summary>The player has stopped or declined what the run cannot do without.</summary>
    bool _shouldCancelUpdate;

    // The player is asked once in a run.
    bool _isDownloadAlerted, _isFixAlerted;

    /// <summary>The core checks the code's patches also when they look well.</summary>
    bool _forceVerifyCodeUpdate = true;

    bool _isResourceMetaDownloaded;
    int _refusedLists;

    /// <summary>Bytes that the player was told of.</summary>
    ulong _codeUpdateSize, _resourceSize;

    UpdateArgs? _updateArgs;

    // How far the bar has come.
    float _maxGlobbinTaskProgress, _porpexDownloadProgress;

    public HotUpdatePlugin()
    {
        listening?.Listen(false);
        listening = this;
        Listen(true);
    }

    public event EventHandler<UpdatedEventArgs>? OnUpdated;
    public event EventHandler<UpdateArgs>? OnUpdateFetched;

    public string[] Capabilities => ["HotUpdate", "FetchUpdate"];

    public void OnGameInit() { }
    public void OnGameFocus(bool isFocus) { }
    public void OnGameTerminal() { }

    public void OnGameUpdate(float deltaTime)
    {
        PorpexPlugin.DrivePlugin(Time.DeltaTime);
        GlobbinPlugin.DrivePlugin(Time.DeltaTime);
    }

    public void EnableGray(string userID) => PorpexPlugin.EnableGray(userID, null);

    public void Update() => Begin(Purpose.Update);

    /// <summary>Repairs without asking.</summary>
    public void Restore() => Begin(Purpose.Restore);

    public void FetchUpdate()
    {
        ZDebug.LogProduct("[HotUpdate]FetchUpdate");
        _shouldCancelUpdate = false;
        (_currentPurpose, _currentStage, _updateArgs) = (Purpose.FetchNewVersion, Stage.None, null);
        GoNextStage(false, false).Forget();
    }

    void Begin(Purpose purpose)
    {
        ZDebug.LogProduct($"[HotUpdate]{purpose}");
        RemoveOldPatches(purpose);
        _shouldCancelUpdate = _isResourceMetaDownloaded = false;
        _isDownloadAlerted = _isFixAlerted = _forceVerifyCodeUpdate = purpose == Purpose.Restore;
        _codeUpdateSize = _resourceSize = 0;
        _refusedLists = 0;
        (_currentPurpose, _currentStage, _updateArgs) = (purpose, Stage.None, null);
        GoNextStage(false, false).Forget();
    }

    /// <summary>Patches of the code belong to one version of the program.</summary>
    static void RemoveOldPatches(Purpose purpose)
    {
        var folder = PorpexPlugin.DownloadPath;
        if (!string.IsNullOrEmpty(GameContext.KodelVersion) && GameContext.KodelVersion.StartsWith(GameContext.AppVersion, StringComparison.Ordinal) || !Directory.Exists(folder))
            return;
        try
        {
            Directory.Delete(folder, true);
            ZDebug.LogProduct($"[HotUpdate]{purpose} - Deleted {folder}");
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            ZDebug.LogError(e);
        }
    }

    void Listen(bool on)
    {
        PorpexPlugin.OnNewVersion -= PorpexPlugin_OnNewVersion;
        PorpexPlugin.OnProgressChanged -= PorpexPlugin_OnProgressChanged;
        PorpexPlugin.OnError -= PorpexPlugin_OnError;
        PorpexPlugin.OnCompleted -= PorpexPlugin_OnCompleted;
        if (!on)
            return;
        PorpexPlugin.OnNewVersion += PorpexPlugin_OnNewVersion;
        PorpexPlugin.OnProgressChanged += PorpexPlugin_OnProgressChanged;
        PorpexPlugin.OnError += PorpexPlugin_OnError;
        PorpexPlugin.OnCompleted += PorpexPlugin_OnCompleted;
    }

    void FireOnUpdated(bool isSuccess)
    {
        ZDebug.LogProduct($"[HotUpdate]FireOnUpdated - isSuccess:{isSuccess}");
        UpdaterUI.ShowProgressBar(false, "", 0, "");
        LeaveService();
        if (isSuccess)
            GameContext.SetupVersion();
        OnUpdated?.Invoke(this, new(isSuccess));
    }

    void FireOnUpdateFetched()
    {
        ZDebug.LogProduct(_updateArgs == null ? "[HotUpdate]FireOnUpdateFetched - args is null" : "[HotUpdate]FireOnUpdateFetched");
        LeaveService();
        OnUpdateFetched?.Invoke(this, _updateArgs ?? UpdateArgs.CreateDefaultArgs());
    }

    /// <summary>It may end by itself from now on.</summary>
    void LeaveService()
    {
        GlobbinPlugin.AutoInitAndUninitGlobbinServices = true;
        GlobbinPlugin.OnInitProgressChanged -= GlobbinPlugin_OnInitProgressChanged;
        GlobbinPlugin.OnInitCompleted -= GlobbinPlugin_OnInitCompleted;
    }
}
