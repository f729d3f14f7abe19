namespace ZPhysx;

/// <summary>Names a character controller by its scene and its handle in there, 0 for none.</summary>
public struct CharacterControllerId(nint scene, ulong poolId)
{
    public nint Scene = scene;
    public ulong PoolId = poolId;
}
