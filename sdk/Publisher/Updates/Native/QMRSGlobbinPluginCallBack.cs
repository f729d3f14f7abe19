/*
 * Passes calls from the native resource core on to a managed listener. The constructor takes a
 * garbage collector handle on the listener, and CreateCppGlobbinCallBack gives the core that
 * handle as a number, together with the static delegates. The core hands the number back as the
 * receiver of a call, and At turns it into the listener again. DeleteCppVersionCallBack ends the
 * link, called by the owner or else by the finalizer.
 */
using System.Runtime.InteropServices;
using VeltEngine.Platform;

namespace QMRSMobile;

/// <summary>Leads the resource core's calls to who hears them, and keeps him alive as long.</summary>
public sealed class QMRSGlobbinPluginCallBack(QMRSMobileGlobbinCallbackInterface imp)
{
    // The core keeps the functions, one set for all starts.
    static readonly OnInitReturnFunc onInitReturn = (receiver, isSuccess, code) => At(receiver).OnGlobbinInitReturn(isSuccess, code);
    static readonly OnInitProgresFunc onInitProgress = (receiver, stage, now, total) => At(receiver).OnGlobbinInitProgress(stage, now, total);
    static readonly OnDownloadReturnFunc onDownloadReturn = (receiver, task, file, isSuccess, code) => At(receiver).OnGlobbinDownloadReturn(task, file, isSuccess, code);
    static readonly OnDownloadProgressFunc onDownloadProgress = (receiver, task, now, total) => At(receiver).OnGlobbinDownloadProgress(task, now, total);
    static readonly OnRestoreReturnFunc onRestoreReturn = (receiver, isSuccess, code) => At(receiver).OnGlobbinRestoreReturn(isSuccess, code);
    static readonly OnRestoreProgresFunc onRestoreProgress = (receiver, stage, now, total) => At(receiver).OnGlobbinRestoreProgress(stage, now, total);
    static readonly OnDownloadBatchReturnFunc onDownloadBatchReturn = (receiver, task, file, isSuccess, code, type, text) =>
        At(receiver).OnGlobbinDownloadBatchReturn(task, file, isSuccess, code, type, text);
    static readonly OnDownloadBatchProgressFunc onDownloadBatchProgress = (receiver, task, now, total) => At(receiver).OnGlobbinDownloadBatchProgress(task, now, total);
    static readonly OnDownloadIOSBackgroundDoneFunc onDownloadIOSBackgroundDone = receiver => At(receiver).OnGlobbinDownloadIOSBackgroundDone();
    static readonly OnGlobbinFileListItemFunc onGlobbinFileListItem = (receiver, name, status) => At(receiver).OnGlobbinFileListItem(name, status);
    static readonly OnExtractProgressFunc onExtractProgress = (receiver, task, now, total) => At(receiver).OnGlobbinExtractProgress(task, now, total);
    /// <summary>
    /// The info arrives by reference from the core, but the listener takes it by value.
    /// </summary>
    static readonly OnVersionInfoFunc onVersionInfo = (nint receiver, in GLOBBINVERSIONINFO info, string custom, string text) =>
        At(receiver).OnGlobbinVersionInfo(info, custom, text);

    /// <summary>
    /// A normal handle is a root for the garbage collector, so imp stays reachable until Free, even
    /// if nothing else refers to it.
    /// </summary>
    readonly nint pManagedObject = GCHandle.ToIntPtr(GCHandle.Alloc(imp));
    /// <summary>
    /// Zero before the native object is made and again after it is destroyed.
    /// </summary>
    nint mCallBack;

    /// <summary>
    /// Covers an owner that dropped the object without deleting it; after an explicit delete
    /// mCallBack is zero and nothing happens.
    /// </summary>
    ~QMRSGlobbinPluginCallBack() => DeleteCppVersionCallBack();

    internal nint Handle => mCallBack;

    public void CreateCppGlobbinCallBack() => mCallBack = NimbraLibrary.CreateGlobbinCallBack(
        onInitReturn, onInitProgress, onDownloadReturn, onDownloadProgress, onRestoreReturn, onRestoreProgress, onDownloadBatchReturn, onDownloadBatchProgress,
        onDownloadIOSBackgroundDone, onGlobbinFileListItem, onExtractProgress, onVersionInfo, pManagedObject);

    public void DeleteCppVersionCallBack()
    {
        // Makes a second call do nothing, so the handle is not freed twice.
        if (mCallBack == 0)
            return;
        // The handle is read back out of the native object, so this has to come before that object
        // is destroyed.
        GCHandle.FromIntPtr(NimbraLibrary.GetGlobbinCallBackGCHandle(mCallBack)).Free();
        NimbraLibrary.DestroyGlobbinCallBack(mCallBack);
        mCallBack = 0;
    }

    /// <summary>
    /// Works only while the handle is allocated, that is until DeleteCppVersionCallBack frees it.
    /// </summary>
    static QMRSMobileGlobbinCallbackInterface At(nint receiver) => (QMRSMobileGlobbinCallbackInterface)GCHandle.FromIntPtr(receiver).Target!;
}
