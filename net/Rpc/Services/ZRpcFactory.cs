/*
 * Indexes the service factories by uuid, and the proxy factories also by name. The constructor
 * fills the tables from the injected collections through the public Register methods, so Init and
 * UnInit have nothing to do. Lookups report an unknown service as null, an empty name or 0. Names
 * come from proxy factories only, so a service with just a stub factory has no name here.
 */
using DAraz.Interface;
using DAraz.Pool.Collections;

namespace Quilmet.ZRpc;

/// <summary>The factories of all services, as the container collects them.</summary>
public sealed class ZRpcFactory : IStubFactoryManager, IProxyFactoryManager, ILifecycle
{
    readonly ZDictionary<string, ulong> name2uuid_ = ZDictionary<string, ulong>.Rent(8);
    readonly ZDictionary<ulong, IStubFactory> stubFactDict_ = ZDictionary<ulong, IStubFactory>.Rent(8);
    readonly ZDictionary<ulong, IProxyFactory> proxyFactDict_ = ZDictionary<ulong, IProxyFactory>.Rent(8);

    public ZRpcFactory(IEnumerable<IStubFactory> stubFactories, IEnumerable<IProxyFactory> proxyFactories)
    {
        foreach (var factory in stubFactories)
            RegisterStubFactory(factory.Uuid(), factory);
        foreach (var factory in proxyFactories)
            RegisterProxyFactory(factory.Uuid(), factory);
    }

    public void Init() { }

    public void UnInit() { }

    public bool RegisterStubFactory(ulong uuid, IStubFactory fact)
    {
        stubFactDict_.Add(uuid, fact);
        return true;
    }

    public IStubFactory? GetStubFactory(ulong uuid) => stubFactDict_.TryGetValue(uuid, out var factory) ? factory : null;

    public void EachStubFactory(Action<ulong, IStubFactory> callback)
    {
        foreach (var (uuid, factory) in stubFactDict_)
            callback(uuid, factory);
    }

    public string GetServiceName(ulong uuid) => GetProxyFactory(uuid)?.Name() ?? "";

    public ulong GetServiceUuid(string name) => name2uuid_.TryGetValue(name, out var uuid) ? uuid : 0;

    public bool RegisterProxyFactory(ulong uuid, IProxyFactory fact)
    {
        proxyFactDict_.Add(uuid, fact);
        // The indexer lets a later factory take over a name: if uuids 5 and 9 share one,
        // registered in that order, GetServiceUuid gives 9, while both factories stay reachable by
        // uuid.
        name2uuid_[fact.Name()] = uuid;
        return true;
    }

    public IProxyFactory? GetProxyFactory(ulong uuid) => proxyFactDict_.TryGetValue(uuid, out var factory) ? factory : null;

    public void EachProxyFactory(Action<ulong, IProxyFactory> callback)
    {
        foreach (var (uuid, factory) in proxyFactDict_)
            callback(uuid, factory);
    }
}
