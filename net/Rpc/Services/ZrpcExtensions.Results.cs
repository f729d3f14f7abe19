using System.Buffers;
using DAraz;
using Zproto;

namespace Quilmet.ZRpc;

public static partial class ZrpcExtensions
{
    /// <summary>
    /// Raises the error of a result. Errors of the channel itself also close its connection, but for a time-out
    /// and <paramref name="skipErrorId"/>.
    /// </summary>
    public static void CheckRpcError(this IProxy proxy, uint errorId, string msgTemp, uint skipErrorId)
    {
        if (errorId == 0)
            return;
        if (errorId == (uint)ZRpcError.ProxyCallCanceled)
            throw ZCancelSource.CancelException;
        if (errorId != (uint)ZRpcError.Timeout && errorId != skipErrorId && Enum.IsDefined((ZRpcError)errorId))
            proxy.GetRpc().GetTransfer().Disconnect();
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

    /// <summary>Reads a reply that holds a message, in field 1 or 2; an empty payload leaves the message as it is.</summary>
    public static bool TryUnmarshalReturnBody(IBufferMessage message, in ReadOnlySequence<byte> payload, out ReturnBody retBody)
    {
        using var bytes = new ContiguousBytes(payload);
        var input = new ParseContext(bytes.Span);
        uint tag;
        while ((tag = input.ReadTag()) != 0)
        {
            if (tag is 10 or 18)
                input.ReadMessage(message);
            else
                input.SkipLastField();
        }
        retBody = new(message);
        return true;
    }

    /// <summary>Reads a reply that holds a number in field 1; an empty payload counts as 0.</summary>
    public static bool TryUnmarshalReturnBody(in ReadOnlySequence<byte> payload, out ReturnBody retBody)
    {
        using var bytes = new ContiguousBytes(payload);
        var input = new ParseContext(bytes.Span);
        var value = 0;
        uint tag;
        while ((tag = input.ReadTag()) != 0)
        {
            if (tag >> 3 == 1)
                value = input.ReadInt32();
            else
                input.SkipLastField();
        }
        retBody = new(value);
        return true;
    }
}
