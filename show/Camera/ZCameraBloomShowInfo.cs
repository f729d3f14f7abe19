/*
 * Drives the bloom while the clip runs: each update scales the intensity by its curve, and
 * stopping switches it off.
 */
namespace Orvex.ZGame;

public sealed class ZCameraBloomShowInfo : ZShowInfo<ZCameraBloomShowInfo, CameraBloomData>
{
    protected override void OnUpdate(float deltaTime) =>
        CameraManager.Instance.UpdateBloom(true, Data.Share.threshold, Data.Share.intensity * Data.Share.intensityCurve.At(ClipProgress));

    protected override void OnStop() => CameraManager.Instance.UpdateBloom(false, 1, 0);
}
