using DAraz.Pool;

namespace DAraz.Timer;

/// <summary>
/// Calls back after a number of milliseconds, once or again and again. It reads no clock: its owner moves it by
/// <see cref="Update"/>, on whose thread the callbacks run. Scheduling and cancelling work from any thread.
/// </summary>
/// <remarks>
/// Level n of the wheel has 256 slots, each 256^n ticks wide. A timer waits in the lowest level that reaches far enough
/// and comes down level by level while its time approaches.
/// </remarks>
public sealed partial class ZTimer
{
    static ZTimer? globalTimer_;

    readonly Lock lock_ = new();
    volatile bool inited_ = true;
    ulong now_;
    ulong tokenSerial_;

    public ZTimer(ulong now = 0) => now_ = now;

    /// <summary>The wheel of the game, which drives it from its fixed steps.</summary>
    public static ZTimer GloabalTimer =>
        LazyInitializer.EnsureInitialized(ref globalTimer_, () => new((ulong)(DateTime.Now.Ticks / TimeSpan.TicksPerMillisecond)));

    public ulong Now => inited_ ? Volatile.Read(ref now_) : 0;

    public bool IsInited => inited_;

    /// <summary>Stops the timer of this token and clears the caller's variable. Nothing happens if it has already ended.</summary>
    public void Cancel(ref ulong token)
    {
        if (!inited_ || token == 0)
            return;
        ZTimerEvent? cancelled = null;
        lock (lock_)
        {
            var index = Find(token);
            if (index != 0)
                cancelled = Remove(index);
        }
        cancelled?.Recycle();
        token = 0;
    }

    /// <summary>Drops all timers and stops the wheel for good.</summary>
    public void UnInit()
    {
        var dropped = new List<ZTimerEvent>();
        lock (lock_)
        {
            inited_ = false;
            for (var index = 1; index < used_; index++)
                if (timers_[index].Token != 0 && Remove(index) is { } timerEvent)
                    dropped.Add(timerEvent);
            timers_ = [];
            byToken_ = [];
        }
        foreach (var timerEvent in dropped)
            timerEvent.Recycle();
    }
}
