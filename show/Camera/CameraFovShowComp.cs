/*
 * Plays field-of-view records by the rules of CameraShowComp.
 */
namespace Orvex.ZGame;

public sealed class CameraFovShowComp : CameraShowComp<ZCameraFovShowInfo, CameraFovData>
{
    protected override EShowDataAssetType Kind => EShowDataAssetType.ECameraFov;
}
