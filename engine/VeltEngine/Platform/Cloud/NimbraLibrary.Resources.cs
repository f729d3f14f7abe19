/*
 * Offers an IGlobbinCore as flat static entries that know objects only by the handles from Hold. A
 * caller makes the callbacks and the manager, joins them in InitGlobbinManager and then calls
 * GlobbinManagerUpdate repeatedly, because the core reports only while it is polled. The other
 * entries find the core with At and pass the call on without checks of their own.
 * UninitGlobbinManager comes before the manager's handle is released.
 */
using System.Text;
using QMRSMobile;

namespace VeltEngine.Platform;

static unsafe partial class NimbraLibrary
{
    /// <summary>What stands behind the entries for single files; the program decides.</summary>
    public static Func<IGlobbinCore>? MakeGlobbinCore { get; set; }

    /// <summary>
    /// Gives 0 when no factory is set or it makes nothing. Callers must test for that, since At
    /// throws on 0.
    /// </summary>
    public static nint CreateGlobbinManager() => Hold(MakeGlobbinCore?.Invoke());
    /// <summary>
    /// Frees the handle only and does not call End on the core.
    /// </summary>
    public static void DestoryGlobbinManager(nint manager) => Release(manager);

    /// <summary>
    /// The length counts bytes, not characters, and no closing 0 is needed. The core receives the
    /// callback record itself, not its handle.
    /// </summary>
    public static bool InitGlobbinManager(nint manager, nint callBack, uint length, byte* configuration) =>
        At<IGlobbinCore>(manager).Init(At<GlobbinCallBacks>(callBack), Encoding.UTF8.GetString(configuration, (int)length));

    public static void UninitGlobbinManager(nint manager) => At<IGlobbinCore>(manager).End();
    public static void GlobbinManagerUpdate(nint manager) => At<IGlobbinCore>(manager).Poll();
    public static ulong GlobbinManagerGetFileId(nint manager, string filePath) => At<IGlobbinCore>(manager).FindFile(filePath);
    public static ulong GlobbinManagerGetFileSizeCompressed(nint manager, ulong fileId) => At<IGlobbinCore>(manager).SizeOf(fileId);
    public static ulong GlobbinManagerGetFileSizeDownloaded(nint manager, ulong fileId) => At<IGlobbinCore>(manager).LoadedOf(fileId);
    public static ulong GlobbinManagerStartRestoreFiles(nint manager, uint priority) => At<IGlobbinCore>(manager).Restore(priority);
    public static bool GlobbinManagerRemoveTask(nint manager, ulong taskId) => At<IGlobbinCore>(manager).Remove(taskId);
    public static double GlobbinManagerGetCurrentSpeed(nint manager) => At<IGlobbinCore>(manager).Speed;
    /// <summary>
    /// A batch needs this order: begin here, add each file with GlobbinManagerAddBatchListItem,
    /// then start with GlobbinManagerDownloadBatchList. The number from that last call is what
    /// pauses, resumes or removes the task.
    /// </summary>
    public static void GlobbinManagerPrepare4DownloadBatchList(nint manager) => At<IGlobbinCore>(manager).BeginBatch();
    public static bool GlobbinManagerAddBatchListItem(nint manager, ulong fileId) => At<IGlobbinCore>(manager).AddToBatch(fileId);
    public static ulong GlobbinManagerDownloadBatchList(nint manager, bool forceSync, uint priority) => At<IGlobbinCore>(manager).DownloadBatch(forceSync, priority);
    public static bool GlobbinManagerPauseTask(nint manager, ulong taskId) => At<IGlobbinCore>(manager).Pause(taskId);
    public static bool GlobbinManagerResumeTask(nint manager, ulong taskId) => At<IGlobbinCore>(manager).Resume(taskId);

    /// <summary>
    /// The handle keeps the record, and through it the delegates, from being collected until
    /// DestroyGlobbinCallBack.
    /// </summary>
    public static nint CreateGlobbinCallBack(
        OnInitReturnFunc onInitReturn, OnInitProgresFunc onInitProgress, OnDownloadReturnFunc onDownloadReturn, OnDownloadProgressFunc onDownloadProgress,
        OnRestoreReturnFunc onRestoreReturn, OnRestoreProgresFunc onRestoreProgress, OnDownloadBatchReturnFunc onDownloadBatchReturn,
        OnDownloadBatchProgressFunc onDownloadBatchProgress, OnDownloadIOSBackgroundDoneFunc onDownloadIOSBackgroundDone,
        OnGlobbinFileListItemFunc onGlobbinFileListItem, OnExtractProgressFunc onExtractProgress, OnVersionInfoFunc onVersionInfo, nint receiver) =>
        Hold(new GlobbinCallBacks(onInitReturn, onInitProgress, onDownloadReturn, onDownloadProgress, onRestoreReturn, onRestoreProgress, onDownloadBatchReturn,
            onDownloadBatchProgress, onDownloadIOSBackgroundDone, onGlobbinFileListItem, onExtractProgress, onVersionInfo, receiver));

    public static void DestroyGlobbinCallBack(nint callBack) => Release(callBack);
    /// <summary>
    /// Returns the receiver just as it was given at creation, not the handle of the record.
    /// </summary>
    public static nint GetGlobbinCallBackGCHandle(nint callBack) => At<GlobbinCallBacks>(callBack).Receiver;
}
