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
        using (lock_.Enter())
            if (++now_ % TicksBetweenCleanings == 0 && cancelled_ > 0)
                DropAllCancelled();
        visitedLevel_ = Math.Min(BitOperations.TrailingZeroCount(now_) / LevelBits, TopLevel);
    }

    bool VisitSlot(int level)
    {
        for (var executed = 0; executed < MaxCallbacks; executed++)
        {
            Waiting due;
            using (lock_.Enter())
                if (!TakeDue(level, out due))
                    return true;
            if (due.Callback is ZTimerCallback0 plain)
                Execute(plain);
            else if (due.Callback is ZTimerEvent timerEvent)
                Execute(timerEvent, due);
        }
        return false;
    }

    /// <summary>Moves the slot's timers down until one is due. A repeating one lives on while it runs.</summary>
    bool TakeDue(int level, out Waiting timer)
    {
        ref var slot = ref slots_[SlotOf(level, now_)];
        while (slot.PopEvent(out timer, level == 0))
            if (timer.Due > now_)
                Place(timer);
            else if (timer.Callback is ZTimerEvent { LoopInterval: > 0 } ? IsLive(timer.Token) : EndLife(timer.Token))
                return true;
            else
                Drop(timer);
        return false;
    }

    static void Execute(ZTimerCallback0 callback)
    {
        try
        {
            callback();
        }
        catch (Exception e)
        {
            ZDebug.LogError("execute timer error, ex={0}", e.ToString());
        }
    }

    void Execute(ZTimerEvent timerEvent, in Waiting timer)
    {
        Execute(timerEvent.Run);
        if (timerEvent.LoopInterval == 0)
        {
            timerEvent.Recycle();
            return;
        }
        using (lock_.Enter())
            if (IsLive(timer.Token))
                Place(timer with { Due = DueIn(timerEvent.LoopInterval) });
            else
                Drop(timer);
    }
}
