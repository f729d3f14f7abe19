namespace Halvor.Rendering;

/// <summary>The hours in which a group of lamps shines.</summary>
[Serializable]
public sealed class LightGroupActiveEvent
{
    public float startTime, endTime, fadeTime = 1;

    /// <summary>How strongly they shine at an hour; null while they are off.</summary>
    public float? WeightAt(float hour)
    {
        var overMidnight = startTime > endTime;
        if (overMidnight ? hour > endTime && hour < startTime : hour <= startTime || hour >= endTime)
            return null;
        // Within a day the first and the last hour fade, however long the fade takes.
        var reach = overMidnight ? fadeTime : 1;
        if (hour > startTime && hour < startTime + reach)
            return (startTime + reach - hour) / fadeTime is var left and >= 0 ? 1 - Mathf.Clamp01(left) : 1;
        return hour < endTime && hour > endTime - reach ? Mathf.Clamp01((endTime - hour) / fadeTime) : 1;
    }
}
