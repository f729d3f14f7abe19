/*
 * Sets the Chinese wording of update errors in members inherited from PorpexErrorTexts; the
 * constructor does it all, so a new instance is ready for use.
 */
namespace Nimbra.Porpex;

public sealed class PorpexErrorString : PorpexErrorTexts
{
    public PorpexErrorString()
    {
        strUpdateErrorNetError = "网络错误，请确认网络状态后重试";
        strUpdateErrorNetTimeOut = "网络超时，请确认网络状态后重试";
        strUpdateErrorNoSpace = "磁盘空间不足，请清理空间后重试";
        // This text and the next are the same, so a player cannot tell the two kinds apart.
        strUpdateErrorOtherSystemError = "系统错误，请重启手机";
        strUpdateErrorOtherError = "系统错误，请重启手机";
        strUpdateErrorNotSupport = "当前版本不支持更新，请到市场上下载最新版本";
        strUpdateErrorNotSure = "未知错误，检查网络，检查磁盘空间后重启更新";
        strUpdateErrorNetNotSupport = "当前的环境下载异常，请到市场下载最新版本";
        strUpdateVersionCallbackError = "连接版本服务器失败，请确认网络状态后重试";
        strUpdateVersionCallbackAuthError = "连接版本服务器鉴权失败";
        strUpdateErrorDefault = "更新失败";
    }
}
