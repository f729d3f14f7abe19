using VeltEngine;

namespace Quilmet.ZRpc;

/// <summary>Opens and closes the connection under an endpoint.</summary>
public interface ITransfer
{
    IRpc GetRpc();

    ZRpcCodec GetCodec();

    ITransport? GetTransport();

    ZTransferState GetState();

    void OnTransportOpened(ITransport tp);

    void OnTransportClosed(ITransport tp);

    /// <summary>Replaces the present connection. Gives the new one's uuid, or 0 when there is none.</summary>
    VeltTask<long> ConnectAsync(string ip, int port, int timeoutMilliSecond, ConnectionType channelType);

    /// <summary>Closes the connection, or gives up the one that is being made.</summary>
    void Disconnect();

    /// <summary>The present connection or, until the next one is begun, the last.</summary>
    long CurrentUuid { get; }
}
