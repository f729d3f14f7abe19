/*
 * Offers an IVersionCore as flat static entries, with handles for objects and bytes for yes and
 * no. After InitVersionMgr has joined manager and callbacks, CheckAppUpdate starts the search and
 * PoolVersionManager must be called repeatedly for reports to arrive. SetNextStage answers the
 * question that a new version raises.
 */
using System.Text;
using QMRSMobile;

namespace VeltEngine.Platform;

// A byte that is not 0 means yes.
static unsafe partial class NimbraLibrary
{
    /// <summary>What stands behind the entries for new versions; the program decides.</summary>
    public static Func<IVersionCore>? MakeVersionCore { get; set; }

    /// <summary>
    /// Gives 0 when there is no factory or no core, and the other entries cannot work with that.
    /// </summary>
    public static nint CreateVersionManager() => Hold(MakeVersionCore?.Invoke());
    public static void ReleaseVersionManager(nint manager) => Release(manager);

    public static byte InitVersionMgr(nint manager, nint callBack, uint length, byte* configuration) =>
        Byte(At<IVersionCore>(manager).Init(At<VersionCallBacks>(callBack), Encoding.UTF8.GetString(configuration, (int)length)));

    /// <summary>
    /// End returns nothing, so the answer is 1 whenever it does not throw. The handle stays valid
    /// until ReleaseVersionManager.
    /// </summary>
    public static byte UnitVersionMgr(nint manager)
    {
        At<IVersionCore>(manager).End();
        return 1;
    }

    /// <summary>
    /// Any byte but 0 lets the update go on, so 2 counts as yes just like 1.
    /// </summary>
    public static byte SetNextStage(nint manager, byte goonWork) => Byte(At<IVersionCore>(manager).Answer(goonWork != 0));
    public static byte CheckAppUpdate(nint manager) => Byte(At<IVersionCore>(manager).Check());
    public static void CancelUpdate(nint manager) => At<IVersionCore>(manager).Cancel();
    public static uint GetVersionMgrLastError(nint manager) => At<IVersionCore>(manager).LastError;
    public static void PoolVersionManager(nint manager) => At<IVersionCore>(manager).Poll();

    public static nint CreateVersionInfoCallBack(
        OnGetNewVersionInfoFunc onGetNewVersionInfo, OnProgressFunc onProgress, OnProgressDetailFunc onProgressDetail, OnErrorFunc onError, OnSuccessFunc onSuccess,
        OnNoticeInstallApkFunc onNoticeInstallApk, OnActionMsgFunc onActionMsg, OnNoticeSourceExtractFunc onNoticeSourceExtract,
        OnNoticeNextActionFunc onNoticeNextAction, nint receiver) =>
        Hold(new VersionCallBacks(onGetNewVersionInfo, onProgress, onProgressDetail, onError, onSuccess, onNoticeInstallApk, onActionMsg, onNoticeSourceExtract,
            onNoticeNextAction, receiver));

    /// <summary>
    /// Ends the hold on the record and its delegates; the handle must not be used afterwards.
    /// </summary>
    public static void DestroyVersionInfoCallBack(nint callBack) => Release(callBack);
    public static nint GetCallBackGCHandle(nint callBack) => At<VersionCallBacks>(callBack).Receiver;

    static byte Byte(bool isYes) => isYes ? (byte)1 : (byte)0;
}
