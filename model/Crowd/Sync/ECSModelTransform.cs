/*
 * Carries a partial change of a transform; dirtyBit decides which values ApplyTo writes.
 */
using VeltEngine.Entities;

namespace Orvex.ZGame;

public struct ECSModelTransform
{
    /// <summary>Which of the values are meant.</summary>
    public TransformParts dirtyBit;
    public Vector3 scale, position;
    public Quaternion rotation;

    /// <summary>
    /// With only the Position bit set, rotation and scale are not read and may hold anything, even
    /// zero.
    /// </summary>
    public readonly void ApplyTo(ref LocalTransform place)
    {
        if ((dirtyBit & TransformParts.Position) != 0)
            place.Position = position;
        if ((dirtyBit & TransformParts.Rotation) != 0)
            place.Rotation = rotation;
        if ((dirtyBit & TransformParts.Scale) != 0)
            place.Scale = scale;
    }
}
