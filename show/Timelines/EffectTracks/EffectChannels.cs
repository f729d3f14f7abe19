/*
 * Turns a clip's time into shader values and writes them to a property block. Subclasses call the
 * channel methods from OnUpdate, and TShader.Ids tells which properties they write, where an id of
 * 0 stands for one the shader lacks. Shared gives the material's own values to start from.
 * OnRestart has to run before BillScale, as it fetches the matrix rows.
 */
using VeltEngine;

namespace QJX.TimeLine;

/// <summary>What clips can animate on effects. Each channel counts anew from the shared material, so that nothing adds up over frames.</summary>
[Serializable]
public abstract class EffectChannels<TShader> : QJXPlayableBehaviour where TShader : IEffectShader
{
    /// <summary>The rows of the material that billboards are turned and scaled by.</summary>
    Vector4 row0, row1;

    private protected static KeyframeCurve Straight => KeyframeCurve.Linear(0, 0, 1, 1);

    /// <summary>
    /// Made anew at each reading, so that changing one clip's gradient doesn't change another's.
    /// </summary>
    private protected static ColorGradient BlackToWhite => new() { ColorKeys = [new() { Color = Color.Black, Time = 0 }, new() { Color = Color.White, Time = 1 }] };

    /// <summary>Kinds whose billboards grow over the whole clip say so.</summary>
    private protected virtual float BillboardScale(float currentTime, float duration, KeyframeCurve? curve) => ClipCurves.CurveOperation(currentTime, curve);

    /// <summary>
    /// A shader without billboards gets two zero rows, which BillScale then doesn't use.
    /// </summary>
    protected override void OnRestart() => (row0, row1) = TShader.Ids.BillboardMatrix0 == 0 ? default : (Shared(TShader.Ids.BillboardMatrix0), Shared(TShader.Ids.BillboardMatrix1));

    /// <summary>
    /// Not held at the end: a curve that ends at 2 is read at time 1 after about 1.97 seconds and
    /// beyond 1 later.
    /// </summary>
    private protected static void DislutionGo(float currentTime, KeyframeCurve? curve, MaterialPropertyBlock block) => block.SetFloat(TShader.Ids.DisslutionIntensity, ClipCurves.DisTimeIndex(currentTime, curve));

    private protected void GradientGo(float currentTime, float delayTime, float rangeTime, ColorGradient? gradient, MaterialPropertyBlock block)
    {
        // Without a gradient the tint is white, which leaves the material's own colour as it is.
        var (tint, own) = (gradient?.Evaluate(ClipCurves.TimeIndex(currentTime, delayTime, rangeTime)) ?? Color.White, ((Color)Shared(TShader.Ids.DisColor)).Gamma);
        // The colours are multiplied in gamma space and turned back to linear. Alpha comes from
        // the gradient alone.
        block.SetColor(TShader.Ids.DisColor, new Color(tint.R * own.R, tint.G * own.G, tint.B * own.B, tint.A).Linear);
    }

    private protected void UVOffset(float currentTime, float delayTime, Vector2 uvSpeed, KeyframeCurve? curveX, KeyframeCurve? curveY, bool useOnce, MaterialPropertyBlock block)
    {
        var (whole, offset) = (Shared(TShader.Ids.MainTexOffset), Offset(currentTime, delayTime, uvSpeed, curveX, curveY, useOnce));
        // The scale in X and Y stays the material's; the offset in Z and W is replaced, not added
        // to.
        block.SetVector(TShader.Ids.MainTexOffset, new(whole.X, whole.Y, offset.X, offset.Y));
    }

    private protected void VertexUVOffset(float currentTime, float delayTime, Vector2 uvSpeed, KeyframeCurve? curveX, KeyframeCurve? curveY, bool useOnce, MaterialPropertyBlock block)
    {
        if (TShader.Ids.VertexTexOffset == 0)
            return;
        var (whole, offset) = (Shared(TShader.Ids.VertexTexOffset), Offset(currentTime, delayTime, uvSpeed, curveX, curveY, useOnce));
        // Wrapped into 0 to 1: 2.25 becomes 0.25, and -0.25 becomes 0.75.
        block.SetVector(TShader.Ids.VertexTexOffset, new(whole.X, whole.Y, Mathf.Repeat(offset.X, 1), Mathf.Repeat(offset.Y, 1)));
    }

    private protected void BillScale(float currentTime, float duration, Vector2 originScale, KeyframeCurve? curve00, KeyframeCurve? curve01, bool singleMode, MaterialPropertyBlock block)
    {
        if (TShader.Ids.BillboardMatrix0 == 0)
            return;
        var wide = BillboardScale(currentTime, duration, curve00);
        var high = singleMode ? wide : BillboardScale(currentTime, duration, curve01);
        // Only X of the first row and Z of the second change. A curve value of 0.5 and an original
        // width of 2 give 1.
        block.SetVector(TShader.Ids.BillboardMatrix0, row0 with { X = wide * originScale.X });
        block.SetVector(TShader.Ids.BillboardMatrix1, row1 with { Z = high * originScale.Y });
    }

    /// <summary>
    /// Used once, the curves alone give the offset and hold at their end, without delay or speed.
    /// Otherwise it grows steadily: 3 seconds in, with a delay of 1 and a speed of 0.5, it is 1.
    /// </summary>
    static Vector2 Offset(float currentTime, float delayTime, Vector2 uvSpeed, KeyframeCurve? curveX, KeyframeCurve? curveY, bool useOnce) =>
        useOnce ? new(ClipCurves.TimeIndex(currentTime, curveX), ClipCurves.TimeIndex(currentTime, curveY)) : Math.Max(currentTime - delayTime, 0) * uvSpeed;
}
