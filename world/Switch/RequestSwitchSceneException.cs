namespace Orvex;

/// <summary>The change of scene does not take place: the player stays and is told why.</summary>
/// <param name="errorCode">The text to show, if any.</param>
public sealed class RequestSwitchSceneException(string message, int? errorCode = null) : Exception(message)
{
    public int? ErrorCode => errorCode;
}
