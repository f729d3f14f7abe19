/*
 * Plays camera offset records by the rules of CameraShowComp.
 */
namespace Orvex.ZGame;

public sealed class CameraOffsetShowComp : CameraShowComp<ZCameraOffsetShowInfo, CameraOffsetData>
{
    protected override EShowDataAssetType Kind => EShowDataAssetType.ECameraOffset;
}
