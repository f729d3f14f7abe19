/*
 * Signatures only: all three bodies throw when called, and no provider is kept.
 */
#pragma warning disable

namespace Tiderun;

public static class GlobalBroker { public static void SetProvider(IServiceProvider p) => throw null!; public static IPublisher<T> GetPublisher<T>() => throw null!; public static ISubscriber<T> GetSubscriber<T>() => throw null!; }
