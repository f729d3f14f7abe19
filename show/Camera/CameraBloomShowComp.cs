/*
 * Plays bloom records by the rules of CameraShowComp.
 */
namespace Orvex.ZGame;

public sealed class CameraBloomShowComp : CameraShowComp<ZCameraBloomShowInfo, CameraBloomData>
{
    protected override EShowDataAssetType Kind => EShowDataAssetType.ECameraBloom;
}
