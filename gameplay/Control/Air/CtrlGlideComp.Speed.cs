using VeltEngine;

namespace Orvex.ZGame;

partial class CtrlGlideComp
{
    /// <summary>At this share of the highest speed the effect is full.</summary>
    const float FullShare = 2 / 3f;

    /// <summary>The blur begins at some distance from the middle.</summary>
    static readonly float[] blurParms_ = [1, 0.2f, 0.5f, 1, 0];

    /// <summary>Seconds in which the effect comes; whoever lands meanwhile hardly sees it.</summary>
    const float Onset = 0.3f;

    float fastFor_;

    /// <summary>Lines fly past whoever glides fast into the picture, and its edges blur.</summary>
    void PlaySpeedEffect(Vector3 velocity, float deltaTime)
    {
        var speed = velocity.Length;
        var view = Camera.Main is { } camera && camera ? camera.Transform.Forward : Vector3.Zero;
        if (!(speed > Global.GlideEffectVelocity) || Vector3.Dot(velocity, view) <= 0)
        {
            EndSpeedEffect();
            return;
        }
        fastFor_ += deltaTime;
        var intensity = Mathf.Clamp01(speed / (Global.GlideParamVMax * FullShare)) * Mathf.Clamp01(fastFor_ / Onset);
        var aside = (velocity.Normalized - view) * -0.5f;
        CameraManager.Instance.UpdateScreenEffect(true, intensity, 0.5f, new(aside.X, aside.Y), Color.White, ScreenEffectType.SpeedLine);
        CameraManager.Instance.UpdateRadialBlur(true, intensity, 0.5f, 0.5f, 0.5f, blurParms_);
    }

    void EndSpeedEffect()
    {
        if (fastFor_ == 0)
            return;
        fastFor_ = 0;
        CameraManager.Instance.UpdateScreenEffect(false, 0, 0, default, default, ScreenEffectType.SpeedLine);
        CameraManager.Instance.UpdateRadialBlur(false, 0, 0, 0.5f, 0.5f, blurParms_);
    }
}
