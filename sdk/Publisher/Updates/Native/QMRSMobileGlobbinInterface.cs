namespace QMRSMobile;

/// <summary>The resource core. A number of all ones is no file and no task.</summary>
public interface QMRSMobileGlobbinInterface
{
    bool GlobbinPluginInit(QMRSMobileGlobbinCallbackInterface cb, string config);
    void GlobbinPluginUninit();

    /// <summary>Lets the core call back.</summary>
    void GlobbinPluginUpdate();

    ulong GlobbinPluginGetFileId(string filepath);
    ulong GlobbinPluginGetFileSizeCompressed(ulong fileId);
    ulong GlobbinPluginGetFileSizeDownloaded(ulong fileId);
    ulong GlobbinPluginStartRestoreFiles(uint priority);
    bool GlobbinPluginRemoveTask(ulong taskId);
    double GlobbinPluginGetCurrentSpeed();
    void GlobbinPluginPrepare4DownloadBatchList();
    bool GlobbinPluginAddBatchListItem(ulong fileId);
    ulong GlobbinPluginDownloadBatchList(bool forceSync, uint priority);
    bool GlobbinPluginPauseTask(ulong taskId);
    bool GlobbinPluginResumeTask(ulong taskId);
}
