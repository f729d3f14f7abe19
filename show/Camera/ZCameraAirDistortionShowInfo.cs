/*
 * Renews the camera's air distortion on each update and turns it off on stop.
 */
namespace Orvex.ZGame;

public sealed class ZCameraAirDistortionShowInfo : ZShowInfo<ZCameraAirDistortionShowInfo, CameraAirDistortionData>
{
    protected override void OnUpdate(float deltaTime)
    {
        var share = Data.Share;
        // With Strength 2 and a curve value of 0.4 at the present progress, the strength is 0.8.
        CameraManager.Instance.UpdateAirDistortion(true, share.Strength * share.StrengthCurve.At(ClipProgress), share.WarpTypeFlag, ClipProgress * share.Speed);
    }

    protected override void OnStop() => CameraManager.Instance.UpdateAirDistortion(false, 0);
}
