using System.Diagnostics.CodeAnalysis;
using System.Runtime.CompilerServices;

namespace DAraz.Pool;

/// <summary>
/// Guards sections of a few instructions that are entered all the time, for half the price of a lock that lets threads sleep.
/// Not to be entered twice by one thread, and nothing unknown may run inside.
/// </summary>
struct ShortLock
{
    int taken;

    [UnscopedRef]
    public Scope Enter() => Enter(out _);

    /// <summary>As <see cref="Enter()"/>, and tells whether another thread was inside.</summary>
    [UnscopedRef]
    public Scope Enter(out bool contended)
    {
        contended = Interlocked.Exchange(ref taken, 1) != 0;
        if (contended)
            Wait();
        return new(ref taken);
    }

    [MethodImpl(MethodImplOptions.NoInlining)]
    void Wait()
    {
        var wait = new SpinWait();
        do
            wait.SpinOnce(sleep1Threshold: -1);
        while (Volatile.Read(ref taken) != 0 || Interlocked.Exchange(ref taken, 1) != 0);
    }

    public readonly ref struct Scope(ref int taken)
    {
        readonly ref int taken = ref taken;

        public void Dispose() => Volatile.Write(ref taken, 0);
    }
}
