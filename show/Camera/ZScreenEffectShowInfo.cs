/*
 * Draws a screen effect whose intensity and range come straight from their curves on each update.
 * Stopping passes the record's effect type again, with false and zeros.
 */
namespace Orvex.ZGame;

/// <summary>Lines of speed, flashes and the like over the whole picture.</summary>
public sealed class ZScreenEffectShowInfo : ZShowInfo<ZScreenEffectShowInfo, ScreenEffectData>
{
    protected override void OnUpdate(float deltaTime)
    {
        var share = Data.Share;
        CameraManager.Instance.UpdateScreenEffect(true, share.Intensity.At(ClipProgress), share.Range.At(ClipProgress), share.EffectDir, share.TintColor, share.EffectType);
    }

    protected override void OnStop() => CameraManager.Instance.UpdateScreenEffect(false, 0, 0, default, default, Data.Share.EffectType);
}
