namespace QMRSMobile;

/// <summary>Hears the version core, which takes a byte that is not 0 for a yes.</summary>
public interface QMRSMobileVersionCallBackInterface
{
    byte OnGetNewVersionInfo(VERSIONINFO newVersionInfo, string fileInfo);
    void OnProgress(VERSIONSTAGE curVersionStage, ulong totalSize, ulong nowSize);
    void OnProgressDetail(VERSIONSTAGE curVersionStage, int file_info, ulong totalSize, ulong nowSize);
    void OnError(VERSIONSTAGE curVersionStage, uint errorCode);
    void OnSuccess();
    byte OnNoticeInstallApk(string path);
    byte OnNoticeSourceExtract();
    byte OnNoticeNextAction(NOTICEACTIONTYPE type);
    byte OnActionMsg(string msg);
}
