/*
 * Lets templates and the context steer a third-person camera through a point that the base class
 * keeps at the follow target. Turning that point turns the view, and the follow component holds
 * the distance. Templates pass through three controls: the lens in the base class, the follow
 * component and the aim extension here. Adding, removing and applying a template therefore each
 * call the base first.
 */
using VeltEngine;
using VeltEngine.Camrig;
using static Orvex.ZGame.CameraDefine;

namespace Orvex.ZGame;

/// <summary>Looks over the player's shoulder: aiming, and at work. Templates turn the camera and say how far away it is.</summary>
public sealed class CameraStateThreeRD(ECameraState state) : CameraThreeRDStateBase(state)
{
    const int RESET_ID_ = LOGIC_INNER_MIN_ID;

    readonly Control_C_Camrig3rdPersonFollow_Field controlFollowComp_ = new();
    readonly Control_C_Camrig3rdPersonAim_Field controlAimExtend_ = new();

    protected override void OnInit(Scenode rigObject)
    {
        base.OnInit(rigObject);
        // The point is a child of the rig's parent, beside the rig and not within it, so it does
        // not move along with the camera.
        simulatePoint_ = rigObject.Transform.Parent?.Find("3rdRoot");
        followComp_ = (VirtualCamera as CamrigVirtualCamera)?.GetStage<Camrig3rdPersonFollow>();
        aimExtend_ = rigObject.GetComponent<Camrig3rdPersonAim>();
    }

    protected override void InitTransitions() => ReturnWhenReleased();

    protected override void OnEnter(ECameraState lastState)
    {
        base.OnEnter(lastState);
        // Comes after the base has put the point at the player, so the reset starts from there.
        ExecuteRecenterById(RESET_ID_, true);
    }

    protected override void AddRecenter(CameraMovementConfig config)
    {
        base.AddRecenter(config);
        // Follow component and aim extension are checked one by one, as a rig may have either
        // without the other.
        if (followComp_ is not null)
            controlFollowComp_.AddByConfig(config.ControlConfigBaseTemplate, config.id, config.priority, ref followComp_, Running);
        if (aimExtend_ is not null)
            controlAimExtend_.AddByConfig(config.ControlConfigBaseTemplate, config.id, config.priority, ref aimExtend_, Running);
    }

    protected override void OnTemplateRemove(CameraMovementConfig config)
    {
        base.OnTemplateRemove(config);
        // Has to mirror AddRecenter in id, priority and component, or the template would not be
        // matched.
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

    protected override void FollowAndLookAtUpdate(float deltaTime)
    {
        // The names are crossed: CameraRotX is the turn about the vertical axis and CameraRotY the
        // tilt. With 90 and 10 the result is Euler(10, 90, z), where z stays as it was. CameraRotX
        // alone decides whether both are read.
        if (Context.GetContextMemberUse(EContextMember.CameraRotX))
            Rotation = Quaternion.Euler(Context.GetContextMember(EContextMember.CameraRotY), Context.GetContextMember(EContextMember.CameraRotX), Rotation.EulerAngles.Z);
        // Goes directly to the follow component, without easing; a rig that has none ignores it.
        if (Context.GetContextMemberUse(EContextMember.CurZoom))
            Distance = Context.GetContextMember(EContextMember.CurZoom);
        base.FollowAndLookAtUpdate(deltaTime);
    }
}
