/*
 * Lays a vignette over the picture while the clip runs, with its intensity scaled by a curve.
 */
using Halvor.Rendering;
using VeltEngine;

namespace Orvex.ZGame;

public sealed class ZVeltVignetteShowInfo : ZShowInfo<ZVeltVignetteShowInfo, VeltVignetteData>
{
    protected override void OnUpdate(float deltaTime)
    {
        var (share, at) = (Data.Share, ClipProgress);
        // The default type scales its smoothness by the curve. Other types take it from the curve
        // alone and carry an angle in the centre's X.
        var (center, smoothness) = share.vignetteType == VignetteType.Default ? (share.center, share.smoothness * share.smoothnessCurve.At(at))
            : (new Vector2(share.angleCurve.At(at), 0), share.smoothnessCurve.At(at));
        CameraManager.Instance.UpdateVeltVignette(true, share.color, center, share.intensity * share.intensityCurve.At(at), smoothness, share.lightColor, share.vignetteType, share.rounded);
    }

    protected override void OnStop() => CameraManager.Instance.UpdateVeltVignette(false, Color.Black, default, 0, 0);
}
