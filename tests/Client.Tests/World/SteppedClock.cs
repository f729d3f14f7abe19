namespace Client.Tests;

/// <summary>A time that goes on with the frames, however long these take.</summary>
sealed class SteppedClock(DateTimeOffset start) : TimeProvider
{
    TimeSpan passed;

    public override long TimestampFrequency => TimeSpan.TicksPerSecond;

    public override long GetTimestamp() => passed.Ticks;

    public override DateTimeOffset GetUtcNow() => start + passed;

    public void Advance(double seconds) => passed += TimeSpan.FromSeconds(seconds);
}
