/*
 * Carries a callback and its data through the wheel as one pooled object: Rent fills an instance
 * from the pool of its TCall, Execute hands the data to the stored delegate, and Recycle returns
 * it to that pool.
 */
using DAraz.Pool;

namespace DAraz.Timer;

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

    protected override void Execute() => execute_!(call_!);

    public override void OnRecycle()
    {
        // Drops the references, so that an idle event keeps neither callback nor data alive.
        call_ = default;
        execute_ = null;
        LoopInterval = 0;
    }

    public override void Recycle() => pool_.Recycle(this);
}
