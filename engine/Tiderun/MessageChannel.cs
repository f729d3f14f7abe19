namespace Tiderun;

/// <summary>
/// Both ends of one channel. Handlers are called in the order of their slots; a new subscription takes the lowest free slot.
/// </summary>
public sealed class MessageChannel<T>(TiderunOptions options) : IDisposablePublisher<T>, ISubscriber<T>
{
    readonly TiderunOptions options = options;

    // Slots only ever grow in number, so that a publish under way may go on by index. No array exists before the first subscription.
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
        for (var i = 0; i < used; i++)
            if (slots[i] is { } subscription && subscription.Since <= now)
                subscription.Deliver(message);
    }

    public IDisposable Subscribe(IMessageHandler<T> handler, params MessageFilter<T>[] filters)
    {
        ArgumentNullException.ThrowIfNull(handler);
        if (filters.Length > 0)
            handler = DelegateHandler<T>.Filtered(handler, filters);
        lock (options)
        {
            var slot = Array.IndexOf(slots, null);
            if (slot < 0)
                Array.Resize(ref slots, Math.Max(4, (slot = slots.Length) * 2));
            var subscription = new Subscription(this, DelegateHandler<T>.Unwrapped(handler), slot, clock + 1);
            if (ended)
                return subscription;
            slots[slot] = subscription;
            used = Math.Max(used, slot + 1);
            clock++;
            return subscription;
        }
    }

    void Remove(Subscription subscription)
    {
        lock (options)
        {
            if (slots[subscription.Slot] != subscription)
                return;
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
            used = 0;
            Array.Clear(slots);
        }
    }

    sealed class Subscription(MessageChannel<T> channel, Action<T> handler, int slot, long since) : IDisposable
    {
        public int Slot => slot;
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
