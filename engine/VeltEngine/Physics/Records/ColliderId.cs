namespace ZPhysx;

/// <summary>Names a collider by its scene and its handle in there, 0 for none.</summary>
public struct ColliderId(nint scene, ulong poolId)
{
    public nint Scene = scene;
    public ulong PoolId = poolId;
}
