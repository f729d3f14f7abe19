/*
 * Passes its two curves and the starting size to BillScale on each update, which writes width and
 * height into the billboard's matrix rows.
 */
using VeltEngine;

namespace QJX.TimeLine;

/// <summary>A billboard that grows or shrinks.</summary>
[Serializable]
public abstract class BillboardChannel<TShader> : EffectChannels<TShader> where TShader : IEffectShader
{
    public bool SingleMode;
    public Vector2 origineScale = Vector2.One;
    public KeyframeCurve scaleCuve00 = Straight, scaleCuve01 = Straight;

    private protected override void OnUpdate(float currentTime, float duration, MaterialPropertyBlock block) =>
        BillScale(currentTime, duration, origineScale, scaleCuve00, scaleCuve01, SingleMode, block);
}
