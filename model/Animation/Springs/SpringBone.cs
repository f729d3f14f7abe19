using VeltEngine;

namespace Orvex.ZGame;

/// <summary>A bone of a chain as a ball that hangs on the one before it. Tips have no bone of their own.</summary>
struct SpringBone
{
    public Transform? Bone;
    public int Parent;

    /// <summary>Seen from the parent. Bones that clips move have another one in each frame.</summary>
    public Vector3 LocalPosition;
    public Quaternion LocalRotation, InitLocalRotation;
    public Vector3 InitLocalPosition;

    public float Damping, Elasticity, Stiffness, Inert, Radius;

    /// <summary>Where it swings, now and a step before.</summary>
    public Vector3 Position, Previous;

    /// <summary>Where the clips have it.</summary>
    public Vector3 RestPosition;
    public Quaternion Rotation;
}
