/*
 * Scales the volume's weight by a curve while the clip runs; stopping sets it to 1 with the flag
 * still true.
 */
namespace Orvex.ZGame;

public sealed class ZCameraVolumeWeightShowInfo : ZShowInfo<ZCameraVolumeWeightShowInfo, CameraVolumeWeightData>
{
    protected override void OnUpdate(float deltaTime) => CameraManager.Instance.UpdateVolumeWeight(true, Data.Share.Weight * Data.Share.WeightCurve.At(ClipProgress));
    protected override void OnStop() => CameraManager.Instance.UpdateVolumeWeight(true, 1);
}
