using System.Runtime.CompilerServices;

namespace Tiderun;

/// <summary>
/// Both ends of one channel. Handlers are called in the order of their subscription.
/// </summary>
public sealed class MessageChannel<T>(TiderunOptions options) : Subscriptions(options), IDisposablePublisher<T>, ISubscriber<T>
{
    public void Publish(T message)
    {
        if (Used != 0)
            Deliver(message);
    }

    void Deliver(T message)
    {
        // A handler that joins during the delivery is younger than the message and does not get it.
        var now = Now;
        var present = Slots;
        for (var i = 0; i < present.Length; i++)
            if (present[i] is { HasEnded: false } subscription && subscription.Since <= now)
                Deliver(message, subscription);
    }

    void Deliver(T message, Subscription subscription)
    {
        try
        {
            Unsafe.As<Action<T>>(subscription.Handler)(message);
        }
        catch (Exception e)
        {
            Options.Report(e);
        }
    }

    public IDisposable Subscribe(IMessageHandler<T> handler, params MessageFilter<T>[] filters)
    {
        ArgumentNullException.ThrowIfNull(handler);
        if (filters.Length > 0)
            handler = DelegateHandler<T>.Filtered(handler, filters);
        // The delegate itself where the handler is nothing but one.
        return Add(handler is DelegateHandler<T> own ? own.Handler : handler.Handle);
    }
}
