/*
 * Plays camera animation records by the rules of CameraShowComp.
 */
namespace Orvex.ZGame;

public sealed class CameraAnimationShowComp : CameraShowComp<ZCameraAnimationShowInfo, CameraAnimationData>
{
    protected override EShowDataAssetType Kind => EShowDataAssetType.ECameraAnimation;
}
