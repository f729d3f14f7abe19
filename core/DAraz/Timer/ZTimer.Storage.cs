/*
 * Keeps the timers in one growing array, chained by index. Each slot of the wheel heads a doubly
 * linked chain, so a timer leaves it without a search; each bucket of the token table heads
 * another, by which Find gets from a token to an index; free places form a third. Allocate and
 * Place bring a timer in, Unlink takes it out of its slot, and Remove also frees its place.
 */
namespace DAraz.Timer;

// The timers lie in one array and are linked by index: no allocation for a timer, and little work for the collector.
// Everything here is called under the lock. Index 0 stands for none.
public sealed partial class ZTimer
{
    const int LevelBits = 8;
    const int SlotsPerLevel = 1 << LevelBits;
    const int TopLevel = 7;
    const int NoSlot = -1;

    struct Timer
    {
        /// <summary>0 while the place is free.</summary>
        public ulong Token;
        public ulong Due;
        public ulong LoopInterval;
        public object? Callback;
        public int Slot;
        public int Prev;

        /// <summary>The next timer of the slot, or the next free place.</summary>
        public int Next;
        public int NextOfToken;
    }

    readonly int[] slots_ = new int[(TopLevel + 1) * SlotsPerLevel];
    Timer[] timers_ = new Timer[1024];
    /// <summary>
    /// As long as the timer array, and a power of two, because tokens are masked with the length
    /// minus one.
    /// </summary>
    int[] byToken_ = new int[1024];
    int used_ = 1;
    int free_;

    static int SlotOf(int level, ulong tick) => level * SlotsPerLevel + (int)(tick >> level * LevelBits & SlotsPerLevel - 1);

    int Allocate(ulong token)
    {
        var index = free_;
        if (index != 0)
            free_ = timers_[index].Next;
        else
        {
            // Reached only without free places, so each index below used_ holds a timer. Growing
            // comes before the new token is written, so the new timer is entered in the table just
            // once, below.
            if (used_ == timers_.Length)
                Grow();
            index = used_++;
        }
        timers_[index].Token = token;
        AddToken(index);
        return index;
    }

    /// <summary>Frees the timer's place. Returns the event that is to be recycled, none while it runs.</summary>
    ZTimerEvent? Remove(int index)
    {
        ref var timer = ref timers_[index];
        // The link refers to the bucket itself or to the predecessor's field, so one assignment
        // removes a first timer as well as a later one. The timer must be in this chain, as the
        // search has no other end.
        ref var link = ref byToken_[(int)timer.Token & byToken_.Length - 1];
        while (link != index)
            link = ref timers_[link].NextOfToken;
        link = timer.NextOfToken;

        // Read before Unlink, which sets the slot to NoSlot.
        var running = timer.Slot == NoSlot;
        var removed = timer.Callback as ZTimerEvent;
        if (!running)
            Unlink(ref timer);
        timer.Callback = null;
        timer.Token = 0;
        timer.Next = free_;
        free_ = index;
        return running ? null : removed;
    }

    int Find(ulong token)
    {
        if (byToken_.Length == 0)
            return 0;
        // Tokens 1 and 1025 share bucket 1 of 1024, so the full token is compared along the chain.
        // Its end gives 0, not found.
        var index = byToken_[(int)token & byToken_.Length - 1];
        while (index != 0 && timers_[index].Token != token)
            index = timers_[index].NextOfToken;
        return index;
    }

    void Place(int index, ulong delta)
    {
        ref var timer = ref timers_[index];
        timer.Due = now_ + Math.Clamp(delta, 1, ulong.MaxValue - now_);
        var level = 0;
        // With now 1000 and delta 300 the timer is due at 1300. Level 0 gives a distance of 300,
        // too far; level 1 gives 5 - 3 = 2, so the slot is 256 + 5 = 261.
        while ((timer.Due >> level * LevelBits) - (now_ >> level * LevelBits) >= SlotsPerLevel)
            level++;
        timer.Slot = SlotOf(level, timer.Due);

        ref var head = ref slots_[timer.Slot];
        // The newest timer becomes the head. A Prev of 0 marks the head, which Unlink relies on.
        timer.Prev = 0;
        timer.Next = head;
        if (head != 0)
            timers_[head].Prev = index;
        head = index;
    }

    void Unlink(ref Timer timer)
    {
        if (timer.Prev != 0)
            timers_[timer.Prev].Next = timer.Next;
        else
            slots_[timer.Slot] = timer.Next;
        if (timer.Next != 0)
            timers_[timer.Next].Prev = timer.Prev;
        // Last, because removing a head still needs the slot's number.
        timer.Slot = NoSlot;
    }

    void AddToken(int index)
    {
        ref var timer = ref timers_[index];
        ref var first = ref byToken_[(int)timer.Token & byToken_.Length - 1];
        timer.NextOfToken = first;
        first = index;
    }

    void Grow()
    {
        // Indexes stay valid, so slot chains survive. The mask changes with the length, so the
        // token chains are built anew. A ref taken into the old array must not be used afterwards.
        Array.Resize(ref timers_, timers_.Length * 2);
        byToken_ = new int[timers_.Length];
        for (var index = 1; index < used_; index++)
            AddToken(index);
    }
}
