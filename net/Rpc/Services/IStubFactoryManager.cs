/*
 * Maps service uuids to stub factories, with null for an unknown uuid.
 */
namespace Quilmet.ZRpc;

public interface IStubFactoryManager
{
    bool RegisterStubFactory(ulong uuid, IStubFactory fact);

    IStubFactory? GetStubFactory(ulong uuid);

    void EachStubFactory(Action<ulong, IStubFactory> callback);
}
