namespace Quilmet.ZNet;

/// <summary>Receives what a TCP client reads. The bytes are valid only during the call.</summary>
public interface IStreamHandler
{
    void OnData(ReadOnlySpan<byte> bytes, ZTcpClient client);

    void OnError(string error, int code, ZTcpClient client);

    /// <summary>The peer has sent its last byte.</summary>
    void OnEnd(ZTcpClient client);
}
