/*
 * Lends a native buffer as managed memory and gives it back through ZFileWrapper.Release on
 * Dispose. MemoryManager has no finalizer, so an owner that is never disposed keeps its buffer.
 */
using System.Buffers;

namespace ZResource;

/// <summary>A buffer of the file layer as managed memory.</summary>
sealed unsafe class FileMemory(nint buffer, int length) : MemoryManager<byte>
{
    nint buffer = buffer;

    public override Span<byte> GetSpan() => new((byte*)buffer, buffer == 0 ? 0 : length);

    public override MemoryHandle Pin(int elementIndex = 0) => new((byte*)buffer + elementIndex);

    public override void Unpin() { }

    protected override void Dispose(bool disposing)
    {
        // The exchange lets only one Dispose see the pointer; later or concurrent ones get 0 and
        // do nothing.
        if (Interlocked.Exchange(ref buffer, 0) is var held and not 0)
            ZFileWrapper.Release(held);
    }
}
