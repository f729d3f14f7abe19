/*
 * Passes calls from the native version core on to a managed listener. The listener is held by a
 * garbage collector handle whose number travels through the core and comes back as the receiver,
 * where At resolves it. Stage and action numbers are cast to their enums on the way, and the
 * listener's byte answers are returned to the core. DeleteCppVersionCallBack frees the handle and
 * the native object.
 */
using System.Runtime.InteropServices;
using VeltEngine.Platform;

namespace QMRSMobile;

/// <summary>Leads the version core's calls to who hears them, and keeps him alive as long.</summary>
public sealed class QMRSMobileVersionCallBack(QMRSMobileVersionCallBackInterface imp)
{
    // The core keeps the functions, one set for all runs.
    static readonly OnGetNewVersionInfoFunc onGetNewVersionInfo = (nint receiver, in VERSIONINFO info, string fileInfo) => At(receiver).OnGetNewVersionInfo(info, fileInfo);
    /// <summary>
    /// The total comes before the size so far, the reverse of the resource core's progress calls.
    /// Both are ulong, so a swap would still compile.
    /// </summary>
    static readonly OnProgressFunc onProgress = (receiver, stage, total, now) => At(receiver).OnProgress((VERSIONSTAGE)stage, total, now);
    static readonly OnProgressDetailFunc onProgressDetail = (receiver, stage, file, total, now) => At(receiver).OnProgressDetail((VERSIONSTAGE)stage, file, total, now);
    static readonly OnErrorFunc onError = (receiver, stage, code) => At(receiver).OnError((VERSIONSTAGE)stage, code);
    static readonly OnSuccessFunc onSuccess = receiver => At(receiver).OnSuccess();
    static readonly OnNoticeInstallApkFunc onNoticeInstallApk = (receiver, url) => At(receiver).OnNoticeInstallApk(url);
    static readonly OnActionMsgFunc onActionMsg = (receiver, url) => At(receiver).OnActionMsg(url);
    static readonly OnNoticeSourceExtractFunc onNoticeSourceExtract = receiver => At(receiver).OnNoticeSourceExtract();
    /// <summary>
    /// Here the receiver is the second argument, not the first as in the other delegates.
    /// </summary>
    static readonly OnNoticeNextActionFunc onNoticeNextAction = (type, receiver) => At(receiver).OnNoticeNextAction((NOTICEACTIONTYPE)type);

    /// <summary>
    /// Roots imp until Free, so the listener survives even if only the core still knows of it.
    /// </summary>
    readonly nint pManagedObject = GCHandle.ToIntPtr(GCHandle.Alloc(imp));
    nint mCallBack;

    /// <summary>
    /// Does nothing if the owner has already deleted the callback, since mCallBack is then zero.
    /// </summary>
    ~QMRSMobileVersionCallBack() => DeleteCppVersionCallBack();

    internal nint Handle => mCallBack;

    public void CreateCppVersionInfoCallBack() => mCallBack = NimbraLibrary.CreateVersionInfoCallBack(
        onGetNewVersionInfo, onProgress, onProgressDetail, onError, onSuccess, onNoticeInstallApk, onActionMsg, onNoticeSourceExtract, onNoticeNextAction, pManagedObject);

    public void DeleteCppVersionCallBack()
    {
        if (mCallBack == 0)
            return;
        // The number is fetched from the native object, so the handle must be freed before that
        // object is destroyed.
        GCHandle.FromIntPtr(NimbraLibrary.GetCallBackGCHandle(mCallBack)).Free();
        NimbraLibrary.DestroyVersionInfoCallBack(mCallBack);
        mCallBack = 0;
    }

    static QMRSMobileVersionCallBackInterface At(nint receiver) => (QMRSMobileVersionCallBackInterface)GCHandle.FromIntPtr(receiver).Target!;
}
