using DAraz;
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
    CamrigFreeLook? look;
    readonly CamrigComposer?[] composers = new CamrigComposer?[3];
    readonly CamrigOrbitalTransposer?[] transposers = new CamrigOrbitalTransposer?[3];

    protected CamrigFreeLook? FreeLook => look;

    protected override void OnInit(Scenode rigObject)
    {
        look = VirtualCamera as CamrigFreeLook;
        for (var i = 0; look is not null && i < 3; i++)
            (composers[i], transposers[i]) = (look.GetRig(i).GetStage<CamrigComposer>(), look.GetRig(i).GetStage<CamrigOrbitalTransposer>());
    }

    protected override void AddRecenter(CameraMovementConfig config)
    {
        var control = config.ControlConfigBaseTemplate;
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
        if (Context.GetContextMemberUse(CameraRotX))
            look.m_XAxis.Value = Context.GetContextMember(CameraRotX);
        if (Context.GetContextMemberUse(CameraRotY))
            look.m_YAxis.Value = Context.GetContextMember(CameraRotY);
        if (Context.GetContextMemberUse(TrackOffsetY))
            foreach (var composer in composers)
                composer!.m_TrackedObjectOffset.Y = Context.GetContextMember(TrackOffsetY);
    }

    public override bool HasOffsetError()
    {
        foreach (var composer in composers)
            if (composer is { } aim && (aim.m_TrackedObjectOffset.Y < 0 || aim.m_ScreenY < 0.5f))
                return true;
        return false;
    }

    public override void FixOffsetError()
    {
        foreach (var composer in composers)
            if (composer is { } aim)
                (aim.m_ScreenX, aim.m_ScreenY, aim.m_TrackedObjectOffset) = (0.5f, 0.5f, default);
    }
}
