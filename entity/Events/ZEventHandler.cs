/*
 * Wraps one optional delegate per class, from no arguments up to four, and runs it when OnFire is
 * called. The base class holds the chain links and the count of registrations; when a handler is
 * registered again while still in use, GetClonedOrSelf there asks CreateCopy for a second link.
 * The dispatcher compares exact handler classes on unregistering, so the argument list is part of
 * what identifies a handler.
 */
namespace Orvex.ZGame;

/// <summary>A callback for events of one list of arguments.</summary>
public sealed class ZEventHandler(Action? onFire) : ZEventHandlerCloneable
{
    public void OnFire() => onFire?.Invoke();

    /// <summary>
    /// The copy shares the delegate but starts without source or links; GetClonedOrSelf sets its
    /// source afterwards.
    /// </summary>
    protected override ZEventHandlerCloneable CreateCopy() => new ZEventHandler(onFire);
}

/// <inheritdoc cref="ZEventHandler"/>
public sealed class ZEventHandler<T>(Action<T>? onFire) : ZEventHandlerCloneable
{
    public void OnFire(T a) => onFire?.Invoke(a);

    protected override ZEventHandlerCloneable CreateCopy() => new ZEventHandler<T>(onFire);
}

/// <inheritdoc cref="ZEventHandler"/>
public sealed class ZEventHandler<T1, T2>(Action<T1, T2>? onFire) : ZEventHandlerCloneable
{
    public void OnFire(T1 a1, T2 a2) => onFire?.Invoke(a1, a2);

    protected override ZEventHandlerCloneable CreateCopy() => new ZEventHandler<T1, T2>(onFire);
}

/// <inheritdoc cref="ZEventHandler"/>
public sealed class ZEventHandler<T1, T2, T3>(Action<T1, T2, T3>? onFire) : ZEventHandlerCloneable
{
    public void OnFire(T1 a1, T2 a2, T3 a3) => onFire?.Invoke(a1, a2, a3);

    protected override ZEventHandlerCloneable CreateCopy() => new ZEventHandler<T1, T2, T3>(onFire);
}

/// <inheritdoc cref="ZEventHandler"/>
public sealed class ZEventHandler<T1, T2, T3, T4>(Action<T1, T2, T3, T4>? onFire) : ZEventHandlerCloneable
{
    public void OnFire(T1 a1, T2 a2, T3 a3, T4 a4) => onFire?.Invoke(a1, a2, a3, a4);

    protected override ZEventHandlerCloneable CreateCopy() => new ZEventHandler<T1, T2, T3, T4>(onFire);
}
