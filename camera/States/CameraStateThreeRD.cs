using Orvex.Utility;
using VeltEngine;
using VeltEngine.Camrig;
using static Orvex.ZGame.CameraDefine;

namespace Orvex.ZGame;

/// <summary>Looks over the player's shoulder: aiming, and at work. The camera follows a point of its own, which templates turn.</summary>
public sealed class CameraStateThreeRD(ECameraState state) : CameraStateVirtual(state)
{
    const int RESET_ID_ = LOGIC_INNER_MIN_ID;

    readonly Control_C_Camrig3rdPersonFollow_Field controlFollowComp_ = new();
    readonly Control_C_Camrig3rdPersonAim_Field controlAimExtend_ = new();
    Transform? simulatePoint_, realFollow_;
    Camrig3rdPersonFollow? followComp_;
    Camrig3rdPersonAim? aimExtend_;

    protected override void OnInit(Scenode rigObject)
    {
        base.OnInit(rigObject);
        simulatePoint_ = rigObject.Transform.Parent?.Find("3rdRoot");
        followComp_ = (VirtualCamera as CamrigVirtualCamera)?.GetStage<Camrig3rdPersonFollow>();
        aimExtend_ = rigObject.GetComponent<Camrig3rdPersonAim>();
    }

    protected override void InitTransitions() => ReturnWhenReleased();

    protected override void OnEnter(ECameraState lastState) => ExecuteRecenterById(RESET_ID_, true);

    protected override void AddRecenter(CameraMovementConfig config)
    {
        base.AddRecenter(config);
        if (followComp_ is not null)
            controlFollowComp_.AddByConfig(config.ControlConfigBaseTemplate, config.id, config.priority, ref followComp_, Running);
        if (aimExtend_ is not null)
            controlAimExtend_.AddByConfig(config.ControlConfigBaseTemplate, config.id, config.priority, ref aimExtend_, Running);
    }

    protected override void OnTemplateRemove(CameraMovementConfig config)
    {
        base.OnTemplateRemove(config);
        if (followComp_ is not null)
            controlFollowComp_.RemoveByConfig(config.ControlConfigBaseTemplate, config.id, config.priority, ref followComp_, Running);
        if (aimExtend_ is not null)
            controlAimExtend_.RemoveByConfig(config.ControlConfigBaseTemplate, config.id, config.priority, ref aimExtend_, Running);
    }

    protected override void ControlCamrig()
    {
        base.ControlCamrig();
        if (followComp_ is not null)
            controlFollowComp_.ControlCamrig(ref followComp_, Running);
        if (aimExtend_ is not null)
            controlAimExtend_.ControlCamrig(ref aimExtend_, Running);
    }

    public override void SetFollowAndLookAt(Transform? lookAt, Transform? follow)
    {
        realFollow_ = follow;
        base.SetFollowAndLookAt(lookAt, simulatePoint_);
    }

    protected override void FollowAndLookAtUpdate(float deltaTime)
    {
        if (simulatePoint_ is not { } point)
            return;
        if (Context.GetContextMemberUse(EContextMember.CameraRotX))
            point.Rotation = Quaternion.Euler(Context.GetContextMember(EContextMember.CameraRotY), Context.GetContextMember(EContextMember.CameraRotX), point.Rotation.EulerAngles.Z);
        if (followComp_ is { } follow && Context.GetContextMemberUse(EContextMember.CurZoom))
            follow.CameraDistance = Context.GetContextMember(EContextMember.CurZoom);
        if (realFollow_ is { } real && real)
            ZMathExtension.SafeSetPosition(point, real.Position);
    }
}
