using QMRSMobile;
using static QMRSMobile.error_type;

namespace Nimbra.Porpex;

/// <summary>Texts by kind of error; each language fills the fields.</summary>
public abstract class PorpexErrorTexts : IPorpexErrorStringInterface
{
    protected string
        strUpdateErrorNetError = "", strUpdateErrorNetTimeOut = "", strUpdateErrorNoSpace = "",
        strUpdateErrorOtherSystemError = "", strUpdateErrorOtherError = "", strUpdateErrorNotSupport = "",
        strUpdateErrorNotSure = "", strUpdateErrorNetNotSupport = "", strUpdateVersionCallbackError = "",
        strUpdateVersionCallbackAuthError = "", strUpdateErrorDefault = "";

    public string GetUpdateErrorString(error_type errortype) => errortype switch
    {
        error_type_network => strUpdateErrorNetError,
        error_type_net_timeout => strUpdateErrorNetTimeOut,
        error_type_device_hasno_space => strUpdateErrorNoSpace,
        error_type_other_system_error => strUpdateErrorOtherSystemError,
        error_type_other_error => strUpdateErrorOtherError,
        error_type_cur_version_not_support_update => strUpdateErrorNotSupport,
        error_type_can_not_sure => strUpdateErrorNotSure,
        error_type_cur_net_not_support_update => strUpdateErrorNetNotSupport,
        error_type_version_callback_error => strUpdateVersionCallbackError,
        error_type_version_callback_auth_error => strUpdateVersionCallbackAuthError,
        _ => strUpdateErrorDefault,
    };
}
