/*
 * Holds the waiting timers in eight levels of 256 slots, each slot a stack in an array from the
 * pool. Place chooses the level by the distance to the due tick; an update pops a slot's timers
 * and runs them or places them again lower down. A cancelled timer stays in its slot until it is
 * popped or DropAllCancelled sweeps the wheel.
 */
using System.Runtime.CompilerServices;
using DAraz.Pool;

namespace DAraz.Timer;

// Everything here is called under the lock.
public sealed partial class ZTimer
{
    const int LevelBits = 8;
    const int SlotsPerLevel = 1 << LevelBits;
    const int TopLevel = 7;

    readonly ZTimerSlot[] slots_ = new ZTimerSlot[(TopLevel + 1) * SlotsPerLevel];

    /// <summary>Timers that were cancelled and still stand in a slot.</summary>
    int cancelled_;

    /// <summary>A timer in its slot. The callback is a plain one or an event.</summary>
    record struct Waiting(ulong Token, ulong Due, object? Callback);

    /// <summary>The timers of a slot. The newest leaves first.</summary>
    struct ZTimerSlot
    {
        const int LargestKept = 64;

        Waiting[]? timers_;
        int count_;

        public readonly Span<Waiting> Content => timers_.AsSpan(0, count_);

        [MethodImpl(MethodImplOptions.AggressiveInlining)]
        public void Push(in Waiting timer)
        {
            var timers = timers_;
            if (timers == null || count_ == timers.Length)
                timers = Grow();
            timers[count_++] = timer;
        }

        /// <param name="isSoonBack">the wheel comes by here again and again</param>
        [MethodImpl(MethodImplOptions.AggressiveInlining)]
        public bool PopEvent(out Waiting timer, bool isSoonBack)
        {
            if (count_ == 0)
            {
                // An emptied slot gives its array back, except that one visited again soon keeps
                // an array of up to 64 timers.
                if (timers_ != null && (!isSoonBack || timers_.Length > LargestKept))
                    ZArrayPool<Waiting>.Shared.Return(ref timers_);
                timer = default;
                return false;
            }
            ref var last = ref timers_![--count_];
            timer = last;
            // Only the callback is a reference; left here, it would be kept alive by the array.
            last.Callback = null;
            return true;
        }

        public void Reserve() => timers_ = ZArrayPool<Waiting>.Shared.Rent(1);

        public void Shorten(int count)
        {
            // Clear before the count changes: Content ends at the count, so afterwards the cut-off
            // timers would be out of its reach.
            Content[count..].Clear();
            count_ = count;
        }

        [MethodImpl(MethodImplOptions.NoInlining)]
        Waiting[] Grow()
        {
            // On the first push there is no old array, and Content is an empty span.
            var grown = ZArrayPool<Waiting>.Shared.Rent(count_ + 1);
            Content.CopyTo(grown);
            ZArrayPool<Waiting>.Shared.Recycle(timers_, true);
            return timers_ = grown;
        }
    }

    /// <summary>
    /// Level 1 and tick 4660 give 256 + (4660 &gt;&gt; 8 &amp; 255) = 256 + 18 = 274.
    /// </summary>
    static int SlotOf(int level, ulong tick) => level * SlotsPerLevel + (int)(tick >> level * LevelBits & SlotsPerLevel - 1);

    /// <summary>
    /// A delta of 0 counts as 1, so a new timer never joins the tick in progress. The upper bound
    /// keeps the sum from overflowing.
    /// </summary>
    ulong DueIn(ulong delta) => now_ + Math.Clamp(delta, 1, ulong.MaxValue - now_);

    void Place(in Waiting timer)
    {
        var level = 0;
        // The distance is counted in whole slots of the level. With now 255 and due 511 level 0
        // gives 256, too far, and level 1 gives 1, which fits. At level 7 only 8 bits remain, so
        // the loop ends there at the latest. A due tick before now would wrap around.
        while ((timer.Due >> level * LevelBits) - (now_ >> level * LevelBits) >= SlotsPerLevel)
            level++;
        slots_[SlotOf(level, timer.Due)].Push(timer);
    }

    /// <summary>Recycles what a cancelled timer leaves behind in its slot.</summary>
    void Drop(in Waiting cancelled)
    {
        (cancelled.Callback as ZTimerEvent)?.Recycle();
        cancelled_--;
    }

    void DropAllCancelled()
    {
        foreach (ref var slot in slots_.AsSpan())
        {
            // Survivors move forward in place. Kept never passes the timer being read, so nothing
            // unread is overwritten.
            var kept = 0;
            var timers = slot.Content;
            foreach (ref var timer in timers)
                if (IsLive(timer.Token))
                    timers[kept++] = timer;
                else
                    Drop(timer);
            slot.Shorten(kept);
        }
    }
}
