namespace VeltEngine.Container;

/// <summary>Records what a scope holds. The order of registration is the order of sequences and of entry points.</summary>
public sealed class ContainerBuilder : IContainerBuilder
{
    readonly List<Registration> registrations = [];
    readonly List<Action<IObjectResolver>> callbacks = [];
    bool built;

    public IRegistration Register(Type impl, Lifetime life) => Add(new(impl, life));

    public IRegistration RegisterInstance(object o) => Add(new(o.GetType(), Lifetime.Singleton) { Instance = o, IsGiven = true });

    public IRegistration RegisterFactory<T>(Func<IObjectResolver, T> make, Lifetime life) =>
        Add(new(typeof(T), life)
        {
            Factory = scope => make(scope) ?? throw new InvalidOperationException($"The factory of {typeof(T)} returned nothing."),
        });

    public void RegisterEntryPoint<T>(Lifetime life = Lifetime.Singleton) =>
        Add(new(typeof(T), life) { IsEntryPoint = true }).AsSelf().AsInterfaces();

    public bool IsRegistered(Type impl) => registrations.Exists(registration => registration.Implementation == impl);

    public void OnBuilt(Action<IObjectResolver> callback) => callbacks.Add(callback);

    Registration Add(Registration registration)
    {
        registrations.Add(registration);
        return registration;
    }

    /// <summary>Builds a scope that also sees everything of its parent. Whoever builds also disposes.</summary>
    public IObjectResolver Build(IObjectResolver? parent = null) => Build(parent, _ => { });

    /// <param name="ready">Gets the scope before the first callback runs.</param>
    internal Scope Build(IObjectResolver? parent, Action<Scope> ready)
    {
        if (built)
            throw new InvalidOperationException("A builder makes one scope: its registrations hold that scope's objects.");
        built = true;
        var scope = new Scope(registrations, parent as Scope);
        try
        {
            ready(scope);
            foreach (var callback in callbacks)
                callback(scope);
            scope.Start(registrations);
            return scope;
        }
        catch
        {
            scope.Dispose();
            throw;
        }
    }
}
