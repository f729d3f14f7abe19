namespace Orvex;

/// <summary>The scene could not be entered: the player goes back to the sign-in.</summary>
public sealed class LoadSceneException : Exception
{
    public LoadSceneException(string message, int errorCode) : base(message) => ErrorCode = errorCode;

    public LoadSceneException(Exception inner, int errorCode) : base(inner.Message, inner) => ErrorCode = errorCode;

    /// <summary>The server's, or from 50000 on one of <see cref="SceneSwitchExceptionCode"/>.</summary>
    public int ErrorCode { get; }
}
