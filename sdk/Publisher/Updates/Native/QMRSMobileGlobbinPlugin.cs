/*
 * Wraps the native manager of the resource core behind QMRSMobileGlobbinInterface. The order is
 * CreateCppGlobbinMgr, GlobbinPluginInit, then GlobbinPluginUpdate again and again so that the
 * core can call back, and at the end GlobbinPluginUninit before DestoryCppGlobbinMgr. The other
 * methods check the manager's handle and forward to the core, or return a neutral value when there
 * is none.
 */
using System.Text;
using VeltEngine.Platform;

namespace QMRSMobile;

/// <summary>The resource core from its start to its end. Without a manager it answers that there is nothing.</summary>
public sealed unsafe class QMRSMobileGlobbinPlugin : QMRSMobileGlobbinInterface
{
    /// <summary>
    /// Zero means no manager, and the methods below test for it before they call the core.
    /// </summary>
    nint mCppGlobbinMgr;
    /// <summary>
    /// Keeps the callback object reachable while the core uses it; otherwise its finalizer could
    /// destroy the native side in the middle of a run.
    /// </summary>
    QMRSGlobbinPluginCallBack? mCallback;

    public void CreateCppGlobbinMgr() => mCppGlobbinMgr = NimbraLibrary.CreateGlobbinManager();

    /// <summary>
    /// GlobbinPluginUninit has to run first: once the handle is zero it returns early and no longer
    /// releases the callback.
    /// </summary>
    public void DestoryCppGlobbinMgr()
    {
        if (mCppGlobbinMgr != 0)
            NimbraLibrary.DestoryGlobbinManager(mCppGlobbinMgr);
        mCppGlobbinMgr = 0;
    }

    public bool GlobbinPluginInit(QMRSMobileGlobbinCallbackInterface cb, string config)
    {
        mCallback = new(cb);
        mCallback.CreateCppGlobbinCallBack();
        if (mCppGlobbinMgr == 0)
            return false;
        // The core gets the length in bytes, which differs from the length of the string as soon
        // as config holds characters outside ASCII.
        var buffer = Encoding.UTF8.GetBytes(config);
        // The array is pinned just for the call, so the pointer is good only until it returns. An
        // empty config gives a null pointer with length 0.
        fixed (byte* bytes = buffer)
            return NimbraLibrary.InitGlobbinManager(mCppGlobbinMgr, mCallback.Handle, (uint)buffer.Length, bytes);
    }

    public void GlobbinPluginUninit()
    {
        if (mCppGlobbinMgr == 0)
            return;
        // The core is shut down before its callback is deleted, so that it has no chance to call a
        // listener whose handle is already freed.
        NimbraLibrary.UninitGlobbinManager(mCppGlobbinMgr);
        mCallback?.DeleteCppVersionCallBack();
        mCallback = null;
    }

    public void GlobbinPluginUpdate()
    {
        if (mCppGlobbinMgr != 0)
            NimbraLibrary.GlobbinManagerUpdate(mCppGlobbinMgr);
    }

    /// <summary>
    /// All ones stands for no file, as the interface says; zero would look like a real number.
    /// </summary>
    public ulong GlobbinPluginGetFileId(string filepath) => mCppGlobbinMgr == 0 ? ulong.MaxValue : NimbraLibrary.GlobbinManagerGetFileId(mCppGlobbinMgr, filepath);
    public ulong GlobbinPluginGetFileSizeCompressed(ulong fileId) => mCppGlobbinMgr == 0 ? 0 : NimbraLibrary.GlobbinManagerGetFileSizeCompressed(mCppGlobbinMgr, fileId);
    public ulong GlobbinPluginGetFileSizeDownloaded(ulong fileId) => mCppGlobbinMgr == 0 ? 0 : NimbraLibrary.GlobbinManagerGetFileSizeDownloaded(mCppGlobbinMgr, fileId);
    public ulong GlobbinPluginStartRestoreFiles(uint priority) => mCppGlobbinMgr == 0 ? ulong.MaxValue : NimbraLibrary.GlobbinManagerStartRestoreFiles(mCppGlobbinMgr, priority);
    public bool GlobbinPluginRemoveTask(ulong taskId) => mCppGlobbinMgr != 0 && NimbraLibrary.GlobbinManagerRemoveTask(mCppGlobbinMgr, taskId);
    public double GlobbinPluginGetCurrentSpeed() => mCppGlobbinMgr == 0 ? 0 : NimbraLibrary.GlobbinManagerGetCurrentSpeed(mCppGlobbinMgr);

    public void GlobbinPluginPrepare4DownloadBatchList()
    {
        if (mCppGlobbinMgr != 0)
            NimbraLibrary.GlobbinManagerPrepare4DownloadBatchList(mCppGlobbinMgr);
    }

    public bool GlobbinPluginAddBatchListItem(ulong fileId) => mCppGlobbinMgr != 0 && NimbraLibrary.GlobbinManagerAddBatchListItem(mCppGlobbinMgr, fileId);

    /// <summary>
    /// The list is built first, with GlobbinPluginPrepare4DownloadBatchList and then
    /// GlobbinPluginAddBatchListItem for the files; this call turns it into a task.
    /// </summary>
    public ulong GlobbinPluginDownloadBatchList(bool forceSync, uint priority) =>
        mCppGlobbinMgr == 0 ? ulong.MaxValue : NimbraLibrary.GlobbinManagerDownloadBatchList(mCppGlobbinMgr, forceSync, priority);

    public bool GlobbinPluginPauseTask(ulong taskId) => mCppGlobbinMgr != 0 && NimbraLibrary.GlobbinManagerPauseTask(mCppGlobbinMgr, taskId);
    public bool GlobbinPluginResumeTask(ulong taskId) => mCppGlobbinMgr != 0 && NimbraLibrary.GlobbinManagerResumeTask(mCppGlobbinMgr, taskId);
}
