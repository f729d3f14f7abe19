/*
 * Takes down a transform's world and local pose, scale and parent when constructed, so that CopyTo
 * can later give them to that transform or another.
 */
using VeltEngine;

namespace Orvex.ZGame.Timeline;

/// <summary>How something stood at a moment.</summary>
public struct TransformData(Transform other)
{
    public Vector3 position = other.Position;
    public Quaternion rotation = other.Rotation;
    public Vector3 localPosition = other.LocalPosition, localScale = other.LocalScale;
    public Quaternion localRotation = other.LocalRotation;
    public Transform? parent = other.Parent;

    /// <summary>Lets something stand there in the world.</summary>
    public readonly void CopyTo(Transform other, bool copyParent)
    {
        // Only the world pose is used here; the scale is the local one, so its effect depends on
        // the parent.
        other.SetPositionAndRotation(position, rotation);
        other.LocalScale = localScale;
        if (copyParent)
            other.SetParent(parent);
    }
}
