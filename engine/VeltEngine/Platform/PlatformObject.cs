namespace VeltEngine.Platform;

/// <summary>An object of the platform.</summary>
public class PlatformObject : IDisposable
{
    internal readonly object StandIn;

    public PlatformObject(string className, params object?[] args) => StandIn = PlatformCall.Create(className, args);

    /// <summary>
    /// Wraps an object that exists already. An argument typed as string would pick the constructor
    /// above and be taken for a class name.
    /// </summary>
    internal PlatformObject(object standIn) => StandIn = standIn;

    public T Call<T>(string method, params object?[] args) => PlatformCall.To<T>(PlatformCall.Invoke(StandIn, method, args));
    public void Call(string method, params object?[] args) => PlatformCall.Invoke(StandIn, method, args);
    public void Dispose() => GC.SuppressFinalize(this);
}
