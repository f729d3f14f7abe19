/*
 * Runs the camera for photos of oneself by tying its two points to bones of the player. OnEnter
 * stops the swinging bones, binds the look-at and hand bones and reads the offset; each late
 * update then moves the points to the bones and turns the offset with the player. OnExit puts back
 * what OnEnter has saved and unbinds both bones, so the two have to stay in step.
 */
using Halvor;
using Halvor.Table;
using Orvex.Utility;
using VeltEngine;
using VeltEngine.Camrig;
using Zproto;
using static Orvex.ZGame.CameraDefine;

namespace Orvex.ZGame;

/// <summary>Looks back at the player from the end of his arm, while he poses.</summary>
public sealed class CameraStateSelfPhoto() : CameraStateBase(ECameraState.SelfPhoto)
{
    const int WholeBody = 127;

    BoneTransformBinder lookAtTransformBinder_, followTransformBinder_;

    /// <summary>From the hand, as the body sees it.</summary>
    Vector3 followOffset_;
    Vector3 oriLook_;
    /// <summary>
    /// What OnExit gives back to the player. If the attribute cannot be read on entry, the last
    /// value stays, which is true at first.
    /// </summary>
    bool dyBonebool_ = true;
    Transform? lookat_;

    protected override void OnInit(Scenode rigObject) => lookat_ = VirtualCamera?.LookAt;

    /// <summary>
    /// Both have to be over: while either the actor state or the looped animation lasts, the view
    /// stays.
    /// </summary>
    protected override void InitTransitions() =>
        AddTransition(ECameraState.Default, static context => context.PlayerState != EActorState.ActorStateSelfPhoto && !context.PlayerInSelfPhotoLoopAnim);

    protected override void OnEnter(ECameraState lastState)
    {
        if (ZEntityMgr.Instance.PlayerEnt is { } player)
        {
            ZEntityHelper.SetEntityAlpha(player, WholeBody, 1, EModelAlphaSourceType.EPhoto);
            // Read before it is set to false below, or OnExit would restore false.
            if (player.TryGetAttr<bool>(EAttrModelType.EModelDynamicBoneEnabled, out var swings))
                dyBonebool_ = swings;
            player.SetAttr(EAttrModelType.EModelDynamicBoneEnabled, false);
            player.Model?.ModelGoComp?.TryBindTransform("lookat_point", ref lookAtTransformBinder_);
            player.Model?.ModelGoComp?.TryBindTransform("ap_m_weapon01_point", ref followTransformBinder_);
        }
        // The hand is found a frame later, and the point is still where the last photo was taken.
        if (VirtualCamera is { Follow: { } follow } camera && !Machine.Brain!.IsShown(camera))
            ZMathExtension.SafeSetPosition(follow, Context.PlayerPosition);
        followOffset_ = ZGlobalMgr<Global>.Instance.Photograph_SelfCameraOffsetValue;
        // The late updates move this point, so its own place is kept for OnExit.
        if (lookat_ is { })
            oriLook_ = lookat_.LocalPosition;
        // Not turned with the player yet; the next late update does that.
        PlaceCamera(followOffset_);
    }

    protected override void OnExit(ECameraState toState)
    {
        if (lookat_ is { } && lookat_)
            lookat_.LocalPosition = oriLook_;
        ZEntityMgr.Instance.PlayerEnt?.SetAttr(EAttrModelType.EModelDynamicBoneEnabled, dyBonebool_);
        lookAtTransformBinder_.Unbind();
        followTransformBinder_.Unbind();
    }

    protected override void FollowAndLookAtUpdate(float deltaTime)
    {
        Follow(VirtualCamera?.LookAt, lookAtTransformBinder_);
        Follow(VirtualCamera?.Follow, followTransformBinder_);
        // The offset is measured in the player's own axes. When he makes a half turn, its level
        // part is reversed, and the camera stays on the same side of him.
        PlaceCamera(Context.PlayerRotation * followOffset_);

        static void Follow(Transform? point, in BoneTransformBinder bone)
        {
            // Without a bone the point stays where it is, for instance at the player's position
            // set on entry.
            if (bone.IsBound)
                ZMathExtension.SafeSetPositionAndRotation(point, bone.Position, bone.Rotation);
        }
    }

    void PlaceCamera(Vector3 offset)
    {
        // Only a virtual camera with a transposer takes the offset; for others nothing happens.
        if ((VirtualCamera as CamrigVirtualCamera)?.GetStage<CamrigTransposer>() is { } body)
            body.m_FollowOffset = offset;
    }
}
