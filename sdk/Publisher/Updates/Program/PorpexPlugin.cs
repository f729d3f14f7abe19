using DAraz;
using Halvor.Plugins.HotUpdate;
using Nimbra.Porpex;
using Orvex;
using Orvex.Core;
using Orvex.Utility;

namespace Halvor.Plugins.Porpex;

/// <summary>Asks the publisher for a newer program and for patches of the code, one after the other. It decides nothing itself.</summary>
public sealed partial class PorpexPlugin : PorpexCallBackInterface, PorpexDateInterface
{
    static PorpexPlugin? _instance;
    static PorpexFactory? _porpexFactory;
    static PorpexMgrInterface? _porpexMgr;
    static string? _grayUserID, _grayWorldID;
    static bool _isPaused;

    /// <summary>Somebody has to decide whether to go on.</summary>
    public static event EventHandler<NewVersionArgs>? OnNewVersion;

    public static event EventHandler<ProgressArgs>? OnProgressChanged;

    /// <inheritdoc cref="OnNewVersion"/>
    public static event EventHandler<MessageArgs>? OnError;

    /// <summary>Once for each update that was started.</summary>
    public static event EventHandler<CompleteArgs>? OnCompleted;

    /// <summary>Patches of the code go here.</summary>
    public static string DownloadPath => ZPath.GetCSharpUpdatePath();

    public static PorpexCallBackInterface PorpexCallbackInstance => _instance ??= new();
    public static PorpexDateInterface PorpexDateInstance => _instance ??= new();

    public static bool UpdateApp() => StartUpdate(UpdateInitType.UpdateInitType_OnlyProgram);
    public static bool UpdateResources() => StartUpdate(UpdateInitType.UpdateInitType_OnlySource);
    public static bool RestoreResources() => StartUpdate(UpdateInitType.UpdateInitType_SourceCheckAndSync);

    /// <summary>From now on the user takes part in trials of new versions.</summary>
    public static void EnableGray(string? userID, string? worldID) => (_grayUserID, _grayWorldID) = (userID, worldID);

    /// <returns>False when nothing was started; then nobody is called back.</returns>
    public static bool StartUpdate(UpdateInitType type)
    {
        if (_porpexMgr != null)
        {
            ZDebug.LogError($"[PorpexPlugin]StartUpdate - Porpex Manager exist! Type:{type}");
            return false;
        }
        var manager = _porpexMgr = (_porpexFactory ?? new()).CreatePorpexMgr(PorpexCallbackInstance, PorpexDateInstance)!;
        _porpexFactory = null;
        var request = new UpdateInitInfo
        {
            updateInitType = type,
            gameUpdateUrl = NimbraPlugin.PorpexURL,
            updateChannelId = GameContext.PorpexChannel,
            connectorType = 2,
        };
        if (!string.IsNullOrWhiteSpace(_grayUserID))
        {
            ZDebug.LogProduct("[PorpexPlugin]StartUpdate - Gray UserID:" + _grayUserID);
            (request.userId, request.grayUpdate) = (_grayUserID, true);
        }
        if (!string.IsNullOrWhiteSpace(_grayWorldID))
        {
            ZDebug.LogProduct("[PorpexPlugin]StartUpdate - Gray WorldID:" + _grayWorldID);
            (request.worldId, request.grayUpdate) = (_grayWorldID, true);
        }
        var language = LocalUserDataManager.GetInt(LocalUserDataManager.LocalUserDataType.Device, GameContext.LanguagePrefsKey, GameContext.DefaultLanguageIdx);
        return manager.InitUpdateMgr(request, false, language == 0 ? StringInitType.Chinese : StringInitType.English)
            ? manager.StartUpdateService() || Refuse("Start update services failed!", "StartUp")
            : Refuse("Init Porpex Manager failed!", "Init");

        bool Refuse(string reason, string step)
        {
            Fail($"StartUpdate - {reason} Type:{type}", step);
            // It may hold a core that has begun.
            manager.StopUpdateService();
            _porpexMgr = null;
            return false;
        }
    }

    public static void DrivePlugin(float deltaTime) => _porpexMgr?.DriveUpdateService();

    /// <summary>The update ends, and begins again with <see cref="Resume"/>.</summary>
    public static void Pause()
    {
        if (_porpexMgr == null)
            return;
        ZDebug.LogProduct("[PorpexPlugin]Pause");
        _porpexMgr.StopUpdateService();
        _isPaused = true;
    }

    public static void Resume()
    {
        if (_porpexMgr == null)
            return;
        ZDebug.LogProduct("[PorpexPlugin]Resume");
        _porpexMgr.StartUpdateService();
    }

    public static void Stop()
    {
        if (_instance == null)
            return;
        ZDebug.LogProduct("[PorpexPlugin]Stop");
        _instance.StopUpdate(false, 0);
    }

    public bool StopUpdate(bool isSuccess, uint code)
    {
        if (_porpexMgr == null)
        {
            ZDebug.LogError("[PorpexPlugin]StopUpdate - Porpex manager not exist");
            return false;
        }
        if (!_porpexMgr.StopUpdateService())
            return Fail("StopUpdate - Stop failed", "Stop");
        if (!_porpexMgr.UninitUpdateMgr())
            return Fail("StopUpdate - Uninit failed", "Uninit");
        (_porpexMgr, _isPaused) = (null, false);
        OnCompleted?.Invoke(this, new(isSuccess, code));
        return true;
    }

    static bool Fail(string reason, string step)
    {
        var message = "[PorpexPlugin]" + reason;
        ZDebug.LogError(message);
        HotUpdatePlugin.ReportError(message, $"HotUpdatePlugin_Porpex_{step}_Failed");
        return false;
    }
}
