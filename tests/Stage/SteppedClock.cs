using VeltEngine;

namespace Stages;

/// <summary>A time that goes on with the frames, however long these take.</summary>
sealed class SteppedClock(DateTimeOffset start) : TimeProvider
{
    TimeSpan skipped = -TimeSpan.FromSeconds(Time.UnscaledNow);

    public override long TimestampFrequency => TimeSpan.TicksPerSecond;

    public override long GetTimestamp() => (TimeSpan.FromSeconds(Time.UnscaledNow) + skipped).Ticks;

    public override DateTimeOffset GetUtcNow() => start.AddTicks(GetTimestamp());

    public void SkipTo(DateTimeOffset time) => skipped += time - GetUtcNow();
}
