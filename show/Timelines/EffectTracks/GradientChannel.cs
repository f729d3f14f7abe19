/*
 * Hands the clip's delay, range and gradient to the inherited GradientGo on each update, with the
 * block that takes the renderer's values.
 */
using VeltEngine;

namespace QJX.TimeLine;

[Serializable]
public abstract class GradientChannel<TShader> : EffectChannels<TShader> where TShader : IEffectShader
{
    public float gradientDelayTime, gradientRangeTime = 2;
    public ColorGradient gradient = BlackToWhite;

    private protected override void OnUpdate(float currentTime, float duration, MaterialPropertyBlock block) =>
        GradientGo(currentTime, gradientDelayTime, gradientRangeTime, gradient, block);
}
