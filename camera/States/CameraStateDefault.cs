using DAraz;
using VeltEngine;
using Orvex.Utility;
using VeltEngine.Camrig;
using Zproto;
using static Orvex.ZGame.CameraDefine;

namespace Orvex.ZGame;

/// <summary>The camera of a player who walks the world.</summary>
public sealed class CameraStateDefault() : CameraStateFreeLook(ECameraState.Default)
{
    const float FarthestTarget = 100;

    Vector3 targetCmLookAtOffset_, actionFollowOffset_;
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
        actionFollowOffset_ = default;
    }

    protected override void FollowAndLookAtUpdate(float deltaTime)
    {
        checkActionFollow();
        if (VirtualCamera is not { LookAt: { } lookAt, Follow: { } follow })
            return;
        lookAt.Rotation = Quaternion.Identity;
        if (Context.NeedLookAtOffset)
        {
            var (target, at) = (Context.TargetPos, lookAt.Position);
            at += (new Vector3(target.X, follow.Position.Y, target.Z) - at) * EaseShare;
            ZMathExtension.SafeSetPosition(lookAt, Vector3.Distance(at, target) > FarthestTarget ? target : at);
            correctFocusPos();
            targetCmLookAtOffset_ = lookAt.Position - follow.Position;
            return;
        }
        targetCmLookAtOffset_ = Fade(targetCmLookAtOffset_);
        ZMathExtension.SafeSetPosition(lookAt, follow.Position + targetCmLookAtOffset_);
    }

    static Vector3 Fade(Vector3 offset) => offset.SquaredLength < 1e-6f ? default : offset * (1 - EaseShare);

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
            ZMathExtension.SafeSetPosition(follow, follow.Position + actionFollowOffset_);
            return;
        }
        var (before, player) = (follow.Position, Context.PlayerPosition);
        var (place, room, way) = (before, cast.m_CameraRadius + cast.m_MinimumDistanceFromTarget, before - player);
        if (way.SquaredLength > 1e-8f && cast.Raycast(player, way.Normalized, way.Length, out var wall))
            place = wall.Point - way.Normalized * room;
        if (cast.Raycast(place, Vector3.Down, room, out var ground))
            place.Y = ground.Point.Y + room;
        actionFollowOffset_ = place - before;
        if (place != before)
            ZMathExtension.SafeSetPosition(follow, place);
    }
}
