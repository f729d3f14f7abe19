namespace Orvex.ZGame;

/// <summary>People are lit from a side of the picture.</summary>
public sealed class ZFixedLightShowInfo : ZShowInfo<ZFixedLightShowInfo, FixedLightData>
{
    protected override void OnUpdate(float deltaTime) => CameraManager.Instance.UpdateFixedLight(true, Data.Share.LightCurve.At(ClipProgress), Data);

    protected override void OnStop() => CameraManager.Instance.UpdateFixedLight(false, 1, null);
}
