/*
 * Plays camera flicker records by the rules of CameraShowComp.
 */
namespace Orvex.ZGame;

public sealed class CameraFlickerShowComp : CameraShowComp<ZCameraFlickerShowInfo, CameraFlickerData>
{
    protected override EShowDataAssetType Kind => EShowDataAssetType.ECameraFlicker;
}
