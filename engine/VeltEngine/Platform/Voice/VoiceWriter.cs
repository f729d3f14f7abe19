/*
 * Puts values one behind another into a buffer that the caller owns. The first value that does not
 * fit marks the datagram as too long for good, so a caller may write everything and look at
 * Written once at the end.
 */
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using System.Text;

namespace nimbra_voice;

/// <summary>Writes a datagram. One that has not enough room is left empty.</summary>
public ref struct VoiceWriter(Span<byte> buffer)
{
    public const int Longest = 1200;

    readonly Span<byte> buffer = buffer;
    int length;
    bool isTooLong;

    public readonly ReadOnlySpan<byte> Written => isTooLong ? default : buffer[..length];

    public void Write<T>(T value) where T : unmanaged
    {
        isTooLong |= !MemoryMarshal.TryWrite(buffer[length..], in value);
        // Once too long, the length stands still, even if a smaller value would still fit.
        length += isTooLong ? 0 : Unsafe.SizeOf<T>();
    }

    public void Write(scoped ReadOnlySpan<byte> bytes)
    {
        isTooLong |= bytes.Length > buffer.Length - length;
        if (isTooLong)
            return;
        bytes.CopyTo(buffer[length..]);
        length += bytes.Length;
    }

    public void WriteText(string text)
    {
        var bytes = Encoding.UTF8.GetBytes(text);
        // One byte holds the length, so text is cut to 255 bytes of UTF-8; ReadText expects this
        // layout.
        Write((byte)Math.Min(bytes.Length, byte.MaxValue));
        Write(bytes.AsSpan(0, Math.Min(bytes.Length, byte.MaxValue)));
    }
}
