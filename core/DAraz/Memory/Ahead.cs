using System.Runtime.CompilerServices;
using System.Runtime.Intrinsics.X86;

namespace DAraz;

/// <summary>
/// Has objects brought from memory while others are still being worked on. For whoever is about to go through many that nobody has
/// touched for long: one after the other, each would be waited for.
/// </summary>
public static unsafe class Ahead
{
    const int Line = 64;

    /// <param name="bytes">how much of it will be needed</param>
    public static void Fetch(object? one, int bytes = Line)
    {
        if (!Sse.IsSupported)
            return;
        var start = *(byte**)Unsafe.AsPointer(ref one);
        for (var at = 0; at < bytes; at += Line)
            Sse.Prefetch0(start + at);
    }

    public static void Fetch<T>(ReadOnlySpan<T> objects) where T : class?
    {
        foreach (var one in objects)
            Fetch(one);
    }
}
