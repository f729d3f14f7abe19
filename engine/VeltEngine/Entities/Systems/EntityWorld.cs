using System.Reflection;

namespace VeltEngine.Entities;

/// <summary>Entities and the systems that work on them.</summary>
public sealed class EntityWorld : IDisposable
{
    readonly Dictionary<Type, EntitySystem> systems = [];

    EntityWorld(string name) => Name = name;

    /// <summary>The world that takes part in the frame.</summary>
    public static EntityWorld? Default { get; private set; }

    public string Name { get; }
    public EntityStore Store { get; } = new();
    public bool IsDisposed { get; private set; }

    /// <summary>Makes the world of the frame, with its groups and what draws it. One that exists is kept.</summary>
    public static EntityWorld CreateDefault(string name)
    {
        if (Default is { IsDisposed: false } present)
            return present;
        var world = Default = new(name);
        world.AddToGroups([typeof(BeginPreLateUpdateCommands), typeof(EntityRenderer)]);
        return world;
    }

    public T GetOrCreate<T>() where T : EntitySystem, new() => (T)GetOrCreate(typeof(T));

    public T? GetExisting<T>() where T : EntitySystem => systems.GetValueOrDefault(typeof(T)) as T;

    /// <summary>Makes systems and gives them to the groups that they name.</summary>
    public void AddToGroups(IEnumerable<Type> types)
    {
        foreach (var type in types)
        {
            var system = GetOrCreate(type);
            var group = type.GetCustomAttribute<InGroupAttribute>()?.Group ?? typeof(SimulationGroup);
            ((SystemGroup)GetOrCreate(group)).Add(system);
        }
    }

    EntitySystem GetOrCreate(Type type)
    {
        if (systems.TryGetValue(type, out var known))
            return known;
        var system = (EntitySystem)Activator.CreateInstance(type, nonPublic: true)!;
        systems.Add(type, system);
        system.Create(this);
        if (system is SystemGroup && type.GetCustomAttribute<InGroupAttribute>() is { } place)
            ((SystemGroup)GetOrCreate(place.Group)).Add(system);
        return system;
    }

    public void DestroySystem(EntitySystem s) => DestroySystem(s.GetType());

    /// <summary>Does nothing when there is none.</summary>
    public void DestroySystem(Type type)
    {
        if (!systems.Remove(type, out var s))
            return;
        s.Group?.Remove(s);
        s.Destroy();
    }

    public void Dispose()
    {
        if (IsDisposed)
            return;
        foreach (var system in systems.Values.ToArray())
            DestroySystem(system);
        Store.Dispose();
        IsDisposed = true;
        if (Default == this)
            Default = null;
    }

    /// <summary>The frame's steps.</summary>
    internal static void Run<T>() where T : SystemGroup => Default?.GetExisting<T>()?.Update();
}
