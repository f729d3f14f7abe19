/*
 * Receives the results, progress, file entries and version details that the resource core reports.
 * The calls come through the delegates of QMRSGlobbinPluginCallBack, which pass the arguments on
 * unchanged, and GlobbinPluginUpdate is where the core gets its turn to make them.
 */
namespace QMRSMobile;

/// <summary>Hears the resource core.</summary>
public interface QMRSMobileGlobbinCallbackInterface
{
    void OnGlobbinInitReturn(bool isSuccess, uint errorCode);
    /// <summary>
    /// The size so far comes before the total, here and in the other progress calls of this
    /// interface.
    /// </summary>
    void OnGlobbinInitProgress(uint stage, ulong nowSize, ulong totalSize);
    void OnGlobbinDownloadReturn(ulong taskId, ulong fileid, bool isSuccess, uint errorCode);
    void OnGlobbinDownloadProgress(ulong taskId, ulong nowSize, ulong totalSize);
    void OnGlobbinRestoreReturn(bool isSuccess, uint errorCode);
    void OnGlobbinRestoreProgress(uint stage, ulong nowSize, ulong totalSize);
    void OnGlobbinDownloadBatchReturn(ulong batchTaskId, ulong fileid, bool isSuccess, uint errorCode, uint batchType, string strRet);
    void OnGlobbinDownloadBatchProgress(ulong batchTaskId, ulong nowSize, ulong totalSize);
    void OnGlobbinDownloadIOSBackgroundDone();
    void OnGlobbinFileListItem(string strFileName, uint fileStatus);
    void OnGlobbinExtractProgress(ulong taskId, ulong nowSize, ulong totalSize);
    void OnGlobbinVersionInfo(GLOBBINVERSIONINFO versionInfo, string strCustom, string strDesc);
}
