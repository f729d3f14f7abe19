using Orvex;
using QMRSMobile;
using static QMRSMobile.VERSIONSTAGE;

namespace Nimbra.Porpex;

/// <summary>Progress texts by stage; each language fills the fields.</summary>
public abstract class PorpexStageTexts : IPorpexInfoStringInterface
{
    protected string
        strUpdateInfoFirstExtract = "", strUpdateInfoGettingSrcVersion = "", strUpdateInfoGettingAppVersion = "",
        strUpdateInfoApkDownloadConfig = "", strUpdateInfoApkDownDiff = "", strUpdateInfoApkDownFull = "",
        strUpdateInfoApkCheckCompleted = "", strUpdateInfoApkCheckLocal = "", strUpdateInfoApkCheckConfig = "",
        strUpdateInfoApkCheckDiff = "", strUpdateInfoApkCheckFull = "", strUpdateInfoApkCheckPredownload = "",
        strUpdateInfoSourceDownloadList = "", strUpdateInfoSourcePrepareUpdate = "", strUpdateInfoSourceAnalyseDiff = "",
        strUpdateInfoSourceDownload = "", strUpdateInfoSourceExtract = "", strUpdateInfoSourceCheckPredownload = "",
        strUpdateInfoSourceExtractPredownload = "", strUpdateInfoDefault = "";

    public string GetUpdateInfoString(VERSIONSTAGE curVersionStage, UpdateType updatetype, ref bool isDownloading)
    {
        isDownloading = curVersionStage is VS_ApkUpdateDownConfig or VS_ApkUpdateDownDiffFile or VS_ApkUpdateDownFullApk or VS_SourceUpdateDownloadList or VS_SourceDownload;
        return curVersionStage switch
        {
            VS_FirstExtract => strUpdateInfoFirstExtract,
            VS_Porpex_Version when updatetype == UpdateType.UpdateType_Source => strUpdateInfoGettingSrcVersion,
            VS_Porpex_Version => strUpdateInfoGettingAppVersion,
            VS_ApkUpdateDownConfig => strUpdateInfoApkDownloadConfig,
            VS_ApkUpdateDownDiffFile => strUpdateInfoApkDownDiff,
            VS_ApkUpdateDownFullApk => strUpdateInfoApkDownFull,
            VS_ApkUpdateCheckCompletedApk => strUpdateInfoApkCheckCompleted,
            VS_ApkUpdateCheckLocalApk => strUpdateInfoApkCheckLocal,
            VS_ApkUpdateCheckConfig => strUpdateInfoApkCheckConfig,
            VS_ApkUpdateCheckDiff => strUpdateInfoApkCheckDiff,
            VS_ApkUpdateCheckFull => strUpdateInfoApkCheckFull,
            VS_ApkUpdateCheckPredownloadApk => strUpdateInfoApkCheckPredownload,
            VS_SourceUpdateDownloadList => strUpdateInfoSourceDownloadList,
            VS_SourcePrepareUpdate => strUpdateInfoSourcePrepareUpdate,
            VS_SourceAnalyseDiff => strUpdateInfoSourceAnalyseDiff,
            VS_SourceDownload => strUpdateInfoSourceDownload,
            VS_SourceExtract => strUpdateInfoSourceExtract,
            VS_SourceCheckPredownloadPatch => strUpdateInfoSourceCheckPredownload,
            VS_SourceExtractPredownloadPatch => strUpdateInfoSourceExtractPredownload,
            _ => strUpdateInfoDefault,
        };
    }
}
