using System.Buffers;

namespace DAraz.Pool.Collections;

/// <summary>A piece of a segmented buffer. Its <see cref="ReadOnlySequenceSegment{T}.Memory"/> is what was written so far.</summary>
public sealed class BufferSegment<T> : ReadOnlySequenceSegment<T>
{
    T[]? _buffer;

    public T[]? Buffer => _buffer;

    internal new BufferSegment<T>? Next => (BufferSegment<T>?)base.Next;

    public void ResetBuffer(T[]? array)
    {
        _buffer = array;
        Memory = new(array, 0, 0);
        base.Next = null;
    }

    public void Clear()
    {
        ResetBuffer(null);
        RunningIndex = 0;
    }

    public void AddAfter(BufferSegment<T>? prev)
    {
        if (prev == null)
            return;
        prev.SetNext(this);
        RunningIndex = prev.RunningIndex + prev.Memory.Length;
    }

    public void SetNext(BufferSegment<T>? next) => base.Next = next;

    /// <summary>The free rest of the buffer.</summary>
    public Memory<T> GetMemory() => _buffer.AsMemory(Memory.Length);

    public void Advance(int count) => Memory = new(_buffer, 0, Memory.Length + count);

    /// <summary>Drops the content and keeps the array.</summary>
    public void Reset()
    {
        for (var later = Next; later != null; later = later.Next)
            later.RunningIndex -= Memory.Length;
        Memory = new(_buffer, 0, 0);
    }
}
