/*
 * Signature only: CreateEvent throws when called and makes no channel.
 */
#pragma warning disable

namespace Tiderun;

public sealed class EventFactory { public (IDisposablePublisher<T>, ISubscriber<T>) CreateEvent<T>() => throw null!; }
