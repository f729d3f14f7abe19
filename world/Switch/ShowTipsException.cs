/*
 * Brings a message and a fixed error code to its catcher.
 */
namespace Orvex;

public sealed class ShowTipsException(string message, int errorCode) : Exception(message)
{
    public ESwitchSceneException ExceptionCode { get; }

    public int ErrorCode => errorCode;
}
