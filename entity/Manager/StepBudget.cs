using System.Diagnostics;
using VeltEngine;

namespace Orvex.ZGame;

/// <summary>The millisecond that a step may take in a frame. It is asked after each piece of work, so that one is always done.</summary>
readonly struct StepBudget(bool isUnlimited)
{
    readonly long start = Stopwatch.GetTimestamp();

    public bool IsUsedUp => !isUnlimited && !EngineHost.WaitsForLoads && Stopwatch.GetElapsedTime(start).TotalMilliseconds >= 1;
}
