/*
 * Brings a message, an error code and a changeable kick-off flag to its catcher.
 */
namespace Orvex;

public sealed class ShowDialogException(string message, int errorCode, bool needKickOff) : Exception(message)
{
    public ESwitchSceneException ExceptionCode { get; }

    public int ErrorCode => errorCode;

    public bool NeedKickOff { get; set; } = needKickOff;
}
