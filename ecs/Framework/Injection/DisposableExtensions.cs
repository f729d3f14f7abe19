/*
 * Hands a disposable to its owner at the end of a call chain.
 */
namespace Orvex.ZGame.DI;

public static class DisposableExtensions
{
    public static void DisposeWith(this IDisposable self, DisposableBase owner) => owner.AutoDispose(self);
}
