/*
 * Answers requests for objects by type from the registrations of one scope and, where it has none,
 * of its ancestors. TryResolve finds the registration, Get reuses or makes the object according to
 * its lifetime, and Make runs the factory or constructor and notes disposables for Dispose. A
 * class under construction asks for its own needs through Need, so one request can make a whole
 * chain of objects. Singletons are kept on their Registration, scoped objects in the scope that
 * was asked.
 */
using System.Diagnostics.CodeAnalysis;
using System.Runtime.CompilerServices;

namespace VeltEngine.Container;

/// <summary>The objects of one built container. Used on the main thread only.</summary>
sealed partial class Scope : IObjectResolver
{
    static readonly ConditionalWeakTable<Type, System.Reflection.PropertyInfo[]> injected = [];

    readonly Scope? parent;
    readonly Dictionary<Type, List<Registration>> services;
    readonly Dictionary<Registration, object> scoped = [];
    /// <summary>
    /// An object's constructor needs are finished, and so added, before the object itself; Dispose
    /// relies on this order.
    /// </summary>
    readonly List<IDisposable> owned = [];
    bool disposed;

    public Scope(List<Registration> registrations, Scope? parent)
    {
        this.parent = parent;
        services = new(registrations.Count * 2);
        foreach (var registration in registrations)
        {
            // Without a type to its name a registration could not be found. An entry point may
            // stay that way.
            if (registration.Services.Count == 0 && !registration.IsEntryPoint)
                registration.AsSelf();
            registration.Owner = this;
            foreach (var service in registration.Services)
            {
                if (!services.TryGetValue(service, out var list))
                    services.Add(service, list = new(1));
                list.Add(registration);
            }
        }
    }

    public T Resolve<T>() => (T)Resolve(typeof(T));

    public object Resolve(Type t) => TryResolve(t, out var o) ? o : throw new InvalidOperationException($"{t} is not registered.");

    public object? GetService(Type t) => TryResolve(t, out var o) ? o : null;

    public bool TryResolve(Type t, [NotNullWhen(true)] out object? o)
    {
        // Goes outwards, so the nearest scope that knows the type hides its ancestors; within a
        // scope the latest registration wins.
        for (var scope = this; scope != null; scope = scope.parent)
        {
            if (!scope.services.TryGetValue(t, out var list))
                continue;
            // Get runs on this scope, not on the one that holds the registration: a scoped
            // registration of the parent thus gives each child an object of its own.
            o = Get(list[^1]);
            return true;
        }
        // Reached only when no scope has the type, so a registered sequence type takes precedence.
        // A sequence whose element is unregistered comes back empty, not null, and counts as
        // found.
        o = t == typeof(IObjectResolver) || t == typeof(IServiceProvider) ? this : SequenceOf(t);
        return o != null;
    }

    /// <summary>What a class asks for in its constructor or a property.</summary>
    public object Need(Type t, Type consumer, string name) =>
        TryResolve(t, out var o) ? o : throw new InvalidOperationException($"{consumer} needs {t} for '{name}', which is not registered.");

    public void Inject(object o) => Construction.Fill(o, injected.GetValue(o.GetType(), Construction.InjectedProperties), this);

    Array? SequenceOf(Type t)
    {
        if (!t.IsGenericType || t.GetGenericTypeDefinition() is var kind && kind != typeof(IEnumerable<>) && kind != typeof(IReadOnlyList<>))
            return null;
        var element = t.GetGenericArguments()[0];
        var found = new List<object>();
        if (element == typeof(IDisposable))
            AddLiving(found);
        else
            AddAll(element, found, this);
        var sequence = Array.CreateInstance(element, found.Count);
        for (var i = 0; i < found.Count; i++)
            sequence.SetValue(found[i], i);
        return sequence;
    }

    /// <summary>
    /// Lists the outermost scope's objects first, then inwards in the order of registration. The
    /// asking scope is passed along so that scoped objects are made and kept there.
    /// </summary>
    void AddAll(Type element, List<object> into, Scope asking)
    {
        parent?.AddAll(element, into, asking);
        if (services.TryGetValue(element, out var list))
            foreach (var registration in list)
                into.Add(asking.Get(registration));
    }

    // Whoever shuts a scope down walks over this sequence: it must not create anything, nor reach into the parent.
    void AddLiving(List<object> into)
    {
        if (!services.TryGetValue(typeof(IDisposable), out var list))
            return;
        // Transients are in neither store and so never appear; given objects are left to their
        // maker.
        foreach (var registration in list)
            if (!registration.IsGiven && (registration.Instance ?? scoped.GetValueOrDefault(registration)) is { } living)
                into.Add(living);
    }

    object Get(Registration registration)
    {
        switch (registration.Lifetime)
        {
            case Lifetime.Singleton:
                // The owner makes it even when a child asks, so its needs are resolved from the
                // owner and it is disposed with the owner, not with the child.
                return registration.Instance ?? (registration.Instance = registration.Owner!.Make(registration));
            case Lifetime.Scoped:
                if (!scoped.TryGetValue(registration, out var o))
                    scoped.Add(registration, o = Make(registration));
                return o;
            default:
                return Make(registration);
        }
    }

    object Make(Registration registration)
    {
        ObjectDisposedException.ThrowIf(disposed, registration.Implementation);
        // If A needs B and B needs A, the second request for A finds the flag still set and throws
        // here instead of recursing without end. The finally block clears it, so a later attempt
        // starts afresh.
        if (registration.InConstruction)
            throw new InvalidOperationException($"{registration.Implementation} needs itself, directly or through the classes that it needs.");
        registration.InConstruction = true;
        try
        {
            var made = registration.Factory != null ? registration.Factory(this) : registration.Construction.Make(this);
            if (made is IDisposable disposable && registration.Lifetime != Lifetime.Transient)
                owned.Add(disposable);
            return made;
        }
        finally
        {
            registration.InConstruction = false;
        }
    }

    /// <summary>Disposes what this scope made, last made first.</summary>
    public void Dispose()
    {
        if (disposed)
            return;
        // Set before anything is disposed: a nested Dispose returns at once, and Make refuses to
        // create new objects during the shutdown. Ticks stop first so that none reaches a disposed
        // object.
        disposed = true;
        StopTicks();
        for (var i = owned.Count - 1; i >= 0; i--)
        {
            try
            {
                owned[i].Dispose();
            }
            catch (Exception e)
            {
                EngineConsole.LogException(e);
            }
        }
        owned.Clear();
    }
}
