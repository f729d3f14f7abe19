using VeltEngine;

namespace Orvex.ZGame;

static class ShowCurves
{
    /// <summary>A record without its curve keeps its full value.</summary>
    public static float At(this KeyframeCurve? curve, float progress) => curve is { Length: > 0 } ? curve.Evaluate(progress) : 1;
}
