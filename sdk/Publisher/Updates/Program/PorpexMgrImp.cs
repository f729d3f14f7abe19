using Orvex;
using QMRSMobile;
using static Orvex.UpdateInitType;

namespace Nimbra.Porpex;

/// <summary>
/// Drives the update core through one run at a time. It stops wherever the receiver has to decide, and goes on with
/// <see cref="Continue"/>.
/// </summary>
public sealed partial class PorpexMgrImp : PorpexMgrInterface, QMRSMobileVersionCallBackInterface
{
    const uint NotStarted = 5 << 20 | 1;

    readonly QMRSMobileErrorCodeCheck mErrorCheck = new();
    readonly PorpexSpeedCounter speedCounter = new();
    PorpexCallBackInterface? mCallBack;
    PorpexDateInterface? mDateMgr;
    UpdateInitInfo mUpdateInitInfo = new();
    UpdateType mCurrentUpdateType = UpdateType.UpdateType_Program;
    QMRSMobileVersion? mVersionFactroy;
    QMRSMobileVersionMgrInterface? mVersionMgr;
    UpdateVariables? updateVariables;
    IPorpexInfoStringInterface mUpdateInfoString = null!;
    IPorpexErrorStringInterface mUpdateErrorString = null!;
    VERSIONSTAGE mCurVersionStage;
    string mNewVersionStr = "";
    bool mNeedFirstExtract, mWaitNewVersion, mWaitMessageBox, mWaitNoticeExtract, mShouldStop;

    public void SetCallBack(PorpexCallBackInterface callBack) => mCallBack = callBack;
    public void SetDateMgr(PorpexDateInterface dateMgr) => mDateMgr = dateMgr;
    public UpdateType GetCurrentUpdteType() => mCurrentUpdateType;

    public bool InitUpdateMgr(UpdateInitInfo updateInfo, bool needFirstExtract, StringInitType strType)
    {
        var isChinese = strType == StringInitType.Chinese;
        mUpdateInfoString = isChinese ? new PorpexInfoString() : new PorpexInfoStringEnglish();
        mUpdateErrorString = isChinese ? new PorpexErrorString() : new PorpexErrorStringEnglish();
        mUpdateInitInfo = updateInfo.Copy();
        mNeedFirstExtract = needFirstExtract;
        return true;
    }

    public bool UninitUpdateMgr() => true;

    public bool StartUpdateService()
    {
        mShouldStop = false;
        return mCallBack != null && mDateMgr != null && mUpdateInitInfo.updateInitType switch
        {
            UpdateInitType_OnlyProgram or UpdateInitType_Normal => StartProgramUpdate(),
            UpdateInitType_OnlySource => mUpdateInitInfo.fastSourceUpdateInfo.useFastSourceUpdate ? StartFastSourceUpdate() : StartSourceUpdate(),
            UpdateInitType_SourceCheckAndSync => Start(UpdateType.UpdateType_SourceCheckAndSync, document => document.ForCheck()),
            UpdateInitType_SourceCheckAndSync_Optimize_Full or UpdateInitType_SourceCheckAndSync_Optimize_Full_Scatter =>
                Start(UpdateType.UpdateType_SourceCheckAndSync_Optimize_Full, document => document.ForFullCheck()),
            UpdateInitType_SourceCheckAndSync_Optimize_Part =>
                Start(UpdateType.UpdateType_SourceCheckAndSync_Optimize_Part, document => document.ForPartCheck(), mUpdateInitInfo.mNeedExtractList),
            UpdateInitType_Only_FirstExtract_All => mNeedFirstExtract && Start(UpdateType.UpdateType_Only_FirstExtract_All, document => document.ForFirstExtract(1)),
            UpdateInitType_Only_FirstExtract_Part =>
                mNeedFirstExtract && Start(UpdateType.UpdateType_Only_FirstExtract_Part, document => document.ForFirstExtract(2), mUpdateInitInfo.mNeedExtractList),
            UpdateInitType_Only_FirstExtract_Fix => mNeedFirstExtract && Start(UpdateType.UpdateType_Only_FirstExtract_Fix, document => document.ForFirstExtract(3)),
            _ => false,
        };
    }

    bool StartProgramUpdate() => Start(UpdateType.UpdateType_Program, document => document.ForProgram(), mUpdateInitInfo.cdnVersionUrl);

    bool StartSourceUpdate() => Start(UpdateType.UpdateType_Source, document => document.ForSource(), mUpdateInitInfo.cdnVersionUrl);

    bool StartFastSourceUpdate() => mDateMgr is PorpexFastDateInterface fast && Start(UpdateType.UpdateType_Source, document => document.ForFastSource(fast));

    /// <param name="needed">What the document is made of.</param>
    bool Start(UpdateType type, Func<UpdateDocument, string> write, string? needed = "")
    {
        Release();
        updateVariables = new();
        if (needed == null)
            return false;
        mVersionFactroy = new();
        mVersionMgr = mVersionFactroy.CreateVersionMgr(this, write(new(mUpdateInitInfo, mDateMgr!, mNeedFirstExtract)));
        if (mVersionMgr?.MgrCheckAppUpdate() != true)
            return false;
        mCurrentUpdateType = type;
        return true;
    }

    void Release()
    {
        mVersionMgr = null;
        mVersionFactroy?.DeleteVersionMgr();
        mVersionFactroy = null;
    }

    public void DriveUpdateService()
    {
        speedCounter.SpeedCounter();
        if (updateVariables == null || mWaitNewVersion || mWaitMessageBox || mWaitNoticeExtract)
            return;
        var isOver = mVersionMgr != null && updateVariables.uErr == 0 && Poll();
        if (updateVariables.uErr != 0)
            TellError();
        if (isOver)
            Release();
    }

    /// <returns>Whether the core has nothing left to do.</returns>
    bool Poll()
    {
        mVersionMgr!.MgrPoll();
        var isOver = false;
        if (updateVariables!.bGetVersion)
        {
            updateVariables.bGetVersion = false;
            mWaitNewVersion = true;
            mCallBack!.OnNoticeNewVersionInfo(updateVariables.newVerInfo);
        }
        if (updateVariables.bSuccess)
        {
            updateVariables.bSuccess = false;
            if (mCurrentUpdateType == UpdateType.UpdateType_Program && mUpdateInitInfo.updateInitType == UpdateInitType_Normal)
            {
                if (!StartSourceUpdate())
                    updateVariables.uErr = NotStarted;
                return false;
            }
            isOver = true;
            if (mCurrentUpdateType == UpdateType.UpdateType_Source)
                mCallBack!.OnNoticeChangeSourceVersion(mNewVersionStr);
            mCallBack!.OnNoticeUpdateSuccess();
        }
        if (updateVariables.bNoticeInstall)
        {
            updateVariables.bNoticeInstall = false;
            mCallBack!.OnNoticeInstallApk(updateVariables.ApkPath!);
        }
        return isOver;
    }

    void TellError()
    {
        Release();
        mWaitMessageBox = true;
        var code = updateVariables!.uErr;
        updateVariables.uErr = 0;
        var type = (error_type)mErrorCheck.CheckQMRSErrorCode((int)code).m_nErrorType;
        mCallBack!.OnUpdateMessageBoxInfo(mUpdateErrorString.GetUpdateErrorString(type), MessageBoxType.MessageBoxType_Retry, true, code);
    }

    public bool Continue()
    {
        if (mVersionMgr != null && mWaitNewVersion)
        {
            mWaitNewVersion = false;
            mVersionMgr.MgrSetNextStage(true);
        }
        if (mWaitMessageBox)
        {
            mWaitMessageBox = false;
            // Of two runs that belong together, only the one that failed.
            var isStarted = mCurrentUpdateType switch
            {
                UpdateType.UpdateType_Source => StartSourceUpdate(),
                UpdateType.UpdateType_Program => StartProgramUpdate(),
                _ => StartUpdateService(),
            };
            if (!isStarted)
                updateVariables!.uErr = NotStarted;
        }
        if (mWaitNoticeExtract)
        {
            mWaitNoticeExtract = false;
            mVersionMgr?.MgrSetNextStage(true);
        }
        return true;
    }

    public bool StopUpdateService()
    {
        if (mVersionMgr != null)
        {
            mShouldStop = true;
            mVersionMgr.MgrCancelUpdate();
            if (mWaitNewVersion)
                mVersionMgr.MgrSetNextStage(false);
            if (mWaitNoticeExtract)
                mVersionMgr.MgrSetNextStage(false);
            mWaitNewVersion = mWaitMessageBox = mWaitNoticeExtract = false;
            mVersionMgr.MgrPoll();
        }
        Release();
        speedCounter.StopSpeedCounter();
        return true;
    }

    public uint GetCurrentDownSpeed() => speedCounter.GetSpeed();
}
