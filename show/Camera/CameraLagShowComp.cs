/*
 * Plays camera lag records by the rules of CameraShowComp.
 */
namespace Orvex.ZGame;

public sealed class CameraLagShowComp : CameraShowComp<ZCameraLagShowInfo, CameraLagData>
{
    protected override EShowDataAssetType Kind => EShowDataAssetType.ECameraLag;
}
