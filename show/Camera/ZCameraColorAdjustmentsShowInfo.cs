/*
 * Sends exposure, colour filter and extra parameters to the camera on each update, with the
 * exposure scaled by its curve.
 */
namespace Orvex.ZGame;

public sealed class ZCameraColorAdjustmentsShowInfo : ZShowInfo<ZCameraColorAdjustmentsShowInfo, CameraColorAdjustmentsData>
{
    /// <summary>
    /// Stands in when the record has fewer than three extra parameters.
    /// </summary>
    static readonly float[] unchanged_ = new float[3];

    protected override void OnUpdate(float deltaTime)
    {
        var share = Data.Share;
        CameraManager.Instance.UpdateColorAdjustments(true, share.PostExposure * share.PostExposureCurve.At(ClipProgress), share.ColorFilter, share.ExtraParms is { Length: >= 3 } own ? own : unchanged_);
    }

    protected override void OnStop() => CameraManager.Instance.ResetColorAdjustments(false);
}
