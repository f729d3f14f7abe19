namespace VeltEngine.Container;

public interface IContainerBuilder
{
    /// <summary>Registers a class under itself, unless the result names other types.</summary>
    IRegistration Register(Type impl, Lifetime life);

    /// <summary>Registers an object that stays its maker's: the scope never disposes it.</summary>
    IRegistration RegisterInstance(object o);

    IRegistration RegisterFactory<T>(Func<IObjectResolver, T> make, Lifetime life);

    /// <summary>
    /// Registers a class under its interfaces, never under itself. Those that are <see cref="IInitializable"/>,
    /// <see cref="ITickable"/> or <see cref="IPostTickable"/> are created when the scope is built, in the order of registration.
    /// </summary>
    void RegisterEntryPoint<T>(Lifetime life = Lifetime.Singleton);

    /// <summary>Whether the class itself was registered here, whatever types it is found under.</summary>
    bool IsRegistered(Type impl);

    /// <summary>Callbacks run in the order they were added, before the first entry point is created.</summary>
    void OnBuilt(Action<IObjectResolver> callback);
}
