using VeltEngine;

namespace QJX.TimeLine;

/// <summary>All channels in one clip, each of which can be left out.</summary>
[Serializable]
public abstract class AllChannels<TShader> : EffectChannels<TShader> where TShader : IEffectShader
{
    public bool useDisslution;

    public bool useGradient;
    public float gradientDelayTime, gradientRangeTime = 2;
    public ColorGradient gradient = BlackToWhite;

    public bool useMainTexOffset, mainTexUseOnce;
    public float mainTexOffsetDelayTime;
    public Vector2 mainTexOffsetSpeed;
    public KeyframeCurve mainTexSpeedCurve01 = Straight, mainTexSpeedCurve02 = Straight;

    public bool useVertexTexOffset, vertexUseOnce;
    public float vertexOffsetDelayTime;
    public Vector2 vertexOffsetSpeed;
    public KeyframeCurve vertexSpeedCurve01 = Straight, vertexSpeedCurve02 = Straight;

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
        if (useMainTexOffset)
            UVOffset(currentTime, mainTexOffsetDelayTime, mainTexOffsetSpeed, mainTexSpeedCurve01, mainTexSpeedCurve02, mainTexUseOnce, block);
        if (useVertexTexOffset)
            VertexUVOffset(currentTime, vertexOffsetDelayTime, vertexOffsetSpeed, vertexSpeedCurve01, vertexSpeedCurve02, vertexUseOnce, block);
        if (useBillboard)
            BillScale(currentTime, duration, origineScale, scaleCuve00, scaleCuve01, SingleMode, block);
    }
}
