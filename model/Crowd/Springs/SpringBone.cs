using VeltEngine.Entities;

namespace Orvex.ZGame;

/// <summary>A bone of a chain as a ball that hangs on the one before it.</summary>
public struct SpringBone : IBufferElement
{
    public const int Tip = -1;

    /// <summary>Where its owner finds it; <see cref="Tip"/> for an end that has no bone of its own.</summary>
    public int Bone;

    /// <summary>Within the chain; below 0 for the first.</summary>
    public int Parent;

    /// <summary>Seen from the parent. Bones that clips move have another one in each frame.</summary>
    public Vector3 LocalPosition;
    public Quaternion LocalRotation;

    public float Damping, Elasticity, Stiffness, Inert, Radius;

    /// <summary>Where it swings, now and a step before.</summary>
    public Vector3 Position, Previous;

    /// <summary>Where the clips have it.</summary>
    public Vector3 RestPosition;
    public Quaternion Rotation;
}
