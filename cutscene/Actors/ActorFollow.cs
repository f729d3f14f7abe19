/*
 * Moves its own transform to a target's place in LateUpdate, with offsets that FollowBehaviour
 * fills in before it sets IsFollowing, until Stop lets go.
 */
using VeltEngine;

namespace Cutscene;

/// <summary>Keeps an actor's place at something that moves.</summary>
public sealed class ActorFollow : VeltBehaviour
{
    [NonSerialized] public bool IsFollowing, SyncPos, SyncRot, IsWorldOffset;
    [NonSerialized] public Transform? Target;
    [NonSerialized] public Vector3 OffsetPosition;
    [NonSerialized] public Quaternion OffsetRotation = Quaternion.Identity;

    /// <summary>By how much it was off the target from the beginning.</summary>
    [NonSerialized] public Vector3 SrcStratPos;
    [NonSerialized] public Quaternion SrcStartRot = Quaternion.Identity;

    /// <summary>
    /// Leaves IsWorldOffset as it is, which has no effect until IsFollowing is set again.
    /// </summary>
    public void Stop() =>
        (IsFollowing, SyncPos, SyncRot, Target, OffsetPosition, OffsetRotation, SrcStratPos, SrcStartRot) = (false, false, false, null, default, Quaternion.Identity, default, Quaternion.Identity);

    protected override void LateUpdate()
    {
        if (!IsFollowing || Target is not { } target || !target)
            return;
        var offset = OffsetPosition + SrcStratPos;
        // With the target at (10,0,0), turned by 180 degrees about y, an offset of (0,0,1) leads
        // to (10,0,1) as a world offset and to (10,0,-1) otherwise.
        if (SyncPos)
            Transform.Position = target.Position + (IsWorldOffset ? offset : target.Rotation * offset);
        if (SyncRot)
            Transform.Rotation = target.Rotation * OffsetRotation * SrcStartRot;
    }
}
