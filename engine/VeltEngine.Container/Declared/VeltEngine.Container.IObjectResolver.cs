/*
 * Hands out a scope's services by type; whoever builds a scope must also dispose it.
 */
#pragma warning disable
using System.Collections;
using System.Runtime.CompilerServices;
using VeltEngine.Container;
namespace VeltEngine.Container;

public interface IObjectResolver : IServiceProvider, IDisposable { object Resolve(Type t); T Resolve<T>(); bool TryResolve(Type t, out object? o); void Inject(object o); }
