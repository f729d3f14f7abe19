using System.Diagnostics.CodeAnalysis;
using System.Runtime.CompilerServices;

namespace VeltEngine.Entities;

/// <summary>A value that lies elsewhere in the same blob, or none. It is read where it is, too.</summary>
public unsafe struct BlobPtr<T> where T : unmanaged
{
    internal int Offset;

    public readonly bool IsValid => Offset != 0;

    [UnscopedRef]
    public ref T Value => ref *(T*)((byte*)Unsafe.AsPointer(ref Offset) + Offset);
}
