/*
 * Keeps the results of reflection on a component type, so that they are worked out once. Of
 * returns the shared instance for a type; its constructor refuses abstract types and those that
 * are no components, reads the attributes and collects the life events that the type overrides.
 * Create makes components that point back to their class, and FindMessage remembers its answers,
 * also when no method was found.
 */
using System.Collections.Concurrent;
using System.Reflection;

namespace VeltEngine;

/// <summary>What the engine finds out once about a component type.</summary>
sealed class ComponentClass
{
    const BindingFlags Own = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic;

    static readonly ConcurrentDictionary<Type, ComponentClass> All = new();

    readonly ConcurrentDictionary<string, MethodInfo?> messages = new();
    StoredClass? stored;

    ComponentClass(Type type)
    {
        if (!type.IsSubclassOf(typeof(Component)) && type != typeof(Component) || type.IsAbstract)
            throw new ArgumentException($"{type} is no component class.");
        Type = type;
        Order = type.GetCustomAttribute<ExecutionOrderAttribute>()?.Order ?? 0;
        NeedsRect = type.GetCustomAttribute<NeedsRectAttribute>() != null;
        // A non-zero life event must bear the name of a VeltBehaviour method, since Overrides
        // looks it up there and fails without it.
        if (type.IsSubclassOf(typeof(VeltBehaviour)))
            foreach (var life in Enum.GetValues<LifeEvents>())
                if (life != 0 && Overrides(life.ToString()))
                    Events |= life;
    }

    public Type Type { get; }
    public int Order { get; }
    public bool NeedsRect { get; }
    public LifeEvents Events { get; }
    public StoredClass Stored => stored ??= StoredClass.Of(Type);

    /// <summary>
    /// Threads that ask at the same time may both construct one, but GetOrAdd gives them the same
    /// instance.
    /// </summary>
    public static ComponentClass Of(Type type) => All.TryGetValue(type, out var known) ? known : All.GetOrAdd(type, t => new(t));

    public Component Create()
    {
        // The constructor without parameters may be private. Class is set after it has run, so it
        // cannot be used in there.
        var component = (Component)Activator.CreateInstance(Type, nonPublic: true)!;
        component.Class = this;
        return component;
    }

    /// <summary>The method of this name that takes at most one argument.</summary>
    public MethodInfo? FindMessage(string name) => messages.GetOrAdd(name, wanted =>
    {
        // Goes from the type upwards, so a derived method wins over one of the same name below it.
        // Looking at one level at a time also finds private methods of base classes, which a
        // search on the derived type leaves out.
        for (var type = Type; type != typeof(Component) && type != null; type = type.BaseType)
            foreach (var method in type.GetMethods(Own | BindingFlags.DeclaredOnly))
                if (method.Name == wanted && method.GetParameters().Length <= 1 && !method.IsGenericMethod)
                    return method;
        return null;
    });

    bool Overrides(string name)
    {
        var declared = typeof(VeltBehaviour).GetMethod(name, Own)!;
        var parameters = Array.ConvertAll(declared.GetParameters(), p => p.ParameterType);
        // One that hides the engine's is called by others alone.
        return Type.GetMethod(name, Own, parameters) is { } method && method.DeclaringType != typeof(VeltBehaviour) && method.GetBaseDefinition().DeclaringType == typeof(VeltBehaviour);
    }
}
