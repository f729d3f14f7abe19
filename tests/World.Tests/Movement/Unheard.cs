/*
 * Answers each request for a generic service with a new publisher for its message type, which
 * drops the messages.
 */
using Tiderun;

namespace World.Tests.Movement;

/// <summary>Takes all messages; nobody hears them.</summary>
sealed class Unheard : IServiceProvider
{
    public object? GetService(Type type) => Activator.CreateInstance(typeof(Publisher<>).MakeGenericType(type.GenericTypeArguments));

    sealed class Publisher<T> : IPublisher<T>
    {
        public void Publish(T message) { }
    }
}
