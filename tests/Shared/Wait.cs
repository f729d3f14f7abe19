using System.Runtime.CompilerServices;

namespace Shared;

/// <summary>For what comes in its own time: however busy the machine is, only what never happens fails.</summary>
static class Wait
{
    public const int LongestSeconds = 300;

    /// <param name="goOn">What has to go on meanwhile. Other threads have their turn in any case.</param>
    public static void Until(Func<bool> condition, Action? goOn = null, [CallerArgumentExpression(nameof(condition))] string what = "") =>
        Until(condition, goOn, () => what);

    /// <param name="what">Asked once it has not happened.</param>
    public static void Until(Func<bool> condition, Action? goOn, Func<string> what)
    {
        for (var end = Environment.TickCount64 + LongestSeconds * 1000; !condition(); Thread.Yield())
        {
            if (Environment.TickCount64 > end)
                Assert.Fail($"not within {LongestSeconds} s: {what()}");
            goOn?.Invoke();
        }
    }
}
