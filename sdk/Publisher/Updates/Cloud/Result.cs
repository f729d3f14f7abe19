using Orvex;

namespace Nimbra;

/// <summary>How a call to the cloud ended. Only the code counts when two are compared.</summary>
public sealed class Result(ErrorCode errorCode) : LudrinBufferBase, IEquatable<Result>
{
    public ErrorCode ErrorCode = errorCode;
    public string? Reason;
    public int Extend, Extend2;

    public static readonly Result
        Success = new(ErrorCode.Success), InnerError = new(ErrorCode.InnerError), NetworkException = new(ErrorCode.NetworkException), Timeout = new(ErrorCode.Timeout),
        InvalidArgument = new(ErrorCode.InvalidArgument), LengthError = new(ErrorCode.LengthError), Unknown = new(ErrorCode.Unknown), Empty = new(ErrorCode.Empty),
        NotInitialized = new(ErrorCode.NotInitialized), NotSupported = new(ErrorCode.NotSupported), SystemError = new(ErrorCode.SystemError),
        NoPermission = new(ErrorCode.NoPermission), InvalidGameId = new(ErrorCode.InvalidGameId), InvalidToken = new(ErrorCode.InvalidToken),
        AccessTokenExpired = new(ErrorCode.AccessTokenExpired), RefreshTokenExpired = new(ErrorCode.RefreshTokenExpired), LoginFailed = new(ErrorCode.LoginFailed),
        NoConnection = new(ErrorCode.NoConnection), ConnectFailed = new(ErrorCode.ConnectFailed), IsConnecting = new(ErrorCode.IsConnecting), GcpError = new(ErrorCode.GcpError),
        PeerCloseConnection = new(ErrorCode.PeerCloseConnection), PeerStopSession = new(ErrorCode.PeerStopSession), PkgNotCompleted = new(ErrorCode.PkgNotCompleted),
        SendError = new(ErrorCode.SendError), RecvError = new(ErrorCode.RecvError), StayInQueue = new(ErrorCode.StayInQueue), SvrIsFull = new(ErrorCode.SvrIsFull),
        TokenSvrError = new(ErrorCode.TokenSvrError), AuthFailed = new(ErrorCode.AuthFailed), WebviewClosed = new(ErrorCode.WebviewClosed),
        WebviewPageEvent = new(ErrorCode.WebviewPageEvent), LeafNotFound = new(ErrorCode.LeafNotFound), Others = new(ErrorCode.Others);

    public static bool operator ==(Result? a, Result? b) => a?.ErrorCode == b?.ErrorCode;
    public static bool operator !=(Result? a, Result? b) => !(a == b);

    public bool Equals(Result? other) => this == other;
    public override bool Equals(object? other) => other is Result result && this == result;
    public override int GetHashCode() => (int)ErrorCode;
    public override string ToString() => $"{ErrorCode}, {Extend}, {Extend2}{Reason}";

    public override void WriteTo(LudrinBufferWriter writer)
    {
        writer.Write((int)ErrorCode);
        writer.Write(Reason);
        writer.Write(Extend);
        writer.Write(Extend2);
    }

    public override void ReadFrom(LudrinBufferReader reader)
    {
        reader.Read(ref ErrorCode);
        reader.Read(ref Reason);
        reader.Read(ref Extend);
        reader.Read(ref Extend2);
    }
}
