using DAraz.Pool;

namespace DAraz.Timer;

/// <summary>A callback together with the data that it is called with.</summary>
abstract class ZTimerEvent : IObjPooled
{
    public abstract void Execute();

    public void OnRent() { }

    public abstract void OnRecycle();

    public abstract void Recycle();
}

/// <summary>The event of one shape of data, so that values travel unboxed.</summary>
sealed class ZTimerEvent<TCall> : ZTimerEvent
{
    static readonly ZObjectPool<ZTimerEvent<TCall>> pool_ = new(() => new ZTimerEvent<TCall>(), 0, 0);

    TCall? call_;
    Action<TCall>? execute_;

    ZTimerEvent() { }

    public static ZTimerEvent Rent(TCall call, Action<TCall> execute)
    {
        var rented = pool_.Rent();
        rented.call_ = call;
        rented.execute_ = execute;
        return rented;
    }

    public override void Execute() => execute_!(call_!);

    public override void OnRecycle()
    {
        call_ = default;
        execute_ = null;
    }

    public override void Recycle() => pool_.Recycle(this);
}
