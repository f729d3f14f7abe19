/*
 * Presents length bytes of a base stream, from offset on, as a read-only stream of their own. No
 * position is stored: it is derived from the base stream's, so nobody else may move that stream
 * while the window is in use. Reads are cut at the window's end and seeks are checked against it.
 */
namespace ZResource;

/// <summary>A window on a part of another stream, which it owns. Positions count from its own start.</summary>
public sealed class ZSubStream : Stream
{
    readonly long subStreamLength_, subStreamOffset_;
    Stream? baseStream_;

    /// <summary>
    /// When a check throws, the stream has not been taken over and the caller still has to dispose
    /// it, as OpenWindow does.
    /// </summary>
    public ZSubStream(Stream stream, long length, long offset)
    {
        if (offset < 0)
            throw new ArgumentOutOfRangeException(nameof(offset), $"offset:{offset} < 0");
        if (length < 0)
            throw new ArgumentOutOfRangeException(nameof(length), $"length:{length} < 0");
        (baseStream_, subStreamLength_, subStreamOffset_) = (stream, length, offset);
        // Without this the first Position would be wrong, as the base stream may stand anywhere.
        stream.Seek(offset, SeekOrigin.Begin);
    }

    public override bool CanRead => true;
    public override bool CanSeek => true;
    public override bool CanWrite => false;
    public override long Length => subStreamLength_;

    public override long Position
    {
        get => Base.Position - subStreamOffset_;
        set => Seek(value, SeekOrigin.Begin);
    }

    /// <summary>
    /// Disposing clears the field, so later reads and seeks end in ObjectDisposedException.
    /// </summary>
    Stream Base => baseStream_ ?? throw new ObjectDisposedException(nameof(ZSubStream));

    public override int Read(byte[] buffer, int offset, int count) => Read(buffer.AsSpan(offset, count));

    public override int Read(Span<byte> buffer)
    {
        // With Length 100 and Position 90, a buffer of 40 is cut to 10, which keeps the read out
        // of the next file in the package. At the end it is cut to 0, and Read returns 0.
        buffer = buffer[..(int)Math.Clamp(Length - Position, 0, buffer.Length)];
        return Base.ReadAtLeast(buffer, buffer.Length, throwOnEndOfStream: false);
    }

    public override int ReadByte() => Position < Length ? Base.ReadByte() : -1;

    /// <summary>A target outside the window moves nothing and gives 0.</summary>
    public override long Seek(long offset, SeekOrigin origin)
    {
        // An unknown origin gives -1, which the range check below turns into 0 without moving.
        var target = origin switch { SeekOrigin.Begin => offset, SeekOrigin.Current => Position + offset, SeekOrigin.End => Length + offset, _ => -1 };
        if (origin is < SeekOrigin.Begin or > SeekOrigin.End)
            ZDebug.LogError("[ZSubStream]Fatal error, unreachable path");
        // With a window of 100 bytes at 1000, Seek(-10, End) has target 90, moves the base to 1090
        // and returns 90. Target 100, the end itself, is allowed.
        return target < 0 || target > Length ? 0 : Base.Seek(subStreamOffset_ + target, SeekOrigin.Begin) - subStreamOffset_;
    }

    public override void SetLength(long value) => ZDebug.LogError("[ZSubStream]not support SetLength(value), fix it!!!");

    public override void Write(byte[] buffer, int offset, int count) =>
        ZDebug.LogError("[ZSubStream]not support Write(byte[] buffer, int offset, int count), fix it!!!");

    public override void Flush() => Base.Flush();

    protected override void Dispose(bool disposing)
    {
        base.Dispose(disposing);
        if (!disposing)
            return;
        // A failure to close the base stream is logged and not thrown, so the field is cleared
        // either way and a second Dispose does nothing.
        try
        {
            baseStream_?.Dispose();
        }
        catch (Exception e)
        {
            ZDebug.LogError(e, "[ZSubStream]Dispose");
        }
        baseStream_ = null;
    }
}
