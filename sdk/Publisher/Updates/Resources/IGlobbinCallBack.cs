using Orvex;

namespace Nimbra.Globbin;

/// <summary>Hears the resource core.</summary>
public interface IGlobbinCallBack
{
    void OnInitReturn(bool isSuccess, uint errorCode);
    void OnInitProgress(GlobbinInitStage stage, ulong nowSize, ulong totalSize);
    void OnDownloadReturn(ulong taskId, ulong fileid, bool isSuccess, uint errorCode);
    void OnDownloadProgress(ulong taskId, ulong nowSize, ulong totalSize);
    void OnRestoreReturn(bool isSuccess, uint errorCode);
    void OnRestoreProgress(GlobbinRestoreStage stage, ulong nowSize, ulong totalSize);
    void OnDownloadBatchReturn(ulong batchTaskId, ulong fileid, bool isSuccess, uint errorCode, GlobbinBatchDownloadType batchType, string strRet);
    void OnDownloadBatchProgress(ulong batchTaskId, ulong nowSize, ulong totalSize);
    void OnGlobbinFileListItem(string fileName, GlobbinFileListStatus st);
    void OnExtractProgress(ulong taskId, ulong nowSize, ulong totalSize);
    void OnVersionInfo(GlobbinVersionInfo versinInfo);
}
