namespace VeltEngine.Timeline;

/// <summary>What a behaviour hears of the present frame.</summary>
public struct FrameInfo
{
    /// <summary>How far the timeline has gone since the frame before.</summary>
    public float DeltaTime;

    /// <summary>Its share beside the neighbours on the track; <see cref="EffectiveWeight"/> counts all that lies above, too.</summary>
    public float Weight, EffectiveWeight;

    /// <summary>The time was set instead of going on.</summary>
    public bool SeekOccurred;
}
