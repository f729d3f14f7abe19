namespace Tiderun;

/// <summary>Makes private channels, for senders that hand their subscribing end out themselves.</summary>
public sealed class EventFactory(TiderunOptions? options = null)
{
    readonly TiderunOptions options = options ?? new();

    public (IDisposablePublisher<T>, ISubscriber<T>) CreateEvent<T>()
    {
        var channel = new MessageChannel<T>(options);
        return (channel, channel);
    }
}
