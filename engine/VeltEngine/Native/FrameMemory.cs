namespace VeltEngine;

/// <summary>
/// Memory that nobody frees. A block stays valid until the end of the frame after the one it was taken in, so that it
/// may be handed from thread to thread.
/// </summary>
public static unsafe class FrameMemory
{
    [ThreadStatic] static FrameArena? arena;
    static int frame;

    public static void* Alloc(int size, int align = 16)
    {
        ArgumentOutOfRangeException.ThrowIfNegative(size);
        return (arena ??= new()).Alloc((nuint)size, (nuint)align, Volatile.Read(ref frame));
    }

    internal static bool IsInUse(int since) => Volatile.Read(ref frame) - since < 2;

    internal static void EndFrame() => Interlocked.Increment(ref frame);
}
