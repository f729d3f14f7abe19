/*
 * Takes memory from the frame arena or the aligned heap, depending on the allocator. A block
 * doesn't record where it came from, so Free and Move must be given the allocator it was made
 * with. Enter and Leave form a spin lock on an int, 0 when open and 1 when held; a thread that
 * enters twice without leaving waits forever.
 */
using System.Diagnostics;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

namespace VeltEngine;

/// <summary>What the native containers share: memory of either kind, and the lock of their parallel writers.</summary>
static unsafe class NativeHeap
{
    const int Align = 16;

    public static T* Alloc<T>(int count, Allocator allocator) where T : unmanaged
    {
        ArgumentOutOfRangeException.ThrowIfNegative(count);
        // Throws on overflow instead of wrapping to a small size: 600 million ints would need 2.4
        // billion bytes, more than an int holds.
        var size = checked(count * sizeof(T));
        return (T*)(allocator == Allocator.Frame ? FrameMemory.Alloc(size, Align) : NativeMemory.AlignedAlloc((nuint)size, Align));
    }

    public static T* AllocZeroed<T>(int count, Allocator allocator) where T : unmanaged
    {
        var memory = Alloc<T>(count, allocator);
        new Span<T>(memory, count).Clear();
        return memory;
    }

    public static void Free(void* memory, Allocator allocator)
    {
        if (allocator == Allocator.Persistent)
            NativeMemory.AlignedFree(memory);
    }

    /// <summary>Moves the first elements to a larger place.</summary>
    public static T* Move<T>(T* from, int count, int capacity, Allocator allocator) where T : unmanaged
    {
        // Elements past count stay uninitialized, and count must not exceed capacity. The old
        // block is freed only after the copy.
        var to = Alloc<T>(capacity, allocator);
        new ReadOnlySpan<T>(from, count).CopyTo(new(to, count));
        Free(from, allocator);
        return to;
    }

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public static void Enter(ref int guard)
    {
        if (Interlocked.CompareExchange(ref guard, 1, 0) != 0)
            Wait(ref guard);
    }

    /// <summary>
    /// The volatile write makes everything written under the lock visible before the lock appears
    /// open.
    /// </summary>
    public static void Leave(ref int guard) => Volatile.Write(ref guard, 0);

    [Conditional("DEBUG")]
    public static void CheckIndex(int index, int length)
    {
        // As uint, -1 becomes 4294967295, so one comparison catches negative indices too.
        if ((uint)index >= (uint)length)
            throw new IndexOutOfRangeException($"{index} of {length}");
    }

    static void Wait(ref int guard)
    {
        var spin = new SpinWait();
        // Reads first and tries the exchange only when the lock looks open, which spares the
        // waiting threads costly writes to shared memory.
        while (Volatile.Read(ref guard) != 0 || Interlocked.CompareExchange(ref guard, 1, 0) != 0)
            spin.SpinOnce();
    }
}
