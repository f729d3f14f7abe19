using VeltEngine;

namespace QJX.TimeLine;

/// <summary>The ways in which clips read their curves. Authored curves count on their differences: some are through one frame early.</summary>
static class ClipCurves
{
    const float Frame = 1 / 30f;

    /// <summary>From 0 to 1, after a delay.</summary>
    public static float TimeIndex(float currentTime, float delayTime, float rangeTime)
    {
        var share = Math.Max(currentTime - delayTime, 0) / (rangeTime - Frame);
        // Also for a range of a single frame, which has no share.
        return share < 1 ? share : 1;
    }

    /// <summary>Holds once the curve's time is 1.</summary>
    public static float TimeIndex(float currentTime, KeyframeCurve? curve) => Read(curve, TimeIndex(currentTime, 0, End(curve)));

    /// <summary>The same, but runs on.</summary>
    public static float DisTimeIndex(float currentTime, KeyframeCurve? curve) => Read(curve, Math.Max(currentTime, 0) / (End(curve) - Frame));

    /// <summary>In seconds of the clip.</summary>
    public static float DisTimeIndex2(float currentTime, KeyframeCurve? curve) => Read(curve, Math.Max(currentTime, 0));

    /// <summary>The curve's time is 1 when as much time has passed as the curve is long.</summary>
    public static float CurveOperation(float currentTime, KeyframeCurve? curve) => Read(curve, currentTime / Math.Max(End(curve), 0));

    /// <summary>Stretched over what is left of the clip after the delay.</summary>
    public static float CurveOperation01(float currentTime, KeyframeCurve? curve, float duration, float delayTime) => Read(curve, currentTime / Math.Max(duration - delayTime, 0) * End(curve));

    public static float Read(KeyframeCurve? curve, float time) => curve?.Evaluate(time) ?? 0;

    static float End(KeyframeCurve? curve) => curve is { Length: > 0 } ? curve[curve.Length - 1].Time : 0;
}
