/*
 * Moves the field of view along a curve while the clip runs, starting from the default kept in
 * OnShow or from the record's own value.
 */
using Orvex.Utility;

namespace Orvex.ZGame;

public sealed class ZCameraFovShowInfo : ZShowInfo<ZCameraFovShowInfo, CameraFovData>
{
    float oriFov_;

    protected override void OnShow() => oriFov_ = CameraManager.Instance.GetDefaultFov();

    /// <summary>Players can ask the camera to keep still.</summary>
    protected override void OnUpdate(float deltaTime)
    {
        // With baseOnOriginalValue, a default of 60 and a curve value of 0.5 give 30.
        if (ZSettingUtility.GetSettingValueBool(EnumSettingID.CameraMove, out _) && CameraManager.Instance.CurrentState != CameraDefine.ECameraState.UnrealScene)
            CameraManager.Instance.SetFOV((Data.Share.baseOnOriginalValue ? oriFov_ : Data.Share.viewField) * Data.Share.viewFieldCurve.At(ClipProgress));
    }

    protected override void OnStop() => CameraManager.Instance.ResetFov();
}
