namespace Tiderun;

/// <summary>
/// Who listens to a channel. Nothing here depends on the type of the message: a program has hundreds, and the code would be
/// compiled anew for each.
/// </summary>
public abstract class Subscriptions : IDisposable
{
    // In order, with gaps where somebody left. A publish under way goes on with the array that it began with.
    Subscription?[] slots = [];
    int used;
    long clock;
    bool ended;

    private protected Subscriptions(TiderunOptions options) => Options = options;

    private protected TiderunOptions Options { get; }
    private protected Subscription?[] Slots => slots;
    private protected int Used => used;
    private protected long Now => Volatile.Read(ref clock);

    private protected IDisposable Add(Delegate handler)
    {
        lock (Options)
        {
            var subscription = new Subscription(this, handler, clock + 1);
            if (ended)
                return subscription;
            if (used == slots.Length)
                MakeRoom();
            subscription.Slot = used;
            slots[used++] = subscription;
            clock++;
            return subscription;
        }
    }

    void MakeRoom()
    {
        var living = Array.FindAll(slots, subscription => subscription != null);
        for (var i = 0; i < living.Length; i++)
            living[i]!.Slot = i;
        used = living.Length;
        Array.Resize(ref living, Math.Max(4, used * 2));
        slots = living;
    }

    void Remove(Subscription subscription)
    {
        lock (Options)
        {
            if (subscription.Slot >= used || slots[subscription.Slot] != subscription)
                return;
            subscription.HasEnded = true;
            slots[subscription.Slot] = null;
            while (used > 0 && slots[used - 1] == null)
                used--;
        }
    }

    public void Dispose()
    {
        lock (Options)
        {
            ended = true;
            foreach (var subscription in slots)
                subscription?.HasEnded = true;
            used = 0;
            Array.Clear(slots);
        }
    }

    private protected sealed class Subscription(Subscriptions channel, Delegate handler, long since) : IDisposable
    {
        public int Slot { get; set; }
        public bool HasEnded { get; set; }
        public long Since => since;
        public Delegate Handler => handler;

        public void Dispose() => channel.Remove(this);
    }
}
