/*
 * Forms the producer side of a VeltTask<T>: consumers await Task while the owner completes it with
 * a value, exception or cancellation.
 */
#pragma warning disable
using System.Collections;
using System.Runtime.CompilerServices;
namespace VeltEngine;

public sealed class VeltTaskSource<T>
{
    public VeltTask<T> Task => throw null!;
    public bool TrySetResult(T v) => throw null!;
    public bool TrySetException(Exception e) => throw null!;
    public bool TrySetCanceled() => throw null!;
}
