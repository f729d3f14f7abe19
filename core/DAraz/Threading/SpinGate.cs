using System.Diagnostics.CodeAnalysis;
using System.Runtime.CompilerServices;

namespace DAraz;

/// <summary>
/// A lock for a handful of instructions, at half the price of a general one. It must be a plain field, is not
/// re-entrant, and nothing unknown may run while it is held.
/// </summary>
struct SpinGate
{
    int taken_;

    /// <summary>Holds the gate until the result is disposed.</summary>
    [UnscopedRef]
    public Scope Enter()
    {
        if (!TryEnter())
            Wait();
        return new(ref taken_);
    }

    /// <summary>As <see cref="Enter()"/>, and tells whether another thread held the gate.</summary>
    [UnscopedRef]
    public Scope Enter(out bool contended)
    {
        contended = !TryEnter();
        if (contended)
            Wait();
        return new(ref taken_);
    }

    bool TryEnter() => Interlocked.CompareExchange(ref taken_, 1, 0) == 0;

    [MethodImpl(MethodImplOptions.NoInlining)]
    void Wait()
    {
        var wait = new SpinWait();
        do
            wait.SpinOnce(sleep1Threshold: -1);
        while (Volatile.Read(ref taken_) != 0 || !TryEnter());
    }

    public readonly ref struct Scope(ref int taken)
    {
        readonly ref int taken_ = ref taken;

        public void Dispose() => Volatile.Write(ref taken_, 0);
    }
}
