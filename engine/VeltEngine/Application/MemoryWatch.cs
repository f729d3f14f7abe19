/*
 * Every five seconds a timer compares the free share of memory with a threshold and, when it drops
 * below, posts Application.RaiseLowMemory to the main thread's context. On Linux the smaller of
 * the machine's and the container's share counts. Elsewhere, or when those files cannot be read,
 * the runtime's own figures serve.
 */
using System.Globalization;

namespace VeltEngine;

/// <summary>Looks every few seconds whether the machine, or the container that the program runs in, is short of memory.</summary>
static class MemoryWatch
{
    const double ShortBelow = 0.05;
    const string Group = "/sys/fs/cgroup/";

    static readonly TimeSpan Interval = TimeSpan.FromSeconds(5);
    static readonly Lock Starting = new();
    static Timer? timer;
    static bool wasShort;

    public static void Start()
    {
        // Further calls keep the first timer, and the static field keeps it from being collected.
        lock (Starting)
            timer ??= new(_ => Look(), null, Interval, Interval);
    }

    static void Look()
    {
        var isShort = FreeShare() < ShortBelow;
        // Only the change from enough to short is reported: shares of 0.06, 0.04, 0.03, 0.06 and
        // 0.04 raise it twice.
        if (isShort && !wasShort)
            MainThread.Context.Post(_ => Application.RaiseLowMemory(), null);
        wasShort = isShort;
    }

    internal static double FreeShare()
    {
        try
        {
            return OperatingSystem.IsLinux() ? Math.Min(SystemFreeShare(), GroupFreeShare()) : RuntimeFreeShare();
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            return RuntimeFreeShare();
        }
    }

    static double SystemFreeShare() => Find("/proc/meminfo", "MemAvailable:") / Find("/proc/meminfo", "MemTotal:");

    static double GroupFreeShare()
    {
        // Without a limit the file says "max", which does not parse; 1 then leaves the decision to
        // the system's share.
        if (!File.Exists(Group + "memory.max") || !double.TryParse(File.ReadAllText(Group + "memory.max"), CultureInfo.InvariantCulture, out var limit))
            return 1;
        // Pages of files count as used, but make room at once.
        var used = double.Parse(File.ReadAllText(Group + "memory.current"), CultureInfo.InvariantCulture) - Find(Group + "memory.stat", "inactive_file ");
        // With a limit of 1000, 900 in use and 200 of that inactive file pages, 1 - 700 / 1000
        // gives 0.3.
        return 1 - used / limit;
    }

    static double RuntimeFreeShare()
    {
        var memory = GC.GetGCMemoryInfo();
        return memory.TotalAvailableMemoryBytes > 0 ? 1 - (double)memory.MemoryLoadBytes / memory.TotalAvailableMemoryBytes : 1;
    }

    static double Find(string file, string name)
    {
        foreach (var line in File.ReadLines(file))
            if (line.StartsWith(name, StringComparison.Ordinal))
                return double.Parse(line.AsSpan(name.Length).Trim().TrimEnd("kB "), CultureInfo.InvariantCulture);
        throw new IOException($"{file} does not tell {name}");
    }
}
