namespace Tiderun;

/// <summary>
/// Both ends of one channel. Handlers are called in the order of their subscription.
/// </summary>
public sealed class MessageChannel<T>(TiderunOptions options) : IDisposablePublisher<T>, ISubscriber<T>
{
    readonly TiderunOptions options = options;

    // In order, with gaps where somebody left. A publish under way goes on with the array that it began with.
    Subscription?[] slots = [];
    int used;
    long clock;
    bool ended;

    public void Publish(T message)
    {
        if (used != 0)
            Deliver(message);
    }

    void Deliver(T message)
    {
        // A handler that joins during the delivery is younger than the message and does not get it.
        var now = Volatile.Read(ref clock);
        var present = slots;
        for (var i = 0; i < present.Length; i++)
            if (present[i] is { HasEnded: false } subscription && subscription.Since <= now)
                subscription.Deliver(message);
    }

    public IDisposable Subscribe(IMessageHandler<T> handler, params MessageFilter<T>[] filters)
    {
        ArgumentNullException.ThrowIfNull(handler);
        if (filters.Length > 0)
            handler = DelegateHandler<T>.Filtered(handler, filters);
        lock (options)
        {
            var subscription = new Subscription(this, DelegateHandler<T>.Unwrapped(handler), clock + 1);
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
        lock (options)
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
        lock (options)
        {
            ended = true;
            foreach (var subscription in slots)
                subscription?.HasEnded = true;
            used = 0;
            Array.Clear(slots);
        }
    }

    sealed class Subscription(MessageChannel<T> channel, Action<T> handler, long since) : IDisposable
    {
        public int Slot { get; set; }
        public bool HasEnded { get; set; }
        public long Since => since;

        public void Deliver(T message)
        {
            try
            {
                handler(message);
            }
            catch (Exception e)
            {
                channel.options.Report(e);
            }
        }

        public void Dispose() => channel.Remove(this);
    }
}
