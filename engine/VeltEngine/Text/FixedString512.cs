using System.Diagnostics.CodeAnalysis;

namespace VeltEngine;

/// <summary>Up to 509 bytes of UTF-8 in 512; longer text is cut after a whole character.</summary>
public struct FixedString512 : IEquatable<FixedString512>
{
    public const int MaxLength = 509;

    Bytes512 data;

    public int Length { readonly get => FixedText.LengthOf(data); set => FixedText.SetLength(data, value); }

    /// <summary>The text's own bytes, also to write: set the length first.</summary>
    [UnscopedRef]
    public Span<byte> Utf8 => FixedText.Bytes(data);

    public static implicit operator FixedString512(string s)
    {
        var text = new FixedString512();
        FixedText.Write(text.data, s);
        return text;
    }

    public override readonly string ToString() => FixedText.Read(data);
    public readonly bool Equals(FixedString512 o) => FixedText.Same(data, o.data);
    public override readonly bool Equals(object? o) => o is FixedString512 s && Equals(s);
    public override readonly int GetHashCode() => FixedText.Hash(data);
    public static bool operator ==(in FixedString512 a, in FixedString512 b) => a.Equals(b);
    public static bool operator !=(in FixedString512 a, in FixedString512 b) => !a.Equals(b);
}
