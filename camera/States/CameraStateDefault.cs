/*
 * Follows the walking player on a free-look rig and leaves for another state when the context asks
 * for it. In an update the followed point is corrected first, out of walls and then out of water,
 * and the view point is derived from it last. The shift that keeps the point out of walls is held
 * in actionFollowOffset_: set during actions, faded after them, cleared on exit. HasOffsetError
 * and FixOffsetError check and reset how the orbits frame the player.
 */
using VeltEngine;
using Orvex.Utility;
using VeltEngine.Camrig;
using Zproto;
using static Orvex.ZGame.CameraDefine;

namespace Orvex.ZGame;

/// <summary>The camera of a player who walks the world.</summary>
public sealed class CameraStateDefault() : CameraStateFreeLook(ECameraState.Default)
{
    /// <summary>How far above the surface a swimmer is looked at, and how far below it a plunge may take him.</summary>
    const float AboveWater = 0.05f, DeepestPlunge = 3;

    Vector3 actionFollowOffset_;
    CamrigColliderSphereCast? colliderSphereCast_;

    protected override void OnInit(Scenode rigObject)
    {
        base.OnInit(rigObject);
        colliderSphereCast_ = rigObject.GetComponent<CamrigColliderSphereCast>();
    }

    protected override void InitTransitions()
    {
        foreach (var state in (ReadOnlySpan<ECameraState>)[ECameraState.Position, ECameraState.MiscSystem])
            Requested(state);
        // The player's state is not enough: the way opens only once the loop animation runs too.
        AddTransition(ECameraState.SelfPhoto, static context => context.PlayerState == EActorState.ActorStateSelfPhoto && context.PlayerInSelfPhotoLoopAnim);
        foreach (var state in (ReadOnlySpan<ECameraState>)[ECameraState.Skill, ECameraState.Dialog, ECameraState.ThreeRD, ECameraState.Cooking, ECameraState.Fishing])
            Requested(state);

        void Requested(ECameraState state) => AddTransition(state, context => context.ToStateBit[(int)state]);
    }

    /// <summary>It always looks at the point that all states share.</summary>
    public override void SetFollowAndLookAt(Transform? lookAt, Transform? follow) => base.SetFollowAndLookAt(Machine.TargetCmLookAt, follow);

    protected override void OnExit(ECameraState toState)
    {
        base.OnExit(toState);
        // A shift left over here would be faded into the followed point after the next entry.
        actionFollowOffset_ = default;
    }

    protected override void OnStateUpdate(float deltaTime)
    {
        base.OnStateUpdate(deltaTime);
        if (Context.GetContextMemberUse(EContextMember.TrackOffsetY))
            foreach (var composer in Composers)
                composer!.m_TrackedObjectOffset.Y = Context.GetContextMember(EContextMember.TrackOffsetY);
    }

    protected override void FollowAndLookAtUpdate(float deltaTime)
    {
        checkActionFollow();
        StayAboveWater();
        LookTowardsTarget();
    }

    /// <summary>Who plunges in is under water for a moment. The surface would stand between the camera and him.</summary>
    void StayAboveWater()
    {
        // The probe starts 3 above the point and is 3.05 long. With the surface at 10, a point at
        // 8 is raised to 10.05, while one at 6.9 starts its probe below the surface and stays.
        if (VirtualCamera?.Follow is { } follow && ZPhysics.TryGetWaterPoint(follow.Position + Vector3.Up * DeepestPlunge, DeepestPlunge + AboveWater, out var surface, 0, false))
            ZMathExtension.SafeSetPosition(follow, surface + Vector3.Up * AboveWater);
    }

    /// <summary>Actions may put the body into a wall: the point followed stays out of it.</summary>
    void checkActionFollow()
    {
        if (colliderSphereCast_ is not { } cast || VirtualCamera?.Follow is not { } follow)
            return;
        if (Context.PlayerState != EActorState.ActorStateAction)
        {
            if (actionFollowOffset_ == default)
                return;
            actionFollowOffset_ = Fade(actionFollowOffset_);
            // Added to the position as found, so the point has to be placed anew between two
            // calls, or the shift would pile up.
            ZMathExtension.SafeSetPosition(follow, follow.Position + actionFollowOffset_);
            return;
        }
        var (before, player) = (follow.Position, Context.PlayerPosition);
        // With a radius of 0.2 and a minimum distance of 0.1 the room is 0.3: a wall hit 1.5 from
        // the player puts the point at 1.2.
        var (place, room, way) = (before, cast.m_CameraRadius + cast.m_MinimumDistanceFromTarget, before - player);
        // A way of almost no length has no direction to cast along.
        if (way.SquaredLength > 1e-8f && cast.Raycast(player, way.Normalized, way.Length, out var wall))
            place = wall.Point - way.Normalized * room;
        // Cast from the place already pulled back from the wall, since the ground there may be
        // another.
        if (cast.Raycast(place, Vector3.Down, room, out var ground))
            place.Y = ground.Point.Y + room;
        actionFollowOffset_ = place - before;
        if (place != before)
            ZMathExtension.SafeSetPosition(follow, place);
    }

    /// <summary>Photos may be as crooked as the player likes.</summary>
    public override bool HasOffsetError()
    {
        if (CameraFrameCtrl.IsCameraState)
            return false;
        // The limits are strict, so the zeros and the 0.5 that FixOffsetError writes are not
        // reported again.
        if (CmCameraOffset_ is { m_LookatOffset.Y: < 0 })
            return true;
        foreach (var composer in Composers)
            if (composer is { } aim && (aim.m_TrackedObjectOffset.Y < 0 || aim.m_ScreenY < 0.5f))
                return true;
        return false;
    }

    public override void FixOffsetError()
    {
        if (CameraFrameCtrl.IsCameraState)
            return;
        foreach (var composer in Composers)
            if (composer is { } aim)
                (aim.m_ScreenX, aim.m_ScreenY, aim.m_TrackedObjectOffset) = (0.5f, 0.5f, default);
        if (CmCameraOffset_ is { } offset)
            (offset.m_Offset, offset.m_LookatOffset) = (default, default);
    }
}
