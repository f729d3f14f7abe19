/*
 * Each class here only declares a curve and says where it goes. The two channels of a single kind
 * send it to DislutionGo on every update, while the two combined ones give it to AllChannels
 * through Dissolve, which reads it only when useDisslution is set.
 */
using VeltEngine;

namespace QJX.TimeLine;

// Surfaces that dissolve along a curve. Stored timelines know the curve by two names.

[Serializable]
public abstract class DissolveChannel<TShader> : EffectChannels<TShader> where TShader : IEffectShader
{
    /// <summary>
    /// Fields of this name serve the alpha test and dissolve shaders; decals store animationCurve.
    /// </summary>
    public KeyframeCurve disslutionRangeTime = Straight;

    private protected sealed override void OnUpdate(float currentTime, float duration, MaterialPropertyBlock block) => DislutionGo(currentTime, disslutionRangeTime, block);
}

[Serializable]
public abstract class AnimatedDissolveChannel<TShader> : EffectChannels<TShader> where TShader : IEffectShader
{
    public KeyframeCurve animationCurve = Straight;

    private protected sealed override void OnUpdate(float currentTime, float duration, MaterialPropertyBlock block) => DislutionGo(currentTime, animationCurve, block);
}

[Serializable]
public abstract class DissolvingChannels<TShader> : AllChannels<TShader> where TShader : IEffectShader
{
    public KeyframeCurve disslutionRangeTime = Straight;

    /// <summary>
    /// Sealed, so that the stored curve is the one that counts in each clip derived from it.
    /// </summary>
    private protected sealed override KeyframeCurve Dissolve => disslutionRangeTime;
}

[Serializable]
public abstract class AnimatedDissolvingChannels<TShader> : AllChannels<TShader> where TShader : IEffectShader
{
    public KeyframeCurve animationCurve = Straight;

    private protected sealed override KeyframeCurve Dissolve => animationCurve;
}
