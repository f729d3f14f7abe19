/*
 * Sets the global time scale from a curve in each update, and to 1 on stop.
 */
using VeltEngine;

namespace Orvex.ZGame;

/// <summary>All time follows a curve over real seconds.</summary>
public sealed class ZCurveTimeScaleShowInfo : ZShowInfo<ZCurveTimeScaleShowInfo, CurveTimeScaleData>
{
    public override void Init(CurveTimeScaleData record, long showId, int categoryId) => InitBase(record, showId, categoryId, true);

    protected override void OnUpdate(float deltaTime)
    {
        // Scaled time would slow down with the curve, so the real clock is read. Without keys the
        // scale isn't touched.
        if (Data.Share.TimeScaleCurve is { Length: > 0 } curve)
            Time.TimeScale = MathF.Max(0, curve.Evaluate((float)(Time.RealtimeSinceStartupDouble - ClipStartTime)));
    }

    protected override void OnStop() => Time.TimeScale = 1;
}
