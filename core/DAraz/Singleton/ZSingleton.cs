using System.Reflection;
using DAraz.Interface;

namespace DAraz;

/// <summary>The one instance of a manager: installed by start-up code, or made on first use. It lives as long as the process.</summary>
public abstract class ZSingleton<T> where T : class, ILifecycle
{
    static readonly Lock lock_ = new();
    static T? instance_;

    public static bool IsCreated => Volatile.Read(ref instance_) != null;

    public static T Instance => Volatile.Read(ref instance_) ?? Create();

    /// <returns>False when there is an instance already, which then stays.</returns>
    public static bool Install(T instance)
    {
        ArgumentNullException.ThrowIfNull(instance);
        lock (lock_)
        {
            if (instance_ != null)
                return false;
            Volatile.Write(ref instance_, instance);
            return true;
        }
    }

    static T Create()
    {
        lock (lock_)
        {
            if (instance_ == null)
                Volatile.Write(ref instance_, Construct());
            return instance_!;
        }
    }

    static T Construct() => typeof(T).GetConstructor(BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic, Type.EmptyTypes) is { } constructor
        ? (T)constructor.Invoke(BindingFlags.DoNotWrapExceptions, null, null, null)
        : throw new InvalidOperationException($"{typeof(T)} needs other managers: it has to be installed. Please use Injected constructor");
}
