/*
 * Collects registrations for a scope; most calls return an IRegistration to choose service types
 * on, while RegisterEntryPoint returns nothing, as ContainerBuilder chooses them itself.
 */
#pragma warning disable
using System.Collections;
using System.Runtime.CompilerServices;
using VeltEngine.Container;
namespace VeltEngine.Container;

public interface IContainerBuilder
{
    IRegistration Register(Type impl, Lifetime life);
    IRegistration RegisterInstance(object o);
    IRegistration RegisterFactory<T>(Func<IObjectResolver, T> make, Lifetime life);
    void RegisterEntryPoint<T>(Lifetime life = Lifetime.Singleton);
    void OnBuilt(Action<IObjectResolver> callback);
}
