/*
 * Finds the stub for a service uuid, with a separate table for script stubs, so that one uuid may
 * have a stub of each kind. No lock guards the tables, so stubs must be added before another
 * thread looks any up.
 */
using DAraz.Pool.Collections;

namespace Quilmet.ZRpc;

/// <summary>The stubs of an endpoint, all there before its first connection.</summary>
public sealed class StubManager
{
    readonly ZDictionary<ulong, IStub> stubDict_ = ZDictionary<ulong, IStub>.Rent(8);
    readonly ZDictionary<ulong, IStub> luaStubDict_ = ZDictionary<ulong, IStub>.Rent(8);

    public void AddStub(IStub stub) => stubDict_.Add(stub.Uuid(), stub);

    public void AddLuaStub(IStub stub) => luaStubDict_.Add(stub.Uuid(), stub);

    public IStub? GetStub(ulong uuid) => stubDict_.TryGetValue(uuid, out var stub) ? stub : null;

    public IStub? GetLuaStub(ulong uuid) => luaStubDict_.TryGetValue(uuid, out var stub) ? stub : null;
}
