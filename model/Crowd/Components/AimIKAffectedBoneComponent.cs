using VeltEngine.Entities;

namespace Orvex.ZGame;

/// <summary>A bone that turns along.</summary>
public struct AimIKAffectedBoneComponent : IBufferElement
{
    public int boneIndex;
    public float weight;

    /// <summary>Radians by which it was turned last.</summary>
    public float angleOld;
}
