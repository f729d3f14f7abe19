/*
 * A position with a rotation. default(Pose) holds an all-zero quaternion, so Identity is the
 * neutral pose.
 */
using VeltEngine;

namespace ZPhysx;

public struct Pose(Vector3 position, Quaternion rotation)
{
    public Vector3 LocalPosition = position;
    public Quaternion LocalRotation = rotation;

    public static Pose Identity => new(Vector3.Zero, Quaternion.Identity);
}
