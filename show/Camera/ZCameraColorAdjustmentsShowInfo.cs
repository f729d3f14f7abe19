namespace Orvex.ZGame;

public sealed class ZCameraColorAdjustmentsShowInfo : ZShowInfo<ZCameraColorAdjustmentsShowInfo, CameraColorAdjustmentsData>
{
    protected override void OnUpdate(float deltaTime)
    {
        var share = Data.Share;
        CameraManager.Instance.UpdateColorAdjustments(true, share.PostExposure * share.PostExposureCurve.At(ClipProgress), share.ColorFilter, share.ExtraParms);
    }

    protected override void OnStop() => CameraManager.Instance.ResetColorAdjustments(false);
}
