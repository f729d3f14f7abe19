/*
 * Registers the Lazy wrapper alone; the service needs its own registration, which Value resolves.
 */
using VeltEngine.Container;

namespace Orvex.ZGame.DI;

public static class LazyExtensions
{
    public static IContainerBuilder RegisterLazy<T>(this IContainerBuilder builder, Lifetime lifetime) where T : class
    {
        builder.Register(typeof(Lazy<T>), lifetime);
        return builder;
    }
}
