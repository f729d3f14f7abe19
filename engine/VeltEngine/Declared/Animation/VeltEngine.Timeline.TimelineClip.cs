/*
 * Places a PlayableAsset on a track with start, duration, scaling, easing and blending.
 */
#pragma warning disable
using VeltEngine.Entities;
using VeltEngine.Playback;
namespace VeltEngine.Timeline;

public sealed class TimelineClip
{
    public string DisplayName = "";
    public PlayableAsset? Asset;
    public double Start, Duration, TimeScale = 1, ClipIn, EaseInDuration, EaseOutDuration, BlendInDuration, BlendOutDuration;
    /// <summary>
    /// Start 2 with Duration 3 gives 5; TimeScale and ClipIn do not affect it.
    /// </summary>
    public double End => Start + Duration;
    public double ToLocalTime(double t) => throw null!;
    public float EvaluateMixIn(double t) => throw null!;
    public float EvaluateMixOut(double t) => throw null!;
}
