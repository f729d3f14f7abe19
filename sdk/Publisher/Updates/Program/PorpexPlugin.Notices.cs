using System.Text.Json;
using DAraz;
using Halvor.Plugins.HotUpdate;
using Nimbra.Porpex;
using Orvex;
using Orvex.Core;
using Orvex.Utility;
using QMRSMobile;
using VeltEngine;
using VeltEngine.Platform;

namespace Halvor.Plugins.Porpex;

partial class PorpexPlugin
{
    const string InstallerClassName = "com.halvor.porpex.Installer";

    public void OnNoticeNewVersionInfo(NewVersionInfo newVersionInfo)
    {
        var info = newVersionInfo;
        ZDebug.LogProduct($"[PorpexPlugin]OnNoticeNewVersionInfo - Ver:{info.versionStr} Type:{info.updateType} IsForce:{info.isForce} IsCurrentNewest:{info.isCurrentNewest} UserDefine:{info.userDefineStr} FileInfo:{info.fileInfoStr}");
        if (info.isCurrentNewest)
        {
            StopUpdate(true, 0);
            return;
        }
        if (_isPaused)
        {
            _isPaused = false;
            _porpexMgr!.Continue();
            return;
        }
        // Programs are replaced by whoever sold them.
        var isProgram = info.updateType == UpdateType.UpdateType_Program;
        var store = isProgram ? ReadStore(info.userDefineStr) : null;
        OnNewVersion?.Invoke(this, new(info.versionStr, info.needDownloadSize, info.isForce, isProgram, isProgram, info.userDefineStr, goOn =>
        {
            if (!goOn)
            {
                ZDebug.LogProduct("[PorpexPlugin]OnNoticeNewVersionInfo - Cancel Update");
                StopUpdate(false, 0);
            }
            else if (isProgram)
                OpenStore(store);
            else
                _porpexMgr?.Continue();
        }));
    }

    static string? ReadStore(string? text)
    {
        if (string.IsNullOrEmpty(text))
            return null;
        try
        {
            using var json = JsonDocument.Parse(text);
            return json.RootElement.TryGetProperty("m_custom_str", out var store) ? store.GetString() : null;
        }
        catch (Exception e) when (e is JsonException or InvalidOperationException)
        {
            ZDebug.LogError("[PorpexPlugin]OnNoticeNewVersionInfo - Deserialize user define failed: {0}", e);
            return null;
        }
    }

    void OpenStore(string? address)
    {
        ZDebug.LogProduct("[PorpexPlugin]OnNoticeNewVersionInfo - Continue to App Store");
        StopUpdate(true, 0);
        if (string.IsNullOrEmpty(address))
        {
            ZDebug.LogError("[PorpexPlugin]OnNoticeNewVersionInfo - Store URL is null/empty");
            return;
        }
        ZDebug.LogProduct("[PorpexPlugin]OnNoticeNewVersionInfo - Open URL: " + address);
        if (Application.OpenUrl(address))
            Application.Quit();
    }

    /// <summary>Who hears of it looks up the text of the stage himself.</summary>
    public void OnUpdateProgressInfo(VERSIONSTAGE curVersionStage, string msg, ulong nowSize, ulong totalSize, bool isDownloading)
    {
        var speed = _porpexMgr?.GetCurrentDownSpeed() ?? 0;
        OnProgressChanged?.Invoke(this, new(speed, nowSize, totalSize, isDownloading, curVersionStage.ToString()));
    }

    public void OnUpdateMessageBoxInfo(string msg, MessageBoxType msgBoxType, bool isError, uint errorCode)
    {
        var message = $"[PorpexPlugin]OnUpdateMessageBoxInfo - msg:{msg} type:{msgBoxType} isError:{isError} code:{errorCode}";
        ZDebug.LogError(message);
        HotUpdatePlugin.ReportError(message, $"HotUpdatePlugin_Porpex_OnUpdateMessageBoxInfo_{errorCode}");
        if (OnError == null)
            StopUpdate(false, errorCode);
        else
            OnError(this, new(msg, errorCode, again =>
            {
                if (again)
                    _porpexMgr?.Continue();
                else
                    StopUpdate(false, errorCode);
            }));
    }

    public void OnNoticeInstallApk(string apkPath)
    {
        ZDebug.LogProduct($"[PorpexPlugin]OnNoticeInstallApk - Path:{apkPath}");
        InstallAPK(apkPath);
        StopUpdate(true, 0);
    }

    public bool InstallAPK(string path)
    {
        using var activity = PlatformBridge.Activity;
        using var installer = new PlatformClass(InstallerClassName);
        var result = installer.CallStatic<int>("installAPK", path, activity);
        if (result == 0)
            ZDebug.LogProduct("[PorpexPlugin]InstallAPK - Success");
        else
            ZDebug.LogError("[PorpexPlugin]InstallAPK - Failed: {0}", result);
        return result == 0;
    }

    public void OnNoticeUpdateSuccess()
    {
        ZDebug.LogProduct("[PorpexPlugin]OnNoticeUpdateSuccess");
        StopUpdate(true, 0);
    }

    public void OnNoticeChangeSourceVersion(string newVersionStr) => ZDebug.LogProduct($"[PorpexPlugin]OnNoticeChangeSourceVersion {newVersionStr}");
    public void OnNoticeFirstExtractSuccess() => ZDebug.LogProduct("[PorpexPlugin]OnNoticeFirstExtractSuccess");
    public void OnNoticeServerCfgInfo(string config) => ZDebug.LogProduct($"[PorpexPlugin]OnNoticeServerCfgInfo:{config}");
    public void OnActionMsgArrive(string msg) => ZDebug.LogProduct($"[PorpexPlugin]OnActionMsgArrive:{msg}");

    public byte OnNoticeSourceExtract()
    {
        ZDebug.LogProduct("[PorpexPlugin] OnNoticeSourceExtract");
        return 1;
    }

    public byte OnNoticeNextAction(NOTICEACTIONTYPE type)
    {
        ZDebug.LogProduct($"[PorpexPlugin]OnNoticeNextAction - ActionType:{type}");
        return 1;
    }

    public string GetUpdateTempPath() => ZPath.PersistentDataPath + "/PorpexTmp";
    public string GetUpdateSourceSavePath() => DownloadPath;
    public string GetUpdateLudrinPath() => ZPath.PersistentDataPath + "/Ludrin";

    public string GetCurrentSourceVersion()
    {
        ZDebug.LogProduct($"[PorpexPlugin]GetCurrentSourceVersion - SourceVersion {GameContext.Version}");
        return GameContext.Version;
    }

    public string GetCurrentProgramVersion()
    {
        var version = GameContext.AppVersion + ".0";
        ZDebug.LogProduct($"[PorpexPlugin]GetCurrentProgramVersion - ProgramVersion {version}");
        return version;
    }
}
