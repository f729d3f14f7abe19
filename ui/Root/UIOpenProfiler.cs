using System.Diagnostics;
using Orvex.Core;

namespace Orvex.ZGame;

/// <summary>Tells developers how long views take to open.</summary>
public static class UIOpenProfiler
{
    static readonly Dictionary<string, (long Time, int Frame)> begun = [];

    public static void StartOpenRecord(string viewName)
    {
        if (!GameContext.IsOfficalVersion)
            begun.TryAdd(viewName, (Stopwatch.GetTimestamp(), Time.FrameCount));
    }

    public static void StopOpenRecord(string viewName)
    {
        if (begun.Remove(viewName, out var start))
            ZDebug.LogProduct($"[ViewProfiler] ViewName:<color=#ff0000>{viewName}</color> CostTime:{(long)Stopwatch.GetElapsedTime(start.Time).TotalMilliseconds}ms CostFrame:{Time.FrameCount - start.Frame} ");
    }
}
