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
    /// <summary>
    /// A cancelled timer is left in its slot, and what it would have called lives on, until the slot is visited,
    /// more than this number have gathered, or the time for it has come.
    /// </summary>
    const int MostCancelled = 64;

    const int TicksBetweenCleanings = 1 << 14;

    static ZTimer? globalTimer_;

    ShortLock lock_;
    volatile bool inited_ = true;
    ulong now_;

    public ZTimer(ulong now = 0)
    {
        now_ = now;
        // Every timer passes here in the end.
        foreach (ref var slot in slots_.AsSpan(0, SlotsPerLevel))
            slot.Reserve();
    }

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
        using (lock_.Enter())
            if (EndLife(token) && ++cancelled_ > Math.Max(MostCancelled, live_ / 8))
                DropAllCancelled();
        token = 0;
    }

    /// <summary>Drops all timers and stops the wheel for good.</summary>
    public void UnInit()
    {
        using (lock_.Enter())
        {
            inited_ = false;
            Array.Clear(recent_);
            old_.Clear();
            DropAllCancelled();
        }
    }
}
