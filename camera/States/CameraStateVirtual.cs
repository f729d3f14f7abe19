/*
 * Connects templates to the lens of a plain virtual camera. One control registers a template,
 * withdraws it and applies what is registered; subclasses that drive more components override the
 * same methods and call these first.
 */
using VeltEngine;
using VeltEngine.Camrig;
using static Orvex.ZGame.CameraDefine;

namespace Orvex.ZGame;

/// <summary>Shows through a plain rig camera, whose lens templates reach.</summary>
public abstract class CameraStateVirtual(ECameraState state) : CameraStateBase(state)
{
    readonly Control_C_CamrigVirtualCamera_Field controlVirtualCamera_ = new();
    /// <summary>
    /// The state's camera under its own type, in a field because the control takes it by ref. It is
    /// null for another kind of camera, and templates then do nothing here.
    /// </summary>
    CamrigVirtualCamera? camera;

    protected override void OnInit(Scenode rigObject) => camera = VirtualCamera as CamrigVirtualCamera;

    protected override void AddRecenter(CameraMovementConfig config)
    {
        if (camera is not null)
            controlVirtualCamera_.AddByConfig(config.ControlConfigBaseTemplate, config.id, config.priority, ref camera, Running);
    }

    protected override void OnTemplateRemove(CameraMovementConfig config)
    {
        if (camera is not null)
            controlVirtualCamera_.RemoveByConfig(config.ControlConfigBaseTemplate, config.id, config.priority, ref camera, Running);
    }

    protected override void ControlCamrig()
    {
        if (camera is not null)
            controlVirtualCamera_.ControlCamrig(ref camera, Running);
    }
}
