using VeltEngine;

namespace Quilmet.ZNet;

public interface IZNet
{
    void Start();

    void Stop();

    /// <summary>
    /// Ends on the main thread, with null after a failure or when the token was cancelled meanwhile.
    /// The connection opens when it is started.
    /// </summary>
    VeltTask<IConnection?> ConnectAsync(string ip, int port, IEventHandler handler, ICodec codec, int timeoutMilliSecond, CancellationToken cancellationToken);

    /// <inheritdoc cref="ConnectAsync"/>
    VeltTask<IConnection?> ConnectUdpAsync(string ip, int port, IEventHandler handler, ICodec codec, int timeoutMilliSecond, CancellationToken cancellationToken);

    void Close(long uuid);
}
