/*
 * Moves the global time scale along PaceFades, and sets it to 1 on stop.
 */
using VeltEngine;

namespace Orvex.ZGame;

/// <summary>All time goes slower for a moment of real time.</summary>
public sealed class ZTimeScaleShowInfo : ZShowInfo<ZTimeScaleShowInfo, TimeScaleData>
{
    float timeScaleRatio_ = 1;

    /// <param name="ratio">how much longer it takes</param>
    public void Init(TimeScaleData data, long showId, int categoryId, float ratio)
    {
        // Comes first, as OnShow may run inside InitBase and needs it.
        timeScaleRatio_ = ratio;
        InitBase(data, showId, categoryId, true);
    }

    protected override void OnShow()
    {
        // Length and fades grow by one ratio, so the shape stays: at ratio 2, 0.2 seconds with
        // fades of 0.05 become 0.4 with 0.1.
        ClipDurationTime *= timeScaleRatio_;
        // Without a fade-in the new speed begins now, not with the first update.
        if (Mathf.Approximately(Data.Share.FadeInDuration, 0))
            Time.TimeScale = MathF.Max(0, Data.Share.TimeScale);
    }

    protected override void OnUpdate(float deltaTime)
    {
        if (ClipTime <= ClipDurationTime)
            Time.TimeScale = PaceFades.At(ClipTime, ClipDurationTime, Data.Share.TimeScale, Data.Share.FadeInDuration * timeScaleRatio_, Data.Share.FadeOutDuration * timeScaleRatio_);
    }

    protected override void OnStop() => Time.TimeScale = 1;
}
