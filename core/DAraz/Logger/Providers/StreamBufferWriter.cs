using System.Buffers;

namespace Tessan.Providers;

/// <summary>Collects bytes and hands them to a stream in large pieces. A larger request than its buffer gets a rented one until the next flush.</summary>
public sealed class StreamBufferWriter(Stream stream) : IBufferWriter<byte>
{
    readonly byte[] defaultBuffer = new byte[65536];
    byte[]? rented;
    int written;

    byte[] Buffer => rented ?? defaultBuffer;

    public Memory<byte> GetMemory(int sizeHint = 0)
    {
        sizeHint = Math.Max(sizeHint, 1);
        if (rented != null || written + sizeHint > defaultBuffer.Length)
            Flush();
        if (sizeHint > defaultBuffer.Length)
            rented = ArrayPool<byte>.Shared.Rent(sizeHint);
        return Buffer.AsMemory(written);
    }

    public Span<byte> GetSpan(int sizeHint = 0) => GetMemory(sizeHint).Span;

    public void Advance(int count)
    {
        ArgumentOutOfRangeException.ThrowIfNegative(count);
        ArgumentOutOfRangeException.ThrowIfGreaterThan(count, Buffer.Length - written);
        written += count;
    }

    /// <summary>Empties the buffer even when the stream fails, so that a broken stream cannot fill the memory.</summary>
    public void Flush()
    {
        if (written == 0)
            return;
        try
        {
            stream.Write(Buffer, 0, written);
            stream.Flush();
        }
        finally
        {
            written = 0;
            if (rented != null)
                ArrayPool<byte>.Shared.Return(rented);
            rented = null;
        }
    }
}
