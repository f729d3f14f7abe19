using DAraz.Pool;

namespace DAraz.Timer;

/// <summary>A callback together with the data that it is called with.</summary>
abstract class ZTimerEvent : IObjPooled
{
    /// <summary><see cref="Execute"/>, made once for each event.</summary>
    public readonly ZTimerCallback0 Run;

    /// <summary>0 for a timer that ends when it has run.</summary>
    public ulong LoopInterval;

    protected ZTimerEvent() => Run = Execute;

    protected abstract void Execute();

    public void OnRent() { }

    public abstract void OnRecycle();

    public abstract void Recycle();
}
