namespace VeltEngine.Container;

public interface IObjectResolver : IServiceProvider, IDisposable
{
    object Resolve(Type t);
    T Resolve<T>();

    /// <summary>False when nothing is registered for the type. A registered object that cannot be made still throws.</summary>
    bool TryResolve(Type t, out object? o);

    /// <summary>Fills the properties marked with <see cref="InjectAttribute"/> of an object made elsewhere.</summary>
    void Inject(object o);
}
