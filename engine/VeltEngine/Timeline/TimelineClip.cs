namespace VeltEngine.Timeline;

/// <summary>A stretch of a track, in seconds.</summary>
[Serializable]
public sealed class TimelineClip
{
    public string DisplayName = "";
    public PlayableAsset? Asset;
    public double Start, Duration;

    /// <summary>How fast its own time runs, and where that begins.</summary>
    public double TimeScale = 1, ClipIn;

    public double EaseInDuration, EaseOutDuration;

    /// <summary>How long it overlaps with its neighbours.</summary>
    [NonSerialized] public double BlendInDuration, BlendOutDuration;

    public double End => Start + Duration;

    public double ToLocalTime(double t) => (t - Start) * TimeScale + ClipIn;

    public float EvaluateMixIn(double t) => Ramp(t - Start, BlendInDuration > 0 ? BlendInDuration : EaseInDuration);

    public float EvaluateMixOut(double t) => Ramp(End - t, BlendOutDuration > 0 ? BlendOutDuration : EaseOutDuration);

    internal bool IsBlending => Asset is { } asset && (asset.Caps & ClipCaps.Blending) != 0;

    internal float WeightAt(double t) => IsBlending ? EvaluateMixIn(t) * EvaluateMixOut(t) : 1;

    static float Ramp(double passed, double length)
    {
        if (length <= 0)
            return 1;
        var x = (float)Math.Clamp(passed / length, 0, 1);
        return x * x * (3 - 2 * x);
    }
}
