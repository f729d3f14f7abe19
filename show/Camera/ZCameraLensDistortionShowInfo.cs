namespace Orvex.ZGame;

public sealed class ZCameraLensDistortionShowInfo : ZShowInfo<ZCameraLensDistortionShowInfo, CameraLensDistortionData>
{
    protected override void OnUpdate(float deltaTime) =>
        CameraManager.Instance.UpdateLensDistortion(true, Data.Share.Intensity * Data.Share.IntensityCurve.At(ClipProgress), Data.Share.ExtraParms);

    protected override void OnStop() => CameraManager.Instance.UpdateLensDistortion(false, 0, default);
}
