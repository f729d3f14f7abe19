/*
 * Signature only, for subscribing with a plain delegate; the body throws when called.
 */
#pragma warning disable

namespace Tiderun;

public static class SubscriberExtensions { public static IDisposable Subscribe<T>(this ISubscriber<T> s, Action<T> handler, params MessageFilter<T>[] filters) => throw null!; }
