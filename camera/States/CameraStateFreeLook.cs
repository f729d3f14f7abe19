/*
 * Drives a free-look rig with three orbits from templates and from values in the context. OnInit
 * looks up the rig's parts, AddRecenter and OnTemplateRemove register and withdraw a template with
 * seven controls, and ControlCamrig lets these act on the parts. The control arrays and the part
 * arrays share one index, the number of the orbit. LookTowardsTarget is there for subclasses to
 * call from their own update.
 */
using Orvex.Utility;
using VeltEngine;
using VeltEngine.Camrig;
using static Orvex.ZGame.CameraDefine;
using static Orvex.ZGame.EContextMember;

namespace Orvex.ZGame;

/// <summary>Circles about what it follows. Templates reach the camera, and on each of its three orbits the aim and the body.</summary>
public abstract class CameraStateFreeLook(ECameraState state) : CameraStateBase(state)
{
    readonly Control_C_CamrigFreeLook_Field controlVirtualCamera_ = new();
    readonly Control_C_CamrigComposer_Field[] controlComposer_ = [new(), new(), new()];
    readonly Control_C_CamrigOrbitalTransposer_Field[] controlTransposer_ = [new(), new(), new()];
    /// <summary>
    /// The state's camera as a free-look rig. It stays null when the camera is of another kind, and
    /// templates and rotations then have no effect.
    /// </summary>
    CamrigFreeLook? look;
    /// <summary>
    /// Where the view point last stood relative to the followed point, from which the view fades
    /// back once the target is gone.
    /// </summary>
    Vector3 targetCmLookAtOffset_;
    readonly CamrigComposer?[] composers = new CamrigComposer?[3];
    readonly CamrigOrbitalTransposer?[] transposers = new CamrigOrbitalTransposer?[3];

    /// <summary>How each orbit aims.</summary>
    protected ReadOnlySpan<CamrigComposer?> Composers => composers;

    protected override void OnInit(Scenode rigObject)
    {
        look = VirtualCamera as CamrigFreeLook;
        for (var i = 0; look is not null && i < 3; i++)
            (composers[i], transposers[i]) = (look.GetRig(i).GetStage<CamrigComposer>(), look.GetRig(i).GetStage<CamrigOrbitalTransposer>());
    }

    protected override void AddRecenter(CameraMovementConfig config)
    {
        var control = config.ControlConfigBaseTemplate;
        // A template without a control record has nothing to register here.
        if (control == null || look is null)
            return;
        controlVirtualCamera_.AddByConfig(control, config.id, config.priority, ref look, Running);
        for (var i = 0; i < 3; i++)
        {
            controlComposer_[i].AddByConfig(control, config.id, config.priority, ref composers[i]!, Running);
            controlTransposer_[i].AddByConfig(control, config.id, config.priority, ref transposers[i]!, Running);
        }
    }

    protected override void OnTemplateRemove(CameraMovementConfig config)
    {
        var control = config.ControlConfigBaseTemplate;
        if (control == null || look is null)
            return;
        // Id and priority are the same as in AddRecenter, so that the controls can find what was
        // registered.
        controlVirtualCamera_.RemoveByConfig(control, config.id, config.priority, ref look, Running);
        for (var i = 0; i < 3; i++)
        {
            controlComposer_[i].RemoveByConfig(control, config.id, config.priority, ref composers[i]!, Running);
            controlTransposer_[i].RemoveByConfig(control, config.id, config.priority, ref transposers[i]!, Running);
        }
    }

    protected override void ControlCamrig()
    {
        if (look is null)
            return;
        controlVirtualCamera_.ControlCamrig(ref look, Running);
        for (var i = 0; i < 3; i++)
        {
            controlComposer_[i].ControlCamrig(ref composers[i]!, Running);
            controlTransposer_[i].ControlCamrig(ref transposers[i]!, Running);
        }
    }

    /// <summary>Looks towards the player's target, or lets the view come back to the player.</summary>
    protected void LookTowardsTarget()
    {
        if (VirtualCamera is not { LookAt: { } lookAt, Follow: { } follow })
            return;
        lookAt.Rotation = Quaternion.Identity;
        if (!Context.NeedLookAtOffset)
        {
            targetCmLookAtOffset_ = Fade(targetCmLookAtOffset_);
            ZMathExtension.SafeSetPosition(lookAt, follow.Position + targetCmLookAtOffset_);
            return;
        }
        var (target, at) = (Context.TargetPos, lookAt.Position);
        // Only a share of the gap is closed per call: with an EaseShare of 0.1, a gap of 10
        // becomes 9. The goal takes the height of the followed point, so a tall or flying target
        // does not tilt the view.
        at += (new Vector3(target.X, follow.Position.Y, target.Z) - at) * EaseShare;
        // Too far off to ease, the view point jumps to the target itself.
        ZMathExtension.SafeSetPosition(lookAt, Vector3.Distance(at, target) > FarthestTarget ? target : at);
        correctFocusPos();
        // Taken after the correction, so that the way back starts from where the view really was.
        targetCmLookAtOffset_ = lookAt.Position - follow.Position;
    }

    protected override void OnExit(ECameraState toState)
    {
        controlVirtualCamera_.RemoveAll();
        for (var i = 0; i < 3; i++)
        {
            controlComposer_[i].RemoveAll();
            controlTransposer_[i].RemoveAll();
        }
    }

    protected override void OnStateUpdate(float deltaTime)
    {
        if (look is null)
            return;
        // These are absolute values that replace the axis, not steps added to it.
        if (Context.GetContextMemberUse(CameraRotX))
            look.m_XAxis.Value = Context.GetContextMember(CameraRotX);
        if (Context.GetContextMemberUse(CameraRotY))
            look.m_YAxis.Value = Context.GetContextMember(CameraRotY);
    }
}
