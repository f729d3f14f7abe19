namespace VeltEngine;

/// <summary>A task that is completed by hand, from any thread. Only the first outcome counts.</summary>
public sealed class VeltTaskSource<T>
{
    readonly TaskState<T> state = new();
    int decided;

    public VeltTaskSource() => Task = new VeltTask<T>(state);

    public VeltTask<T> Task { get; }

    public bool TrySetResult(T v)
    {
        if (!Decide())
            return false;
        state.Succeed(v);
        return true;
    }

    public bool TrySetException(Exception e)
    {
        if (!Decide())
            return false;
        state.Fail(e);
        return true;
    }

    public bool TrySetCanceled() => TrySetException(new OperationCanceledException());

    bool Decide() => Interlocked.Exchange(ref decided, 1) == 0;
}
