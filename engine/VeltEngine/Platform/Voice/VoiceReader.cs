/*
 * Takes values off the front of a datagram, in the order in which VoiceWriter put them there. What
 * is left shrinks with a successful read; a value that does not fit gives false and takes nothing.
 */
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using System.Text;

namespace nimbra_voice;

/// <summary>Reads a datagram, which may come from anybody: each value tells whether it is there.</summary>
public ref struct VoiceReader(ReadOnlySpan<byte> datagram)
{
    ReadOnlySpan<byte> rest = datagram;

    public readonly ReadOnlySpan<byte> Rest => rest;

    public bool Read<T>(out T value) where T : unmanaged
    {
        value = default;
        if (!MemoryMarshal.TryRead(rest, out value))
            return false;
        rest = rest[Unsafe.SizeOf<T>()..];
        return true;
    }

    public bool ReadText(out string text)
    {
        text = "";
        // The length byte is taken first, so it stays taken when it promises more than is left.
        if (!Read(out byte length) || length > rest.Length)
            return false;
        text = Encoding.UTF8.GetString(rest[..length]);
        rest = rest[length..];
        return true;
    }
}
