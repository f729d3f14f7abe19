namespace VeltEngine.Platform;

/// <summary>The static side of a platform's class. Throws when the platform has none of that name.</summary>
public sealed class PlatformClass(string name) : IDisposable
{
    readonly object standIn = PlatformBridge.Find(name);

    public T CallStatic<T>(string method, params object?[] args) => PlatformCall.To<T>(PlatformCall.Invoke(standIn, method, args));
    public void CallStatic(string method, params object?[] args) => PlatformCall.Invoke(standIn, method, args);
    public T GetStatic<T>(string field) => PlatformCall.To<T>(PlatformCall.Read(standIn, field));
    public void Dispose() { }
}
