using System.Globalization;
using QMRSMobile;

namespace Nimbra.Porpex;

// The core calls from inside its poll. After a stop nobody wants to hear it.
partial class PorpexMgrImp
{
    const byte Yes = 1;
    const float KB = 1f / (1 << 10), MB = 1f / (1 << 20);
    const string Extracted = """{"first_extract":"success"}""";

    public byte OnGetNewVersionInfo(VERSIONINFO info, string fileInfo)
    {
        if (mShouldStop)
            return Yes;
        updateVariables!.bGetVersion = true;
        var version = info.newAppVersion.Text;
        if (info.isNeedUpdating != 0)
            mNewVersionStr = version;
        updateVariables.newVerInfo = updateVariables.newVerInfo with
        {
            versionStr = version,
            needDownloadSize = info.needDownloadSize,
            totalDownloadSize = info.totalDownloadSize,
            fullApkSize = info.fullApkSize,
            isForce = info.isForcedUpdating != 0,
            isApkDiffUpdating = info.isApkDiffUpdating != 0,
            updateType = mCurrentUpdateType,
            isCurrentNewest = info.isNeedUpdating == 0,
            isAuditVersion = info.isAuditVersion != 0,
            isGrayVersion = info.isGrayVersion != 0,
            isNormalVersion = info.isNormalVersion != 0,
            canGrayUpdate = info.canGrayUpdate != 0,
            canPreUpdate = info.canPreUpdate != 0,
            fileInfoStr = fileInfo,
        };
        return Yes;
    }

    public void OnProgress(VERSIONSTAGE curVersionStage, ulong totalSize, ulong nowSize) => TellProgress(curVersionStage, totalSize, nowSize, null);

    public void OnProgressDetail(VERSIONSTAGE curVersionStage, int file_info, ulong totalSize, ulong nowSize) =>
        TellProgress(curVersionStage, totalSize, nowSize, file_info.ToString(CultureInfo.InvariantCulture));

    void TellProgress(VERSIONSTAGE stage, ulong totalSize, ulong nowSize, string? detail)
    {
        if (mShouldStop)
            return;
        var isNewStage = stage != mCurVersionStage;
        if (isNewStage)
            speedCounter.StopSpeedCounter();
        var isDownloading = false;
        var text = mUpdateInfoString.GetUpdateInfoString(stage, mCurrentUpdateType, ref isDownloading);
        if (totalSize != 0 && nowSize <= totalSize)
        {
            mCurVersionStage = stage;
            if (isDownloading)
            {
                text += " " + GetDownSizeShowString(totalSize, nowSize);
                if (isNewStage)
                    speedCounter.StartSpeedCounter();
                speedCounter.SetSize((uint)nowSize);
            }
        }
        mCallBack!.OnUpdateProgressInfo(stage, detail ?? text, nowSize, totalSize, isDownloading);
    }

    public static string GetDownSizeShowString(ulong totalSize, ulong nowSize) =>
        totalSize == 0 ? "[-/-]"
        : totalSize > 0xFFFFF ? string.Create(CultureInfo.InvariantCulture, $"[{nowSize * MB:F2}MB/{totalSize * MB:F2}MB]")
        : string.Create(CultureInfo.InvariantCulture, $"[{nowSize * KB:F2}KB/{totalSize * KB:F2}KB]");

    public void OnError(VERSIONSTAGE curVersionStage, uint errorCode)
    {
        if (!mShouldStop)
            updateVariables!.uErr = errorCode;
    }

    public void OnSuccess()
    {
        if (!mShouldStop)
            updateVariables!.bSuccess = true;
    }

    public byte OnNoticeInstallApk(string path)
    {
        if (!mShouldStop)
            (updateVariables!.ApkPath, updateVariables.bNoticeInstall) = (path, true);
        return Yes;
    }

    public byte OnNoticeSourceExtract()
    {
        mWaitNoticeExtract = true;
        return mCallBack!.OnNoticeSourceExtract();
    }

    public byte OnNoticeNextAction(NOTICEACTIONTYPE type)
    {
        mWaitNoticeExtract = true;
        return mCallBack!.OnNoticeNextAction(type);
    }

    public byte OnActionMsg(string msg)
    {
        if (mShouldStop)
            return Yes;
        if (msg.Contains("on_get_version_download_size"))
            mCallBack!.OnActionMsgArrive(msg);
        else if (msg == Extracted)
        {
            mNeedFirstExtract = false;
            mCallBack!.OnNoticeFirstExtractSuccess();
        }
        else if (msg.Contains("predownload"))
            mCallBack!.OnActionMsgArrive(msg);
        else if (!msg.Contains("on_get_new_version"))
            mCallBack!.OnNoticeServerCfgInfo(msg);
        else
            // It goes with the next notice of a new version.
            updateVariables!.newVerInfo.userDefineStr = msg;
        return Yes;
    }
}
