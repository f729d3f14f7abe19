using System.Buffers.Binary;
using System.Text;

namespace Orvex.ContainerTool;

/// <summary>Makes texts of received bytes. Each begins with its length, which counts itself.</summary>
/// <param name="longest">Nobody reserves what a header demands.</param>
public sealed class FrameReader(int longest)
{
    public const int HeaderSize = sizeof(int);

    readonly byte[] header = new byte[HeaderSize];
    byte[] body = [];
    int bytesRead;

    public static byte[] Write(string text)
    {
        var frame = new byte[HeaderSize + Encoding.UTF8.GetByteCount(text)];
        BinaryPrimitives.WriteInt32LittleEndian(frame, frame.Length);
        Encoding.UTF8.GetBytes(text, frame.AsSpan(HeaderSize));
        return frame;
    }

    /// <summary>Takes bytes until a text is whole, or all of them.</summary>
    /// <exception cref="InvalidDataException">Nothing that follows makes sense any more.</exception>
    public string? Take(ref ReadOnlySpan<byte> received)
    {
        if (bytesRead < HeaderSize)
        {
            Move(ref received, header, HeaderSize - bytesRead, bytesRead);
            if (bytesRead < HeaderSize)
                return null;
            var length = BinaryPrimitives.ReadInt32LittleEndian(header);
            if (length < HeaderSize || length > longest)
                throw new InvalidDataException($"A frame of {length} bytes");
            body = new byte[length - HeaderSize];
        }
        var at = bytesRead - HeaderSize;
        Move(ref received, body, body.Length - at, at);
        if (bytesRead - HeaderSize < body.Length)
            return null;
        bytesRead = 0;
        return Encoding.UTF8.GetString(body);
    }

    void Move(ref ReadOnlySpan<byte> from, byte[] to, int missing, int at)
    {
        var count = Math.Min(from.Length, missing);
        from[..count].CopyTo(to.AsSpan(at));
        from = from[count..];
        bytesRead += count;
    }
}
