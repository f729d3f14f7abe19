using System.Numerics;

namespace DAraz.Timer;

public sealed partial class ZTimer
{
    /// <summary>Most callbacks that one visit of a slot runs. The rest waits for the next update.</summary>
    const int MaxCallbacks = 256;

    const int BetweenTicks = -1;

    ulong ticksPending_;
    int visitedLevel_ = BetweenTicks;

    /// <summary>
    /// Moves the wheel tick by tick. If too many timers fall due in one tick, the update ends there,
    /// and the next one takes up the rest of that tick and of the way.
    /// </summary>
    public void Update(ulong deltaMs)
    {
        ticksPending_ += deltaMs;
        while (inited_)
        {
            if (visitedLevel_ == BetweenTicks)
            {
                if (ticksPending_ == 0)
                    return;
                ticksPending_--;
                BeginTick();
            }
            // What comes down from above may be due in this very tick.
            for (; visitedLevel_ >= 0; visitedLevel_--)
                if (!VisitSlot(visitedLevel_))
                    return;
        }
    }

    void BeginTick()
    {
        // Timers are placed by the present tick, so it must not move meanwhile.
        lock (lock_)
            now_++;
        visitedLevel_ = now_ == 0 ? TopLevel : Math.Min(BitOperations.TrailingZeroCount(now_) / LevelBits, TopLevel);
    }

    bool VisitSlot(int level)
    {
        for (var executed = 0; executed < MaxCallbacks; executed++)
        {
            object? callback;
            ulong repeated;
            lock (lock_)
                if (!TakeDue(level, out callback, out repeated))
                    return true;
            Execute(callback);
            if (repeated != 0)
                Repeat(repeated, callback);
            else
                (callback as ZTimerEvent)?.Recycle();
        }
        return false;
    }

    /// <summary>Moves the slot's timers down until one is due. A repeating one keeps its token and is out of every slot meanwhile.</summary>
    bool TakeDue(int level, out object? callback, out ulong repeated)
    {
        ref var head = ref slots_[SlotOf(level, now_)];
        while (head != 0)
        {
            var index = head;
            ref var timer = ref timers_[index];
            if (timer.Due > now_)
            {
                Unlink(ref timer);
                Place(index, timer.Due - now_);
                continue;
            }
            callback = timer.Callback;
            repeated = timer.LoopInterval != 0 ? timer.Token : 0;
            if (repeated != 0)
                Unlink(ref timer);
            else
                Remove(index);
            return true;
        }
        callback = null;
        repeated = 0;
        return false;
    }

    void Repeat(ulong token, object? callback)
    {
        lock (lock_)
        {
            var index = Find(token);
            if (index != 0)
            {
                Place(index, timers_[index].LoopInterval);
                return;
            }
        }
        // Cancelled while it ran: whoever did that left the event to us.
        (callback as ZTimerEvent)?.Recycle();
    }

    static void Execute(object? callback)
    {
        try
        {
            if (callback is ZTimerCallback0 plain)
                plain();
            else
                (callback as ZTimerEvent)?.Execute();
        }
        catch (Exception e)
        {
            ZDebug.LogError("execute timer error, ex={0}", e.ToString());
        }
    }
}
