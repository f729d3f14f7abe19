/*
 * Sets the camera's damping from a curve where the record enables lag; stopping resets it in
 * either case.
 */
namespace Orvex.ZGame;

public sealed class ZCameraLagShowInfo : ZShowInfo<ZCameraLagShowInfo, CameraLagData>
{
    protected override void OnUpdate(float deltaTime)
    {
        if (Data.Share.enableLag)
            CameraManager.Instance.SetDamping(Data.Share.lagCurve.At(ClipProgress));
    }

    protected override void OnStop() => CameraManager.Instance.ResetDamping();
}
