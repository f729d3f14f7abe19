/*
 * Static clock for frame code, with scaled and unscaled times.
 */
#pragma warning disable
using System.Collections;
using System.Runtime.CompilerServices;
namespace VeltEngine;

public static class Time
{
    public static float DeltaTime => throw null!; public static float UnscaledDeltaTime => throw null!;
    public static float FixedDeltaTime { get; set; }
    /// <summary>
    /// Floats lose precision as they grow: from 16384 on, neighbouring values are about 0.002
    /// apart, so long runs need NowDouble.
    /// </summary>
    public static float Now => throw null!; public static double NowDouble => throw null!;
    public static float UnscaledNow => throw null!;
    public static float TimeScale { get; set; }
    public static int FrameCount => throw null!;
    public static float RealtimeSinceStartup => throw null!; public static double RealtimeSinceStartupDouble => throw null!;
}
