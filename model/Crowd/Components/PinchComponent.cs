using VeltEngine.Entities;

namespace Orvex.ZGame;

/// <summary>How a bone stands in this body instead of as in its rig. There is one for each bone that somebody has changed.</summary>
public struct PinchComponent : IBufferElement
{
    public int boneIndex;

    /// <summary>Which of the three values count.</summary>
    public TransformParts dirtyBit;
    public Vector3 pos, scale;
    public Quaternion rot;

    public readonly void ApplyTo(ref LocalTransform bone)
    {
        if ((dirtyBit & TransformParts.Position) != 0)
            bone.Position = pos;
        if ((dirtyBit & TransformParts.Rotation) != 0)
            bone.Rotation = rot;
        if ((dirtyBit & TransformParts.Scale) != 0)
            bone.Scale = scale;
    }
}
