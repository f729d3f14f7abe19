/*
 * Declares the public face of a scope component without behaviour: Configure does nothing, and the
 * members beside it throw as soon as they run, so only their signatures carry meaning.
 */
#pragma warning disable
using System.Collections;
using System.Runtime.CompilerServices;
using VeltEngine.Container;
namespace VeltEngine.Container;

public class LifetimeScope : VeltBehaviour, IDisposable
{
    public IObjectResolver Container => throw null!;
    protected virtual void Configure(IContainerBuilder b) { }
    public void Build() => throw null!;
    public static LifetimeScope Create(Action<IContainerBuilder> configure, string? name = null) => throw null!;
    public static IDisposable OverrideParent(LifetimeScope p) => throw null!;
    public void Dispose() => throw null!;
    public void DisposeContainerOnly() => throw null!;
}
