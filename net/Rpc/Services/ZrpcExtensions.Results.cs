using System.Buffers;
using DAraz;
using Zproto;

namespace Quilmet.ZRpc;

public static partial class ZrpcExtensions
{
    /// <summary>
    /// Raises the error of a result. Errors of the channel itself also close its open connection, but for a time-out
    /// and <paramref name="skipErrorId"/>. One that is just being made is left alone: the error belongs to the last.
    /// </summary>
    public static void CheckRpcError(this IProxy proxy, uint errorId, string msgTemp, uint skipErrorId)
    {
        if (errorId == 0)
            return;
        if (errorId == (uint)ZRpcError.ProxyCallCanceled)
            throw ZCancelSource.CancelException;
        var transfer = proxy.GetRpc().GetTransfer();
        if (errorId != (uint)ZRpcError.Timeout && errorId != skipErrorId && Enum.IsDefined((ZRpcError)errorId) &&
            transfer.GetState() == ZTransferState.Connected)
            transfer.Disconnect();
        throw new ZRpcException(errorId, string.Format(msgTemp, errorId));
    }

    /// <summary>The result's message. Moved out, it belongs to the caller and outlives the result.</summary>
    public static IBufferMessage? GetRetMsg(this IProxyReturn pxyRet, bool moveOut)
    {
        ref var body = ref pxyRet.GetBody();
        if (body.IsError)
            return null;
        var message = (IBufferMessage?)body.ObjectValue;
        if (moveOut)
            body.ObjectValue = null;
        return message;
    }

    /// <summary>Reads a reply that holds a message; an empty payload leaves the message as it is.</summary>
    public static bool TryUnmarshalReturnBody(IBufferMessage message, in ReadOnlySequence<byte> payload, out ReturnBody retBody)
    {
        new ReturnMessageWrapper(message).MergeFrom(payload);
        retBody = new(message);
        return true;
    }

    /// <summary>Reads a reply that is a number; an empty payload counts as 0.</summary>
    public static bool TryUnmarshalReturnBody(in ReadOnlySequence<byte> payload, out ReturnBody retBody)
    {
        var value = new ReturnValueWrapper<int>();
        value.MergeFrom(payload);
        retBody = new(value.Value);
        return true;
    }
}
