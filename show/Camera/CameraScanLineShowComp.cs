/*
 * Plays scan line records by the rules of CameraShowComp.
 */
namespace Orvex.ZGame;

public sealed class CameraScanLineShowComp : CameraShowComp<ZCameraScanLineShowInfo, CameraScanLineData>
{
    protected override EShowDataAssetType Kind => EShowDataAssetType.ECameraScanLine;
}
