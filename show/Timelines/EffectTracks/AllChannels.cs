/*
 * Joins dissolving, tinting, texture offsets and billboard scaling in one behaviour. OnUpdate
 * passes the same time and block to each channel that is switched on, and the subclass only
 * supplies the dissolve curve.
 */
using VeltEngine;

namespace QJX.TimeLine;

/// <summary>All channels in one clip, each of which can be left out.</summary>
[Serializable]
public abstract class AllChannels<TShader> : OffsetChannels<TShader> where TShader : IEffectShader
{
    public bool useDisslution;

    public bool useGradient;
    /// <summary>
    /// With no delay and a range of 2, the gradient's end is reached after 2 - 1/30, about 1.97
    /// seconds.
    /// </summary>
    public float gradientDelayTime, gradientRangeTime = 2;
    public ColorGradient gradient = BlackToWhite;

    public bool useBillboard, SingleMode;
    public Vector2 origineScale = Vector2.One;
    public KeyframeCurve scaleCuve00 = Straight, scaleCuve01 = Straight;

    private protected abstract KeyframeCurve Dissolve { get; }

    private protected override void OnUpdate(float currentTime, float duration, MaterialPropertyBlock block)
    {
        if (useDisslution)
            DislutionGo(currentTime, Dissolve, block);
        if (useGradient)
            GradientGo(currentTime, gradientDelayTime, gradientRangeTime, gradient, block);
        // Called whatever the flags here say.
        base.OnUpdate(currentTime, duration, block);
        if (useBillboard)
            BillScale(currentTime, duration, origineScale, scaleCuve00, scaleCuve01, SingleMode, block);
    }
}
