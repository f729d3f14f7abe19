namespace Orvex.ZGame;

/// <summary>A lamp for people alone.</summary>
public sealed class ZCharacterLightShowInfo : ZShowInfo<ZCharacterLightShowInfo, CharacterLightData>
{
    protected override void OnUpdate(float deltaTime) =>
        CameraManager.Instance.UpdateCharacterLight(true, Data.Share.Intensity * Data.Share.LightCurve.At(ClipProgress), Data.Share.Range, Data.Share.GradientColor.Evaluate(ClipProgress));

    protected override void OnStop() => CameraManager.Instance.UpdateCharacterLight(false);
}
