namespace Nimbra.Porpex;

public sealed class PorpexInfoString : PorpexStageTexts
{
    public PorpexInfoString()
    {
        strUpdateInfoFirstExtract = "释放资源";
        strUpdateInfoGettingSrcVersion = "获取资源版本信息";
        strUpdateInfoGettingAppVersion = "获取程序版本信息";
        strUpdateInfoApkDownloadConfig = "下载配置文件";
        strUpdateInfoApkDownDiff = "下载差异文件";
        strUpdateInfoApkDownFull = "下载文件";
        strUpdateInfoApkCheckCompleted = "校验文件";
        strUpdateInfoApkCheckLocal = "校验文件";
        strUpdateInfoApkCheckConfig = "校验文件";
        strUpdateInfoApkCheckDiff = "校验文件";
        strUpdateInfoApkCheckFull = "校验文件";
        strUpdateInfoApkCheckPredownload = "校验预下载文件";
        strUpdateInfoSourceDownloadList = "下载配置文件";
        strUpdateInfoSourcePrepareUpdate = "准备更新";
        strUpdateInfoSourceAnalyseDiff = "分析差异";
        strUpdateInfoSourceDownload = "下载资源";
        strUpdateInfoSourceExtract = "解压资源";
        strUpdateInfoSourceCheckPredownload = "校验预下载资源文件";
        strUpdateInfoSourceExtractPredownload = "解压预下载资源文件";
        strUpdateInfoDefault = "正在更新中";
    }
}
