namespace VeltEngine.Entities;

/// <summary>Memory that is written once and then read in place, also from jobs. Copies share it; dispose one copy only.</summary>
public readonly unsafe struct BlobRef<T> : IDisposable, IEquatable<BlobRef<T>> where T : unmanaged
{
    // The length comes first; values keep their alignment.
    const int Head = 16;

    readonly byte* memory;

    internal BlobRef(int length)
    {
        memory = NativeHeap.Alloc<byte>(Head + length, Allocator.Persistent);
        *(int*)memory = length;
    }

    public bool IsCreated => memory != null;
    public nint Address => IsCreated ? (nint)(memory + Head) : 0;
    public ref T Value => ref *(T*)(memory + Head);

    /// <summary>As it stands in files.</summary>
    public ReadOnlySpan<byte> Image => Bytes;

    internal Span<byte> Bytes => new(memory + Head, *(int*)memory);

    public void Dispose()
    {
        if (IsCreated)
            NativeHeap.Free(memory, Allocator.Persistent);
    }

    public bool Equals(BlobRef<T> other) => memory == other.memory;
    public override bool Equals(object? other) => other is BlobRef<T> blob && Equals(blob);
    public override int GetHashCode() => ((nint)memory).GetHashCode();
}
