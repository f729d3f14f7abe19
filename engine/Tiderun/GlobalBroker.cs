/*
 * Hands out publishers and subscribers from a service provider to static callers. SetProvider has
 * to run before the first request; after that, each service type is looked up once and remembered
 * in Known until another provider is set.
 */
namespace Tiderun;

/// <summary>Channels for code that nobody injects into.</summary>
public static class GlobalBroker
{
    static IServiceProvider? provider;

    public static void SetProvider(IServiceProvider p) => provider = p;

    public static IPublisher<T> GetPublisher<T>() => Get<IPublisher<T>>();
    public static ISubscriber<T> GetSubscriber<T>() => Get<ISubscriber<T>>();

    static T Get<T>() where T : class
    {
        if (provider == null)
            throw new InvalidOperationException("The message broker has no provider yet.");
        // Events of entities ask for the same few all the time.
        if (Known<T>.Provider != provider)
        {
            // Provider is set only after the lookup succeeded, so a missing broker throws on every
            // request instead of leaving a null service marked as known.
            Known<T>.Service = provider.GetService(typeof(T)) as T ?? throw new InvalidOperationException($"No broker is registered for {typeof(T)}.");
            Known<T>.Provider = provider;
        }
        return Known<T>.Service!;
    }

    /// <summary>
    /// Each T has its own copy of these static fields, which makes the class a cache by type
    /// without a dictionary.
    /// </summary>
    static class Known<T> where T : class
    {
        public static IServiceProvider? Provider;
        public static T? Service;
    }
}
