using DAraz;
using Nimbra.Globbin;
using Orvex;

namespace Halvor.Plugins.Globbin;

partial class GlobbinPlugin
{
    partial class GlobbinTask
    {
        /// <summary>Hears the core during one run of the service.</summary>
        public sealed class GlobbinCallback : IGlobbinCallBack
        {
            public void OnInitReturn(bool isSuccess, uint errorCode)
            {
                var message = $"onInitReturn - Code:{errorCode}";
                IsGlobbinServicesInited = isSuccess;
                if (isSuccess)
                    ZDebug.LogProduct("[GlobbinPlugin]" + message);
                else
                {
                    Fail(message, $"OnInitReturn_{errorCode}");
                    _globbinMgr = null;
                }
                OnInitCompleted?.Invoke(this, new(isSuccess, errorCode));
                for (var left = _penndingTasks.Count; left > 0 && _penndingTasks.TryDequeue(out var task); left--)
                    if (isSuccess)
                        task.StartGlobbinTask();
                    else
                        task.SetStatus(ResourceDownloadTaskStatus.Failed, errorCode);
            }

            public void OnInitProgress(GlobbinInitStage stage, ulong nowSize, ulong totalSize)
            {
                OnInitProgressChanged?.Invoke(this, new(nowSize, totalSize));
                foreach (var task in _penndingTasks)
                    task.SetProgress(nowSize, totalSize);
            }

            public void OnRestoreProgress(GlobbinRestoreStage stage, ulong nowSize, ulong totalSize)
            {
                // A service that can repair checks all files while it starts.
                if (stage == GlobbinRestoreStage.PIS_CheckFilelistMd5 && !IsGlobbinServicesInited)
                    OnInitProgress(GlobbinInitStage.PIS_UpdateFileList, nowSize, totalSize);
            }

            public void OnRestoreReturn(bool isSuccess, uint errorCode) => Log(isSuccess, $"OnRestoreReturn - Code:{errorCode}", $"OnRestoreReturn_{errorCode}");

            public void OnDownloadReturn(ulong taskId, ulong fileid, bool isSuccess, uint errorCode) =>
                Log(isSuccess, $"OnDownloadReturn - Code:{errorCode} FileID: {fileid} TaskID: {taskId}", $"OnDownloadReturn_{errorCode}");

            public void OnDownloadBatchProgress(ulong batchTaskId, ulong nowSize, ulong totalSize) =>
                _downloadingTasks.GetValueOrDefault(batchTaskId)?.SetProgress(nowSize, totalSize);

            public void OnDownloadBatchReturn(ulong batchTaskId, ulong fileid, bool isSuccess, uint errorCode, GlobbinBatchDownloadType batchType, string strRet)
            {
                if (batchType != GlobbinBatchDownloadType.PBT_BatchTask)
                {
                    // One file of many.
                    if (!isSuccess)
                        ZDebug.LogError($"[GlobbinPlugin]OnDownloadBatchReturn - TaskID:{batchTaskId} File:{fileid} BatchType: {batchType} Code:{errorCode} Ret:{strRet}");
                    return;
                }
                _downloadingTasks.Remove(batchTaskId, out var task);
                Log(isSuccess, $"OnDownloadBatchReturn - TaskID:{batchTaskId} Name:{task?.Name} BatchType: {batchType} Code:{errorCode} Ret:{strRet}", $"OnDownloadBatchReturn_{errorCode}");
                if (task == null)
                    ZDebug.LogError("[GlobbinPlugin]OnDownloadBatchReturn - Get task failed! ID:{0}", batchTaskId);
                if (_globbinMgr?.RemoveTask(batchTaskId) != true)
                    ZDebug.LogError($"[GlobbinPlugin]OnRestoreReturn - TaskID:{batchTaskId} TaskName:{task?.Name} Remove failed");
                task?.SetStatus(isSuccess ? ResourceDownloadTaskStatus.Done : ResourceDownloadTaskStatus.Failed, errorCode);
            }

            public void OnDownloadProgress(ulong taskId, ulong nowSize, ulong totalSize) { }
            public void OnGlobbinFileListItem(string fileName, GlobbinFileListStatus st) { }
            public void OnExtractProgress(ulong taskId, ulong nowSize, ulong totalSize) { }
            public void OnVersionInfo(GlobbinVersionInfo versinInfo) { }

            static void Log(bool isSuccess, string message, string key)
            {
                if (isSuccess)
                    ZDebug.LogProduct("[GlobbinPlugin]" + message);
                else
                    Fail(message, key);
            }
        }
    }
}
