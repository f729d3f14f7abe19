/*
 * Plays volume weight records, with forcing and passive play settled by CameraShowComp.
 */
namespace Orvex.ZGame;

public sealed class CameraVolumeWeightShowComp : CameraShowComp<ZCameraVolumeWeightShowInfo, CameraVolumeWeightData>
{
    protected override EShowDataAssetType Kind => EShowDataAssetType.ECameraVolumeWeight;
}
