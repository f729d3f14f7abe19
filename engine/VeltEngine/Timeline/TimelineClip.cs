namespace VeltEngine.Timeline;

/// <summary>A stretch of a track, in seconds.</summary>
[Serializable]
public sealed class TimelineClip
{
    public PlayableAsset? Asset;
    public double Start, Duration;

    public double End => Start + Duration;
}
