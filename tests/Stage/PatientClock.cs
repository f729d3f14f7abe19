using VeltEngine;

namespace Stages;

/// <summary>
/// For what gives a server up that is silent: goes on as the slower of frames and real time. Within a long frame the server has no
/// chance to answer, and in many short ones its answer is still under way.
/// </summary>
sealed class PatientClock : TimeProvider
{
    readonly Lock ticking = new();
    readonly DateTimeOffset start = DateTimeOffset.UtcNow;
    double frames = Time.UnscaledNow, real = Time.RealtimeSinceStartupDouble, now;

    public override long TimestampFrequency => TimeSpan.TicksPerSecond;

    public override long GetTimestamp()
    {
        lock (ticking)
        {
            var (nextFrames, nextReal) = ((double)Time.UnscaledNow, Time.RealtimeSinceStartupDouble);
            now += Math.Max(Math.Min(nextFrames - frames, nextReal - real), 0);
            (frames, real) = (nextFrames, nextReal);
            return (long)(now * TimeSpan.TicksPerSecond);
        }
    }

    public override DateTimeOffset GetUtcNow() => start.AddTicks(GetTimestamp());
}
