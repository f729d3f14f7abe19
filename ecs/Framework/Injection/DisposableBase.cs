/*
 * Collects disposables through AutoDispose; Dispose calls OnDispose before releasing them, so an
 * override can still use them.
 */
namespace Orvex.ZGame.DI;

/// <summary>Owns disposables and ends them with itself, the last added first.</summary>
public class DisposableBase : IDisposable
{
    List<IDisposable>? _disposableBag;
    bool _disposed;

    public void Dispose()
    {
        if (_disposed)
            return;
        // Set before any work, so a repeated or nested Dispose returns at once.
        _disposed = true;
        OnDispose();
        for (var i = (_disposableBag?.Count ?? 0) - 1; i >= 0; i--)
            _disposableBag![i].Dispose();
        _disposableBag?.Clear();
    }

    protected virtual void OnDispose() { }

    public void AutoDispose(IDisposable disposable) => (_disposableBag ??= []).Add(disposable);

    public void AutoDispose(params ReadOnlySpan<IDisposable> disposables)
    {
        foreach (var disposable in disposables)
            AutoDispose(disposable);
    }
}
