/*
 * Lets a plain delegate subscribe by wrapping it in a DelegateHandler, from which MessageChannel
 * takes the delegate out again.
 */
namespace Tiderun;

public static class SubscriberExtensions
{
    public static IDisposable Subscribe<T>(this ISubscriber<T> subscriber, Action<T> handler, params MessageFilter<T>[] filters) =>
        subscriber.Subscribe(new DelegateHandler<T>(handler), filters);
}
