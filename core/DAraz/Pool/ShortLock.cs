namespace DAraz.Pool;

/// <summary>
/// Guards sections of a few instructions that are entered all the time, for half the price of a lock that lets threads sleep.
/// Not to be entered twice by one thread.
/// </summary>
struct ShortLock
{
    int taken;

    [System.Diagnostics.CodeAnalysis.UnscopedRef]
    public Scope Enter()
    {
        if (Interlocked.Exchange(ref taken, 1) != 0)
            Wait();
        return new(ref taken);
    }

    void Wait()
    {
        var wait = new SpinWait();
        do
            wait.SpinOnce();
        while (Volatile.Read(ref taken) != 0 || Interlocked.Exchange(ref taken, 1) != 0);
    }

    public readonly ref struct Scope(ref int taken)
    {
        readonly ref int taken = ref taken;

        public void Dispose() => Volatile.Write(ref taken, 0);
    }
}
