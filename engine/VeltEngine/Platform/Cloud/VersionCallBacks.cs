/*
 * Declares the signatures through which the version core reports new versions, progress, errors,
 * success and wanted actions, and bundles one callback of each kind in VersionCallBacks. The
 * record also carries Receiver, the handle that goes back as an argument with each call, so static
 * functions can find the object they work for.
 */
namespace QMRSMobile;

// The receiver is the handle that the callbacks were made with.
public delegate byte OnGetNewVersionInfoFunc(nint receiver, in VERSIONINFO info, string fileInfo);
public delegate void OnProgressFunc(nint receiver, int stage, ulong totalSize, ulong nowSize);
public delegate void OnProgressDetailFunc(nint receiver, int stage, int file_info, ulong totalSize, ulong nowSize);
public delegate void OnErrorFunc(nint receiver, int stage, uint errorCode);
public delegate void OnSuccessFunc(nint receiver);
public delegate byte OnNoticeInstallApkFunc(nint receiver, string url);
public delegate byte OnActionMsgFunc(nint receiver, string url);
public delegate byte OnNoticeSourceExtractFunc(nint receiver);
/// <summary>
/// Here the receiver comes second, after the action type; in the other delegates it comes first.
/// </summary>
public delegate byte OnNoticeNextActionFunc(int actionType, nint receiver);

/// <summary>Whom the version core tells what it does.</summary>
public sealed record VersionCallBacks(
    OnGetNewVersionInfoFunc OnGetNewVersionInfo, OnProgressFunc OnProgress, OnProgressDetailFunc OnProgressDetail, OnErrorFunc OnError, OnSuccessFunc OnSuccess,
    OnNoticeInstallApkFunc OnNoticeInstallApk, OnActionMsgFunc OnActionMsg, OnNoticeSourceExtractFunc OnNoticeSourceExtract, OnNoticeNextActionFunc OnNoticeNextAction,
    nint Receiver);
