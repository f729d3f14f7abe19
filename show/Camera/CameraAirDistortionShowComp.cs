/*
 * Plays air distortion records under the common rules of CameraShowComp.
 */
namespace Orvex.ZGame;

public sealed class CameraAirDistortionShowComp : CameraShowComp<ZCameraAirDistortionShowInfo, CameraAirDistortionData>
{
    protected override EShowDataAssetType Kind => EShowDataAssetType.ECameraAirDistortion;
}
