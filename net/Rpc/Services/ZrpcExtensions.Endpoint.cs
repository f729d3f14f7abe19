using VeltEngine;

namespace Quilmet.ZRpc;

// What the rest of the program does with endpoints. Those of another class ignore all but the calls.
public static partial class ZrpcExtensions
{
    /// <inheritdoc cref="ZRpcImpl.FrameClear"/>
    public static void FrameClear(this IRpc? rpc) => (rpc as ZRpcImpl)?.FrameClear();

    /// <inheritdoc cref="ZRpcImpl.ResendFrameUp"/>
    public static void ResendFrameUp(this IRpc? rpc, uint sequence) => (rpc as ZRpcImpl)?.ResendFrameUp(sequence);

    /// <inheritdoc cref="ZRpcImpl.RequestRewindFrameDownInternal"/>
    public static void Rewind(this IRpc? rpc) => (rpc as ZRpcImpl)?.RequestRewindFrameDownInternal();

    /// <inheritdoc cref="ZRpcImpl.RequestRewindFrameDownInternal"/>
    public static void RequestRewindFrameDown(this IRpc? rpc) => rpc.Rewind();

    /// <inheritdoc cref="ZRpcImpl.SetFrameDownPacketEnabled"/>
    public static void SetFrameDownPacketEnabled(this IRpc? rpc, bool enabled) => (rpc as ZRpcImpl)?.SetFrameDownPacketEnabled(enabled);

    /// <inheritdoc cref="ZRpcImpl.LastAckServerSequence"/>
    public static uint GetLastAckServerSequnce(this IRpc? rpc) => (rpc as ZRpcImpl)?.LastAckServerSequence ?? 0;

    public static bool IsConnected(this IRpc rpc) => rpc.GetTransfer().GetState() == ZTransferState.Connected;

    /// <summary>Calls back on the network thread, once for each echo however often it is registered.</summary>
    public static void OnEcho(this IRpc? rpc, Action action)
    {
        rpc.OffEcho(action);
        (rpc as ZRpcImpl)?.OnEchoReceived += action;
    }

    public static void OffEcho(this IRpc? rpc, Action action) => (rpc as ZRpcImpl)?.OnEchoReceived -= action;

    public static void AddOnEcho(this IRpc? rpc, Action? onEcho) { }

    public static void SetFrameDownHook(this IRpc? rpc, object? dummy) { }

    public static void OnTerminated(this IRpc? rpc, Action<uint> action)
    {
        if (rpc is not ZRpcImpl endpoint)
            return;
        endpoint.OnTerminateCallback -= action;
        endpoint.OnTerminateCallback += action;
    }

    public static void OnRpcError(this IRpc? rpc, ZRpcErrorCallback onError) => (rpc as ZRpcImpl)?.OnRpcError += onError;

    public static void OffRpcError(this IRpc? rpc, ZRpcErrorCallback onError) => (rpc as ZRpcImpl)?.OnRpcError -= onError;

    /// <summary>Calls and returns at once. The callback owns the result; errors of the call and of the callback go to the other.</summary>
    public static void ProxyCallSync(
        this IRpc rpc, IProxy pxy, uint methodId, byte[]? data, uint dataSize, bool useFrame, bool isWaitBack, uint cancelToken,
        Action<IProxyReturn> callback, Action<Exception>? onException) =>
        rpc.ProxyCall(pxy, methodId, data, dataSize, useFrame, isWaitBack, cancelToken).ContinueWith(callback).Forget(onException);

    /// <summary>The two buffer sizes are not needed.</summary>
    public static VeltTask<long> ConnectAsync(
        this ITransfer transfer, string ip, int port, int sendBufferSize, int recvBufferSize, int timeoutMilliSecond) =>
        transfer.ConnectAsync(ip, port, timeoutMilliSecond, ConnectionType.Tcp);

    /// <inheritdoc cref="ZRpcTransfer.UseDecompressDict"/>
    public static void UseDecompressDict(this ITransfer transfer, int dictId, ReadOnlySpan<byte> dictBuffer) =>
        ((ZRpcTransfer)transfer).UseDecompressDict(dictId, dictBuffer);

    public static int GetCompressionDictId(this ITransfer transfer) => ((ZRpcTransfer)transfer).GetCodec().Decompressor?.DictId ?? 0;
}
