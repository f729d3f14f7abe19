/*
 * Starts timers on the wheel, from any thread. A single call without data is stored as the bare
 * delegate; a repeating one, or one with data, is packed into a rented ZTimerEvent with a static
 * lambda that unpacks it, so no closure is allocated. Both ways end in the Add that takes the
 * lock, draws a token and places the timer.
 */
namespace DAraz.Timer;

public sealed partial class ZTimer
{
    /// <summary>
    /// Calls back in <paramref name="delta"/> milliseconds, at the next tick at the earliest, and then every
    /// <paramref name="loopInterval"/> milliseconds if that is not 0. Returns the timer's token, 0 from a stopped wheel.
    /// </summary>
    public ulong Schedule(ZTimerCallback0? cb, ulong delta, ulong loopInterval = 0) => loopInterval == 0 ? Add(cb, delta) :
        !inited_ ? 0 : Add(ZTimerEvent<ZTimerCallback0?>.Rent(cb, static cb => cb?.Invoke()), delta, loopInterval);

    /// <inheritdoc cref="Schedule(ZTimerCallback0, ulong, ulong)"/>
    public ulong Schedule<T>(ZTimerCallback1<T>? cb, T data, ulong delta, ulong loopInterval = 0) => !inited_ ? 0 :
        Add(ZTimerEvent<(ZTimerCallback1<T>? Cb, T Data)>.Rent((cb, data), static c => c.Cb?.Invoke(c.Data)), delta, loopInterval);

    /// <inheritdoc cref="Schedule(ZTimerCallback0, ulong, ulong)"/>
    public ulong Schedule<T1, T2>(ZTimerCallback2<T1, T2>? cb, T1 data1, T2 data2, ulong delta, ulong loopInterval = 0) => !inited_ ? 0 :
        Add(ZTimerEvent<(ZTimerCallback2<T1, T2>? Cb, T1 Data1, T2 Data2)>.Rent((cb, data1, data2),
            static c => c.Cb?.Invoke(c.Data1, c.Data2)), delta, loopInterval);

    /// <inheritdoc cref="Schedule(ZTimerCallback0, ulong, ulong)"/>
    public ulong Schedule<T1, T2, T3>(ZTimerCallback3<T1, T2, T3>? cb, T1 data1, T2 data2, T3 data3,
        ulong delta, ulong loopInterval = 0) => !inited_ ? 0 :
        Add(ZTimerEvent<(ZTimerCallback3<T1, T2, T3>? Cb, T1 Data1, T2 Data2, T3 Data3)>.Rent((cb, data1, data2, data3),
            static c => c.Cb?.Invoke(c.Data1, c.Data2, c.Data3)), delta, loopInterval);

    /// <inheritdoc cref="Schedule(ZTimerCallback0, ulong, ulong)"/>
    public ulong Schedule<T1, T2, T3, T4>(ZTimerCallback4<T1, T2, T3, T4>? cb, T1 data1, T2 data2, T3 data3, T4 data4,
        ulong delta, ulong loopInterval = 0) => !inited_ ? 0 :
        Add(ZTimerEvent<(ZTimerCallback4<T1, T2, T3, T4>? Cb, T1 Data1, T2 Data2, T3 Data3, T4 Data4)>.Rent((cb, data1, data2, data3, data4),
            static c => c.Cb?.Invoke(c.Data1, c.Data2, c.Data3, c.Data4)), delta, loopInterval);

    ulong Add(ZTimerEvent timerEvent, ulong delta, ulong loopInterval)
    {
        // Set before the timer is placed, because the updating thread may run the event at once
        // and reads the interval to decide whether it repeats.
        timerEvent.LoopInterval = loopInterval;
        var token = Add(timerEvent, delta);
        // The wheel was stopped after the caller's check, so no slot holds the event and it goes
        // back to its pool here. With any other token the event belongs to the wheel and may
        // already be recycled, so it must not be touched.
        if (token == 0)
            timerEvent.Recycle();
        return token;
    }

    ulong Add(object? callback, ulong delta)
    {
        using (lock_.Enter())
        {
            // UnInit clears the flag under this same lock, so no timer can slip in after the wheel
            // was emptied.
            if (!inited_)
                return 0;
            var token = BeginLife();
            // A null callback still gets a token and a slot, and is passed over when it falls due.
            Place(new(token, DueIn(delta), callback));
            return token;
        }
    }
}
