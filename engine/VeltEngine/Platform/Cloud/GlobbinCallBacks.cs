/*
 * Defines the calls by which a resource core reports to its user, and a record that keeps one
 * delegate of each kind together with the receiver. NimbraLibrary.CreateGlobbinCallBack fills the
 * record, and InitGlobbinManager passes it to IGlobbinCore.Init. Every delegate takes the receiver
 * first, so a static method can find the object that a report is meant for.
 */
namespace QMRSMobile;

// The receiver is the handle that the callbacks were made with.
public delegate void OnInitReturnFunc(nint receiver, bool isSuccess, uint errorCode);
/// <summary>
/// Nothing here rules out a totalSize of 0, so a receiver that works out a share must check it
/// first; the other progress calls are alike in this.
/// </summary>
public delegate void OnInitProgresFunc(nint receiver, uint stage, ulong nowSize, ulong totalSize);
/// <summary>
/// Tasks and files are numbered separately, and ulong.MaxValue, which is IGlobbinCore.None, belongs
/// to neither.
/// </summary>
public delegate void OnDownloadReturnFunc(nint receiver, ulong taskId, ulong fileid, bool isSuccess, uint errorCode);
public delegate void OnDownloadProgressFunc(nint receiver, ulong taskId, ulong nowSize, ulong totalSize);
public delegate void OnRestoreReturnFunc(nint receiver, bool isSuccess, uint errorCode);
public delegate void OnRestoreProgresFunc(nint receiver, uint stage, ulong nowSize, ulong totalSize);
public delegate void OnDownloadBatchReturnFunc(nint receiver, ulong batchTaskId, ulong fileid, bool isSuccess, uint errorCode, uint batchType, string strRet);
public delegate void OnDownloadBatchProgressFunc(nint receiver, ulong batchTaskId, ulong nowSize, ulong totalSize);
public delegate void OnDownloadIOSBackgroundDoneFunc(nint receiver);
public delegate void OnGlobbinFileListItemFunc(nint receiver, string strFileName, uint fileStatus);
public delegate void OnExtractProgressFunc(nint receiver, ulong taskId, ulong nowSize, ulong totalSize);
public delegate void OnVersionInfoFunc(nint receiver, in GLOBBINVERSIONINFO info, string customStr, string desc);

/// <summary>Whom the resource core tells what it does.</summary>
public sealed record GlobbinCallBacks(
    OnInitReturnFunc OnInitReturn, OnInitProgresFunc OnInitProgress, OnDownloadReturnFunc OnDownloadReturn, OnDownloadProgressFunc OnDownloadProgress,
    OnRestoreReturnFunc OnRestoreReturn, OnRestoreProgresFunc OnRestoreProgress, OnDownloadBatchReturnFunc OnDownloadBatchReturn,
    OnDownloadBatchProgressFunc OnDownloadBatchProgress, OnDownloadIOSBackgroundDoneFunc OnDownloadIOSBackgroundDone,
    OnGlobbinFileListItemFunc OnGlobbinFileListItem, OnExtractProgressFunc OnExtractProgress, OnVersionInfoFunc OnVersionInfo, nint Receiver);
