/*
 * Distorts the lens while the clip runs, with the intensity scaled by its curve, and switches that
 * off on stop.
 */
namespace Orvex.ZGame;

public sealed class ZCameraLensDistortionShowInfo : ZShowInfo<ZCameraLensDistortionShowInfo, CameraLensDistortionData>
{
    /// <summary>In both directions, about the middle, at full size.</summary>
    static readonly float[] whole_ = [1, 1, 0.5f, 0.5f, 1];

    /// <summary>
    /// An array of extra parameters with fewer than five entries is replaced whole, not filled up.
    /// </summary>
    protected override void OnUpdate(float deltaTime) =>
        CameraManager.Instance.UpdateLensDistortion(true, Data.Share.Intensity * Data.Share.IntensityCurve.At(ClipProgress), Data.Share.ExtraParms is { Length: >= 5 } own ? own : whole_);

    protected override void OnStop() => CameraManager.Instance.UpdateLensDistortion(false, 0, default);
}
