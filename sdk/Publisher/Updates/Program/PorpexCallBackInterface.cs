/*
 * Receives news of an update, such as versions, progress, messages and success. Only the two
 * methods that return a byte answer directly; the others just tell.
 */
using QMRSMobile;

namespace Nimbra.Porpex;

/// <summary>Hears the update manager, and decides.</summary>
public interface PorpexCallBackInterface
{
    void OnNoticeNewVersionInfo(NewVersionInfo newVersionInfo);
    /// <summary>
    /// The size so far comes before the total, the reverse of OnProgress in
    /// QMRSMobileVersionCallBackInterface.
    /// </summary>
    void OnUpdateProgressInfo(VERSIONSTAGE curVersionStage, string msg, ulong nowSize, ulong totalSize, bool isDownloading);
    void OnUpdateMessageBoxInfo(string msg, MessageBoxType msgBoxType, bool isError, uint errorCode);
    void OnNoticeInstallApk(string apkPath);
    void OnNoticeUpdateSuccess();
    void OnNoticeChangeSourceVersion(string newVersionStr);
    void OnNoticeFirstExtractSuccess();
    void OnNoticeServerCfgInfo(string config);
    byte OnNoticeSourceExtract();
    byte OnNoticeNextAction(NOTICEACTIONTYPE type);
    void OnActionMsgArrive(string msg);
}
