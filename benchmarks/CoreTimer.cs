/*
 * Schedules, cancels and fires a million timers on ZTimer and, as the peer, on a PriorityQueue.
 * Both sides use the same delays and the same callback, so fired counts the timers of both, and
 * the check at the end covers every run of either.
 */
using DAraz.Timer;

namespace Benchmarks;

static class CoreTimer
{
    const int Timers = 1_000_000;
    const int Minute = 60_000;
    const int FrameMs = 16;

    /// <summary>A million timers within a minute, each tenth cancelled, the others fired in order.</summary>
    [Measure("core/timer-wheel")]
    static Result Wheel()
    {
        var random = new Random(1);
        // The upper bound is exclusive, so delays go from 1 to 59,999 and all fall due within the
        // 3,750 frames of 16 ms.
        var delays = Enumerable.Range(0, Timers).Select(_ => (ulong)random.Next(1, Minute)).ToArray();
        var tokens = new ulong[Timers];
        var fired = 0;
        ZTimerCallback0 callback = () => fired++;

        var wheel = new ZTimer();
        var queue = new PriorityQueue<int, ulong>();
        var cancelled = new bool[Timers];

        var result = Result.Compare(
            () =>
            {
                for (var i = 0; i < Timers; i++)
                    tokens[i] = wheel.Schedule(callback, delays[i]);
                for (var i = 0; i < Timers; i += 10)
                    wheel.Cancel(ref tokens[i]);
                for (var now = 0; now < Minute; now += FrameMs)
                    wheel.Update(FrameMs);
            },
            () =>
            {
                // The flags of an earlier run must go, while the queue needs no clearing: each run
                // empties it.
                Array.Clear(cancelled);
                for (var i = 0; i < Timers; i++)
                    queue.Enqueue(i, delays[i]);
                for (var i = 0; i < Timers; i += 10)
                    cancelled[i] = true;
                for (var now = 0ul; now < Minute; now += FrameMs)
                    while (queue.TryPeek(out var timer, out var due) && due <= now + FrameMs)
                    {
                        queue.Dequeue();
                        // A cancelled timer stays in the queue until it is due and is only then
                        // dropped without a call.
                        if (!cancelled[timer])
                            callback();
                    }
            },
            Timers);
        // A full run fires 900,000 timers, so any number of runs leaves a multiple of that; a
        // single timer missed or fired twice leaves a remainder and throws.
        return fired % (Timers / 10 * 9) == 0 ? result : throw new InvalidOperationException($"{fired} timers fired");
    }
}
