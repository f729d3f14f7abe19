using VeltEngine;
using Zproto;

namespace Quilmet.ZRpc;

/// <summary>One end of a channel to a server.</summary>
public partial interface IRpc
{
    ITransfer GetTransfer();

    /// <summary>Calls a remote method. The endpoint owns the message from now on, the caller owns the result.</summary>
    VeltTask<IProxyReturn> ProxyCall(IProxy pxy, uint methodId, IBufferMessage? msg, bool addToFrame, bool isWaitBack, uint cancelToken);

    /// <summary>Sends a message that has no reply. The endpoint owns it from now on.</summary>
    ZRpcError ProxyNotify(IProxy pxy, uint methodId, IBufferMessage? pbMsg, bool addToFrame);
}
