using DAraz;
using DAraz.Interface;
using VeltEngine;

namespace Quilmet.ZNet;

/// <summary>The way to the transport for everybody above it.</summary>
public sealed partial class ZNetCtrl : ZSingleton<ZNetCtrl>, ILifecycle
{
    readonly ZNetImpl net_ = new();

    public void Init() => net_.Start();

    public void UnInit() => net_.Stop();

    public IZNetLooper GetLooper() => net_.GetLooper();

    /// <inheritdoc cref="IZNet.ConnectAsync"/>
    public VeltTask<IConnection?> ConnectAsync(
        string ip, int port, IEventHandler handler, ICodec codec, int timeoutMilliSecond, CancellationToken cancellationToken) =>
        net_.ConnectAsync(ip, port, handler, codec, timeoutMilliSecond, cancellationToken);

    /// <inheritdoc cref="IZNet.ConnectAsync"/>
    public VeltTask<IConnection?> ConnectUdpAsync(
        string ip, int port, IEventHandler handler, ICodec codec, int timeoutMilliSecond, CancellationToken cancellationToken) =>
        net_.ConnectUdpAsync(ip, port, handler, codec, timeoutMilliSecond, cancellationToken);

    /// <summary>From any thread.</summary>
    public void Close(long uuid) => net_.Close(uuid);
}
