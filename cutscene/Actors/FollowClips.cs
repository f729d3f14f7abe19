/*
 * Lets an actor's holder follow a transform for the length of a timeline clip. FollowTrack binds
 * the ActorFollow on the holder and looks up each clip's Point. When a clip starts,
 * FollowBehaviour hands its settings to that component, which then does the moving in its own
 * LateUpdate; when the clip pauses, the holder goes back and the component is stopped.
 */
using DAraz;
using Magic;
using Orvex.ZGame.Timeline;
using VeltEngine;
using VeltEngine.Timeline;

namespace Cutscene;

// Clips that let an actor go where something else goes.

public sealed class FollowTrack : TrackAssetEx<FollowBehaviour>, IAsyncSecondBindable
{
    /// <summary>
    /// The points are looked up even if the track has no actor.
    /// </summary>
    public async VeltTask AsyncBind(ITrackBindHandler handler, ZCancelSource cancelSource)
    {
        if (handler.ActorOf(this) is { } actor)
            handler.director!.SetBinding(this, actor.Holder?.Scenode.GetComponent<ActorFollow>());
        foreach (var clip in Clips)
            if (clip.Asset is Follow { behaviour: { } follow })
                follow.Point = await handler.FollowPoint(follow.FollowModel, follow.FollowMount, cancelSource);
    }

    public void UnBind() { }
}

public sealed class Follow : PlayableAssetEx<FollowBehaviour>;

[Serializable]
public sealed class FollowBehaviour : PlayableBehaviourEx
{
    /// <summary>
    /// Used only if Point is missing or destroyed.
    /// </summary>
    public ExposedReference<Transform> Target;

    /// <summary>Takes the place of the target, unless it is nobody.</summary>
    public string FollowModel = ExtraBindingCamera.Nobody;
    public string? FollowMount;
    [NonSerialized] public Transform? Point;

    public bool IsWorldOffset;
    public Vector3 OffsetPosition, OffsetRotation;
    /// <summary>
    /// The OnStart flags decide whether the holder jumps to the target at the beginning, SyncPos
    /// and SyncRot whether it keeps up afterwards.
    /// </summary>
    public bool SyncPosOnStart = true, SyncRotOnStart = true, SyncPos = true, SyncRot = true, ResetChildPosOnStart, ResetChildRotOnStart;

    ActorFollow? source_;

    protected override void OnPlayableCreateCallback(Playable p) => source_ = null;

    protected override void OnBehaviourPlayCallback(Playable p, FrameInfo f)
    {
        // Stored before the target is tested, so the pause callback puts the holder back even if
        // there was nothing to follow.
        source_ = director!.GetBinding(track!) as ActorFollow;
        if (source_ is not { } follower || (Point is { } point && point ? point : Target.Resolve(director!)) is not { } target || !target)
            return;
        (follower.SyncPos, follower.SyncRot, follower.IsWorldOffset) = (SyncPos, SyncRot, IsWorldOffset);
        (follower.OffsetPosition, follower.OffsetRotation) = (OffsetPosition, Quaternion.Euler(OffsetRotation));
        var place = follower.Transform;
        // The first child is reset in its own local space, so it stands exactly on the holder.
        if (ResetChildPosOnStart && place.ChildCount > 0)
            place.GetChild(0).LocalPosition = default;
        if (ResetChildRotOnStart && place.ChildCount > 0)
            place.GetChild(0).LocalRotation = Quaternion.Identity;
        // Measured before the holder is moved below. With a world offset, a holder at x = 5 and a
        // target at x = 2 keep a distance of 3, so the holder does not jump.
        follower.SrcStratPos = SyncPosOnStart ? default : place.Position - target.Position;
        follower.SrcStartRot = SyncRotOnStart ? Quaternion.Identity : place.Rotation * Quaternion.Inverse(target.Rotation);
        if (SyncPosOnStart)
            place.Position = target.Position + OffsetPosition;
        if (SyncRotOnStart)
            place.Rotation = target.Rotation * follower.OffsetRotation;
        (follower.Target, follower.IsFollowing) = (target, true);
    }

    /// <summary>The actor is again where his place is.</summary>
    protected override void OnBehaviourPauseCallback(Playable p, FrameInfo f)
    {
        if (source_ is not { } follower || !follower)
            return;
        // Local zero is the holder's place under its parent. Only what the clip kept in step is
        // put back.
        if (SyncPos)
            follower.Transform.LocalPosition = default;
        if (SyncRot)
            follower.Transform.LocalRotation = Quaternion.Identity;
        follower.Stop();
    }
}
