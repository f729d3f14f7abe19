namespace ZPhysx;

/// <summary>Names an actor by its scene and its handle in there, 0 for none.</summary>
public struct RigidActorId(nint scene, ulong poolId)
{
    public nint Scene = scene;
    public ulong PoolId = poolId;
}
