namespace Quilmet.ZRpc;

public interface IProxyFactoryManager
{
    /// <summary>Empty for a service that the client does not call.</summary>
    string GetServiceName(ulong uuid);

    /// <summary>0 for a service that the client does not call.</summary>
    ulong GetServiceUuid(string name);

    bool RegisterProxyFactory(ulong uuid, IProxyFactory fact);

    IProxyFactory? GetProxyFactory(ulong uuid);

    void EachProxyFactory(Action<ulong, IProxyFactory> callback);
}
