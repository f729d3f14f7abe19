using System.Runtime.InteropServices;

namespace World.Tests.Streaming;

/// <summary>Time that the calling thread worked, without what others took from it.</summary>
static partial class ThreadClock
{
    const int ThreadCpuTime = 3;

    struct TimeSpec { public long Seconds, Nanoseconds; }

    [LibraryImport("libc")]
    private static partial int clock_gettime(int clock, out TimeSpec time);

    public static double Milliseconds => clock_gettime(ThreadCpuTime, out var time) == 0 ? time.Seconds * 1e3 + time.Nanoseconds / 1e6 : throw new PlatformNotSupportedException();
}
