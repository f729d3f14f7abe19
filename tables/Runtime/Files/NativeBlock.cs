using System.Buffers;
using System.Runtime.InteropServices;

namespace Halvor.Table;

/// <summary>A block of native memory, which the collector neither moves nor scans.</summary>
public sealed unsafe class NativeBlock(int length) : MemoryManager<byte>
{
    byte* start = (byte*)NativeMemory.Alloc((nuint)length);

    public override Span<byte> GetSpan() => new(start, start == null ? 0 : length);

    public override MemoryHandle Pin(int elementIndex = 0) => new(start + elementIndex);

    public override void Unpin() { }

    protected override void Dispose(bool disposing)
    {
        NativeMemory.Free(start);
        start = null;
    }
}
