/*
 * Disposable array of bits addressed by index, with its length given at construction.
 */
#pragma warning disable
using System.Collections;
using System.Runtime.CompilerServices;
namespace VeltEngine;

public struct NativeBitArray : IDisposable
{
    public NativeBitArray(int length, Allocator a) { }
    public readonly int Length => throw null!;
    public readonly bool IsCreated => throw null!;
    public readonly bool IsSet(int i) => throw null!;
    /// <summary>
    /// readonly here covers the struct's own fields; it does not make the bits immutable.
    /// </summary>
    public readonly void Set(int i, bool on) => throw null!;
    public readonly void Clear() => throw null!;
    public void Dispose() => throw null!;
}
