using ZPhysx.Easy;

namespace Orvex.Physx.Character;

/// <summary>An upright capsule as questions take it.</summary>
public struct CapsuleShapeInfo
{
    public float Radius, Height;

    /// <summary>Seen from the character's feet.</summary>
    public Vector3 Center;

    /// <summary>Larger on all sides; the centres of the caps stay.</summary>
    public readonly CapsuleShapeInfo Inflated(float margin) => this with { Radius = Radius + margin, Height = Height + 2 * margin };

    /// <summary>Capsules lie along their x axis: this stands them up.</summary>
    public static Quaternion TranslateRotation(Quaternion rotation) => rotation * CapsuleCollider.IdentityY;

    public readonly Vector3 TranslatePosition(Vector3 position, Quaternion rotation) => position + rotation * Center;
}
