/*
 * Plays lens distortion records, with forcing and passive play settled by CameraShowComp.
 */
namespace Orvex.ZGame;

public sealed class CameraLensDistortionShowComp : CameraShowComp<ZCameraLensDistortionShowInfo, CameraLensDistortionData>
{
    protected override EShowDataAssetType Kind => EShowDataAssetType.ECameraLensDistortion;
}
