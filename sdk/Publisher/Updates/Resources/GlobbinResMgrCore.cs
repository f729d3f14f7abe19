using Orvex;
using QMRSMobile;

namespace Nimbra.Globbin;

/// <summary>Stands between the plugin and the resource core, of which each start gets another.</summary>
public sealed class GlobbinResMgrCore : IGlobbinMgrInterface, QMRSMobileGlobbinCallbackInterface
{
    const ulong None = ulong.MaxValue;

    IGlobbinCallBack? globbinCB;
    QMRSMobileGlobbinInterface? globbinPlugin;

    public bool InitResManager(GlobbinConfig? config, IGlobbinCallBack? cb)
    {
        if (cb == null || config == null)
            return false;
        // One that a failed start has left would work in the same folder.
        UnInitResManager();
        globbinPlugin = QMRSMobileGlobbin.CreateQMRSMobileGlobbinMgr();
        globbinCB = cb;
        return globbinPlugin.GlobbinPluginInit(this, GlobbinDocument.Write(config));
    }

    public void UnInitResManager()
    {
        globbinPlugin?.GlobbinPluginUninit();
        QMRSMobileGlobbin.DestroyQMRSMobileGlobbinMgr(globbinPlugin);
        globbinPlugin = null;
    }

    public void Update() => globbinPlugin?.GlobbinPluginUpdate();
    public ulong GetFileId(string filePath) => globbinPlugin?.GlobbinPluginGetFileId(filePath) ?? None;
    public ulong GetFileSizeCompressed(ulong fileId) => globbinPlugin?.GlobbinPluginGetFileSizeCompressed(fileId) ?? 0;
    public ulong GetFileSizeDownloaded(ulong fileId) => globbinPlugin?.GlobbinPluginGetFileSizeDownloaded(fileId) ?? 0;
    public ulong StartRestoreFiles(uint priority) => globbinPlugin?.GlobbinPluginStartRestoreFiles(priority) ?? None;
    public bool RemoveTask(ulong taskId) => globbinPlugin?.GlobbinPluginRemoveTask(taskId) ?? false;
    public double GetCurrentSpeed() => globbinPlugin?.GlobbinPluginGetCurrentSpeed() ?? 0;
    public bool PauseTask(ulong taskId) => globbinPlugin?.GlobbinPluginPauseTask(taskId) ?? false;
    public bool ResumeTask(ulong taskId) => globbinPlugin?.GlobbinPluginResumeTask(taskId) ?? false;

    /// <summary>Paths that the core does not know are left out.</summary>
    public ulong DownloadBatchList(List<string>? lst, bool forceSync, uint priority)
    {
        if (globbinPlugin == null || lst is not { Count: > 0 })
            return None;
        globbinPlugin.GlobbinPluginPrepare4DownloadBatchList();
        var hasAny = false;
        foreach (var path in lst)
            if (GetFileId(path) is var id && id != None)
                hasAny |= globbinPlugin.GlobbinPluginAddBatchListItem(id);
        return hasAny ? globbinPlugin.GlobbinPluginDownloadBatchList(forceSync, priority) : None;
    }

    public void OnGlobbinInitReturn(bool isSuccess, uint errorCode) => globbinCB?.OnInitReturn(isSuccess, errorCode);
    public void OnGlobbinInitProgress(uint stage, ulong nowSize, ulong totalSize) => globbinCB?.OnInitProgress((GlobbinInitStage)stage, nowSize, totalSize);
    public void OnGlobbinDownloadReturn(ulong taskId, ulong fileid, bool isSuccess, uint errorCode) => globbinCB?.OnDownloadReturn(taskId, fileid, isSuccess, errorCode);
    public void OnGlobbinDownloadProgress(ulong taskId, ulong nowSize, ulong totalSize) => globbinCB?.OnDownloadProgress(taskId, nowSize, totalSize);
    public void OnGlobbinRestoreReturn(bool isSuccess, uint errorCode) => globbinCB?.OnRestoreReturn(isSuccess, errorCode);
    public void OnGlobbinRestoreProgress(uint stage, ulong nowSize, ulong totalSize) => globbinCB?.OnRestoreProgress((GlobbinRestoreStage)stage, nowSize, totalSize);

    public void OnGlobbinDownloadBatchReturn(ulong batchTaskId, ulong fileid, bool isSuccess, uint errorCode, uint batchType, string strRet) =>
        globbinCB?.OnDownloadBatchReturn(batchTaskId, fileid, isSuccess, errorCode, (GlobbinBatchDownloadType)batchType, strRet);

    public void OnGlobbinDownloadBatchProgress(ulong batchTaskId, ulong nowSize, ulong totalSize) => globbinCB?.OnDownloadBatchProgress(batchTaskId, nowSize, totalSize);
    public void OnGlobbinDownloadIOSBackgroundDone() { }
    public void OnGlobbinFileListItem(string strFileName, uint fileStatus) => globbinCB?.OnGlobbinFileListItem(strFileName, (GlobbinFileListStatus)fileStatus);
    public void OnGlobbinExtractProgress(ulong taskId, ulong nowSize, ulong totalSize) => globbinCB?.OnExtractProgress(taskId, nowSize, totalSize);

    public void OnGlobbinVersionInfo(GLOBBINVERSIONINFO versionInfo, string strCustom, string strDesc) => globbinCB?.OnVersionInfo(new(
        $"{versionInfo.MajorVersion_Number}.{versionInfo.MinorVersion_Number}.{versionInfo.Revision_Number}.{versionInfo.DataVersion}", strCustom, strDesc));
}
