using System.Diagnostics;

namespace VeltEngine;

/// <summary>The time of the frame. It stands still within a frame; only real time goes on.</summary>
public static class Time
{
    const float Smoothing = 0.2f;

    static readonly long Started = Stopwatch.GetTimestamp();
    static double fixedNow;
    static float step;

    /// <summary>A frame that took longer counts as this many seconds.</summary>
    public static float LongestStep => 1 / 3f;

    public static float DeltaTime { get; private set; }

    /// <summary>The same over the last frames, without their jumps.</summary>
    public static float SmoothDeltaTime { get; private set; }

    public static float UnscaledDeltaTime { get; private set; }
    public static float FixedDeltaTime { get; set; } = 0.02f;
    public static float TimeScale { get; set; } = 1;
    public static int FrameCount { get; private set; }
    public static double NowDouble { get; private set; }
    public static float Now => (float)NowDouble;
    public static float UnscaledNow => (float)UnscaledNowDouble;
    public static double RealtimeSinceStartupDouble => Clock.GetElapsedTime(Started).TotalSeconds;
    public static float RealtimeSinceStartup => (float)RealtimeSinceStartupDouble;

    /// <summary>Tells the real time; tests let it stand still.</summary>
    public static TimeProvider Clock { get; internal set; } = TimeProvider.System;

    internal static double UnscaledNowDouble { get; private set; }

    internal static void Reset()
    {
        (DeltaTime, SmoothDeltaTime, UnscaledDeltaTime, FixedDeltaTime, TimeScale, FrameCount) = (0, 0, 0, 0.02f, 1, 0);
        NowDouble = UnscaledNowDouble = fixedNow = 0;
    }

    /// <summary>Sets how far the coming frame goes.</summary>
    internal static void Prepare(float seconds) => step = Math.Clamp(seconds, 0, LongestStep);

    internal static void Advance()
    {
        FrameCount++;
        UnscaledDeltaTime = step;
        DeltaTime = step * TimeScale;
        SmoothDeltaTime = FrameCount == 1 ? DeltaTime : SmoothDeltaTime + (DeltaTime - SmoothDeltaTime) * Smoothing;
        UnscaledNowDouble += UnscaledDeltaTime;
        NowDouble += DeltaTime;
    }

    /// <summary>True as often as fixed steps fit into the time gone by.</summary>
    internal static bool AdvanceFixed()
    {
        // Sums of floats may fall a hair short of a whole step.
        if (FixedDeltaTime <= 0 || fixedNow + FixedDeltaTime > NowDouble + 1e-6)
            return false;
        fixedNow += FixedDeltaTime;
        return true;
    }
}
