using VeltEngine.Container;

namespace Orvex.ZGame.DI;

/// <summary>Resolves a service when it is first asked for.</summary>
public sealed class Lazy<T>(IObjectResolver resolver) where T : class
{
    T? _value;

    public T Value => _value ??= resolver.Resolve<T>();
}
