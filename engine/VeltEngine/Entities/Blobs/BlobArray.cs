using System.Diagnostics.CodeAnalysis;
using System.Runtime.CompilerServices;

namespace VeltEngine.Entities;

/// <summary>Elements that lie elsewhere in the same blob. It is read where it is: a copy finds nothing.</summary>
public unsafe struct BlobArray<T> where T : unmanaged
{
    internal int Offset;
    internal int Count;

    public readonly int Length => Count;

    [UnscopedRef]
    public ref T this[int i]
    {
        get
        {
            if ((uint)i >= (uint)Count)
                throw new IndexOutOfRangeException($"{i} is not below {Count}.");
            return ref ((T*)((byte*)Unsafe.AsPointer(ref Offset) + Offset))[i];
        }
    }

    [UnscopedRef]
    public Span<T> AsSpan() => new((byte*)Unsafe.AsPointer(ref Offset) + Offset, Count);
}
