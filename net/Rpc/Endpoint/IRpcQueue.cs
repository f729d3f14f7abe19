namespace Quilmet.ZRpc;

/// <summary>Takes what was decoded on the network thread.</summary>
public interface IRpcQueue
{
    void AddStubCall(IStubCall call);

    void AddProxyReturn(ProxyReturn ret);
}
