namespace Nimbra.Porpex;

public sealed class PorpexInfoStringEnglish : PorpexStageTexts
{
    public PorpexInfoStringEnglish()
    {
        strUpdateInfoFirstExtract = "Unpacking Game Resources";
        strUpdateInfoGettingSrcVersion = "Getting Version Info";
        strUpdateInfoGettingAppVersion = "Getting Version Info";
        strUpdateInfoApkDownloadConfig = "Downloading Configuration File";
        strUpdateInfoApkDownDiff = "Downloading Files";
        strUpdateInfoApkDownFull = "Downloading Files";
        strUpdateInfoApkCheckCompleted = "Checking Files";
        strUpdateInfoApkCheckLocal = "Checking Files";
        strUpdateInfoApkCheckConfig = "Checking Files";
        strUpdateInfoApkCheckDiff = "Checking Files";
        strUpdateInfoApkCheckFull = "Checking Files";
        strUpdateInfoApkCheckPredownload = "Checking PreDownload Files";
        strUpdateInfoSourceDownloadList = "Downloading Configuration File";
        strUpdateInfoSourcePrepareUpdate = "Preparing to Update";
        strUpdateInfoSourceAnalyseDiff = "Analyzing Files";
        strUpdateInfoSourceDownload = "Downloading Resources";
        strUpdateInfoSourceExtract = "Unpacking Game Resources";
        strUpdateInfoSourceCheckPredownload = "Checking PreDownload Resource Files";
        strUpdateInfoSourceExtractPredownload = "Unpacking Predownload Resources Files";
        strUpdateInfoDefault = "Updating.";
    }
}
