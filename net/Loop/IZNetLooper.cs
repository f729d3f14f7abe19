namespace Quilmet.ZNet;

/// <summary>The network thread, for code that wants to go on there.</summary>
public interface IZNetLooper
{
    /// <summary>Goes on in a later turn of the loop, after everything that was posted before.</summary>
    ZLoopYieldAwaiter Yield();

    /// <summary>Goes on at the first tick after the delay.</summary>
    ZLoopDelayAwaiter Delay(TimeSpan delay);
}
