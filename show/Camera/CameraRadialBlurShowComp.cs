/*
 * Plays radial blur records by the rules of CameraShowComp.
 */
namespace Orvex.ZGame;

public sealed class CameraRadialBlurShowComp : CameraShowComp<ZCameraRadialBlurShowInfo, CameraRadialBlurData>
{
    protected override EShowDataAssetType Kind => EShowDataAssetType.ECameraRadialBlur;
}
