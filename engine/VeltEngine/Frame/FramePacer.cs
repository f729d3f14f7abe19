using System.Diagnostics;

namespace VeltEngine;

/// <summary>Holds the program at its target frame rate. Frames that tests drive are not held.</summary>
static class FramePacer
{
    static long deadline;

    public static bool Enabled { get; set; }

    public static void Wait()
    {
        var rate = Application.TargetFrameRate;
        if (!Enabled || rate <= 0)
            return;
        var frame = Stopwatch.Frequency / rate;
        var now = Stopwatch.GetTimestamp();
        // A late frame is not made up for by short ones.
        deadline = Math.Max(deadline + frame, now);
        var rest = Stopwatch.GetElapsedTime(now, deadline);
        if (rest.TotalMilliseconds > 1)
            Thread.Sleep((int)(rest.TotalMilliseconds - 1));
        while (Stopwatch.GetTimestamp() < deadline)
            Thread.SpinWait(20);
    }
}
