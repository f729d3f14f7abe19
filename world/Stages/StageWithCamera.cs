/*
 * Passes zoom and rotation input on as camera events while such a stage is active. Entering
 * registers two handlers with ZWorld and leaving removes them, so each entry needs its leave.
 */
using Halvor.Rendering;
using Orvex.ZGame;

namespace Orvex;

/// <summary>A stage in which the player turns and zooms the camera.</summary>
public abstract class StageWithCamera(EStageType eStage) : StageBase(eStage)
{
    /// <summary>
    /// Static, so all stages share one pair, and leaving hands UnregWorldEvent the very objects
    /// that were registered.
    /// </summary>
    static readonly ZEventHandler<float> camZoomEvent_ = new(onCamZoom);
    static readonly ZEventHandler<Vector2> camRotationEvent_ = new(onCamRotation);

    public override void OnEnterStage(int toSceneID)
    {
        base.OnEnterStage(toSceneID);
        ZWorld.Instance.RegWorldEvent(EEventLocalType.InputZoom, camZoomEvent_);
        ZWorld.Instance.RegWorldEvent(EEventLocalType.InputRotation, camRotationEvent_);
        // In the open nearly all shadows are seen.
        ZHizShadowMaskPass.IsRuntimeActive = Stage is not (EStageType.Login or EStageType.Wild);
    }

    /// <summary>
    /// The base call also switches the shadow mask off, whatever OnEnterStage chose.
    /// </summary>
    public override void OnLeaveStage()
    {
        base.OnLeaveStage();
        ZWorld.Instance.UnregWorldEvent(EEventLocalType.InputZoom, camZoomEvent_);
        ZWorld.Instance.UnregWorldEvent(EEventLocalType.InputRotation, camRotationEvent_);
    }

    static void onCamZoom(float delta) => ZWorld.Instance.FireWorldEvent(EEventLocalType.CameraMouseWheel, delta);

    static void onCamRotation(Vector2 dir) => ZWorld.Instance.FireWorldEvent(EEventLocalType.CameraViewRot, dir);
}
