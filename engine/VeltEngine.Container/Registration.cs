namespace VeltEngine.Container;

/// <summary>How one object is made and under which types it is found.</summary>
sealed class Registration(Type implementation, Lifetime lifetime) : IRegistration
{
    static readonly Type[] Roles = [typeof(IInitializable), typeof(ITickable), typeof(IPostTickable)];

    readonly List<Type> services = new(2);
    Construction? construction;

    public Type Implementation => implementation;
    public Lifetime Lifetime => lifetime;
    public IReadOnlyList<Type> Services => services;
    public Func<IObjectResolver, object>? Factory { get; init; }
    public bool IsEntryPoint { get; init; }

    /// <summary>The object was made elsewhere and belongs to its maker.</summary>
    public bool IsGiven { get; init; }

    /// <summary>The object of a singleton, once there is one.</summary>
    public object? Instance { get; set; }

    /// <summary>The scope that was built from it: there its singleton is made.</summary>
    public Scope? Owner { get; set; }

    /// <summary>Set while the object is being made, to notice classes that need each other.</summary>
    public bool InConstruction { get; set; }

    public Construction Construction => construction ??= new(implementation);
    public bool HasRole => Array.Exists(Roles, role => role.IsAssignableFrom(implementation));

    public IRegistration AsSelf() => As(implementation);

    public IRegistration As(params Type[] t)
    {
        foreach (var service in t)
        {
            if (!service.IsAssignableFrom(implementation))
                throw new ArgumentException($"{implementation} cannot be registered as {service}.");
            if (!services.Contains(service))
                services.Add(service);
        }
        return this;
    }

    public IRegistration AsInterfaces(params Type[] except)
    {
        foreach (var service in implementation.GetInterfaces())
            if (!except.Contains(service) && !services.Contains(service))
                services.Add(service);
        return this;
    }
}
