/*
 * Offers the value 2, and asks for ServiceA only in Initialize, where it logs 1.
 */
using DAraz;
using VeltEngine.Container;

namespace Orvex.ZGame.DI.Samples;

/// <inheritdoc cref="ServiceA"/>
public sealed class ServiceB(Lazy<IServiceA> serviceA) : IServiceB, IInitializable
{
    public int Value => 2;

    public void Initialize() => ZDebug.LogWarning("ServiceB Init {0}", serviceA.Value.Value);
}
