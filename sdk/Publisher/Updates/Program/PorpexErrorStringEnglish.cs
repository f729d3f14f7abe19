namespace Nimbra.Porpex;

public sealed class PorpexErrorStringEnglish : PorpexErrorTexts
{
    public PorpexErrorStringEnglish()
    {
        strUpdateErrorNetError = "Connection Error. Please Check your Internet Connection.";
        strUpdateErrorNetTimeOut = "Connection Timeout. Please Check your Internet Connection.";
        strUpdateErrorNoSpace = "Not Enough Storage Space. Please Make Room for the Update.";
        strUpdateErrorOtherSystemError = "System Error. Please Try Again after Rebooting.";
        strUpdateErrorOtherError = "System Error. Please Try Again after Rebooting.";
        strUpdateErrorNotSupport = "The Current Version is Too Old. Please Download the Latest Version.";
        strUpdateErrorNotSure = "Unknown Error. Try Again after Checking Your Internet Connection and Storage Space.";
        strUpdateErrorNetNotSupport = "Connection Error. Please Get the Latest Version of the App.";
        strUpdateVersionCallbackError = "Connection Error. Please Check your Internet Connection.";
        strUpdateVersionCallbackAuthError = "Authentication Error.";
        strUpdateErrorDefault = "Update Failed";
    }
}
