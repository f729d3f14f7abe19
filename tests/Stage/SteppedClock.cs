using System.Diagnostics;
using VeltEngine;

namespace Stages;

/// <summary>A time that goes on with the frames, however long these take.</summary>
sealed class SteppedClock(DateTimeOffset start) : TimeProvider
{
    readonly long begun = Stopwatch.GetTimestamp();
    TimeSpan skipped = -TimeSpan.FromSeconds(Time.UnscaledNowDouble);

    TimeSpan Gone => TimeSpan.FromSeconds(Time.UnscaledNowDouble) + skipped;

    public override long GetTimestamp() => begun + (long)(Gone.TotalSeconds * TimestampFrequency);

    public override DateTimeOffset GetUtcNow() => start + Gone;

    public void SkipTo(DateTimeOffset time) => skipped += time - GetUtcNow();
}
