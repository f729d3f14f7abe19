namespace Orvex.ZGame;

/// <summary>Ends a subscription that a script made.</summary>
public sealed class DisposableProxy(IDisposable disposable)
{
    public void Dispose() => disposable.Dispose();
}
