/*
 * Splits the picture's colours while the clip runs, by a distance that follows its curve; stopping
 * switches the effect off.
 */
namespace Orvex.ZGame;

public sealed class ZCameraRGBSplitGlitchShowInfo : ZShowInfo<ZCameraRGBSplitGlitchShowInfo, CameraRGBSplitGlitchData>
{
    protected override void OnUpdate(float deltaTime) =>
        CameraManager.Instance.UpdateRGBSplitGlitch(true, Data.Share.Distance * Data.Share.DistanceCurve.At(ClipProgress), Data.Share.GradientMask);

    protected override void OnStop() => CameraManager.Instance.UpdateRGBSplitGlitch(false, 0, 0);
}
