/*
 * Lays a dark colour over the scene while the clip runs; only its alpha follows the curve, and
 * stopping switches it off.
 */
namespace Orvex.ZGame;

public sealed class ZDarkSceneBlurShowInfo : ZShowInfo<ZDarkSceneBlurShowInfo, DarkSceneColorData>
{
    protected override void OnUpdate(float deltaTime)
    {
        var color = Data.Share.darkColor;
        CameraManager.Instance.UpdateDarkScene(true, new(color.R, color.G, color.B, color.A * Data.Share.darkCurve.At(ClipProgress)));
    }

    protected override void OnStop() => CameraManager.Instance.UpdateDarkScene(false, default);
}
