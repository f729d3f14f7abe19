namespace QMRSMobile;

/// <summary>Makes one run of the version core, and ends it.</summary>
public sealed class QMRSMobileVersion
{
    QMRSMobileVersionCallBack? mCallback;
    VersionMgr? vMgr;

    /// <summary>Why the core refused a configuration.</summary>
    public uint mLastErr { get; private set; }

    /// <returns>Null when the core refuses.</returns>
    public QMRSMobileVersionMgrInterface? CreateVersionMgr(QMRSMobileVersionCallBackInterface CallbackImp, string config)
    {
        if (vMgr != null)
            return vMgr;
        vMgr = new();
        vMgr.CreateCppVersionManager();
        mCallback = new(CallbackImp);
        mCallback.CreateCppVersionInfoCallBack();
        if (vMgr.MgrInitVersionManager(mCallback, config))
            return vMgr;
        mLastErr = vMgr.MgrGetVersionMgrLastError();
        return null;
    }

    public void DeleteVersionMgr()
    {
        vMgr?.MgrUnitVersionManager();
        vMgr?.DeleteCppVersionManager();
        vMgr = null;
        mCallback?.DeleteCppVersionCallBack();
        mCallback = null;
    }
}
