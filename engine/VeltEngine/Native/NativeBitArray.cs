namespace VeltEngine;

/// <summary>Bits in words of 64, all off at first. Copies share them; dispose one copy only.</summary>
public unsafe struct NativeBitArray : IDisposable
{
    readonly int length;
    NativeArray<ulong> words;

    public NativeBitArray(int length, Allocator a) => (this.length, words) = (length, new(length + 63 >> 6, a));

    public readonly int Length => length;
    public readonly bool IsCreated => words.IsCreated;

    /// <summary>For writers that share a word and set bits atomically.</summary>
    public readonly ulong* Words => words.Pointer;

    public readonly bool IsSet(int i)
    {
        NativeHeap.CheckIndex(i, length);
        return (words[i >> 6] >> i & 1) != 0;
    }

    public readonly void Set(int i, bool on)
    {
        NativeHeap.CheckIndex(i, length);
        if (on)
            words[i >> 6] |= 1ul << i;
        else
            words[i >> 6] &= ~(1ul << i);
    }

    public readonly void Clear() => words.AsSpan().Clear();
    public void Dispose() => words.Dispose();
}
