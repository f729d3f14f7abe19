/*
 * Wraps the native manager that runs one update. QMRSMobileVersion creates it, initialises it with
 * a callback and a configuration, and at the end calls MgrUnitVersionManager before
 * DeleteCppVersionManager. In between MgrCheckAppUpdate starts the work, MgrPoll gives the core
 * its turns, and MgrSetNextStage answers its questions.
 */
using System.Text;
using VeltEngine.Platform;

namespace QMRSMobile;

/// <summary>The core's manager of one run. Who made it releases it.</summary>
public sealed unsafe class VersionMgr : QMRSMobileVersionMgrInterface
{
    /// <summary>
    /// Reported as the last error when there is no native manager to ask.
    /// </summary>
    const uint NoManager = 1;

    nint mVersionMgr;

    public void CreateCppVersionManager() => mVersionMgr = NimbraLibrary.CreateVersionManager();

    public void DeleteCppVersionManager()
    {
        if (mVersionMgr != 0)
            NimbraLibrary.ReleaseVersionManager(mVersionMgr);
        mVersionMgr = 0;
    }

    public bool MgrInitVersionManager(QMRSMobileVersionCallBack callBack, uint bufferSize, byte[] configBuffer)
    {
        if (mVersionMgr == 0)
            return false;
        // Pinned only during the call; an empty array gives a null pointer.
        fixed (byte* bytes = configBuffer)
            return NimbraLibrary.InitVersionMgr(mVersionMgr, callBack.Handle, bufferSize, bytes) != 0;
    }

    public bool MgrInitVersionManager(QMRSMobileVersionCallBack callBack, string config)
    {
        var bytes = Encoding.UTF8.GetBytes(config);
        return MgrInitVersionManager(callBack, (uint)bytes.Length, bytes);
    }

    /// <summary>
    /// The core speaks in bytes, so the decision goes out as 1 or 0 and a result other than 0
    /// counts as success.
    /// </summary>
    public bool MgrSetNextStage(bool goonWork) => mVersionMgr != 0 && NimbraLibrary.SetNextStage(mVersionMgr, goonWork ? (byte)1 : (byte)0) != 0;
    public bool MgrCheckAppUpdate() => mVersionMgr != 0 && NimbraLibrary.CheckAppUpdate(mVersionMgr) != 0;

    public void MgrCancelUpdate()
    {
        if (mVersionMgr != 0)
            NimbraLibrary.CancelUpdate(mVersionMgr);
    }

    public bool MgrPoll()
    {
        if (mVersionMgr == 0)
            return false;
        NimbraLibrary.PoolVersionManager(mVersionMgr);
        // True says that a manager was polled, not that the update went well; results arrive
        // through the callback.
        return true;
    }

    /// <summary>
    /// Needs the handle, so it must come before DeleteCppVersionManager sets that to zero.
    /// </summary>
    public bool MgrUnitVersionManager() => mVersionMgr != 0 && NimbraLibrary.UnitVersionMgr(mVersionMgr) != 0;
    public uint MgrGetVersionMgrLastError() => mVersionMgr == 0 ? NoManager : NimbraLibrary.GetVersionMgrLastError(mVersionMgr);
}
