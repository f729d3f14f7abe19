using System.Diagnostics.CodeAnalysis;

namespace VeltEngine;

/// <summary>Up to 61 bytes of UTF-8 in 64; longer text is cut after a whole character.</summary>
public struct FixedString64 : IEquatable<FixedString64>
{
    public const int MaxLength = 61;

    Bytes64 data;

    public int Length { readonly get => FixedText.LengthOf(data); set => FixedText.SetLength(data, value); }

    /// <summary>The text's own bytes, also to write: set the length first.</summary>
    [UnscopedRef]
    public Span<byte> Utf8 => FixedText.Bytes(data);

    public static implicit operator FixedString64(string s)
    {
        var text = new FixedString64();
        FixedText.Write(text.data, s);
        return text;
    }

    public override readonly string ToString() => FixedText.Read(data);
    public readonly bool Equals(FixedString64 o) => FixedText.Same(data, o.data);
    public override readonly bool Equals(object? o) => o is FixedString64 s && Equals(s);
    public override readonly int GetHashCode() => FixedText.Hash(data);
    public static bool operator ==(in FixedString64 a, in FixedString64 b) => a.Equals(b);
    public static bool operator !=(in FixedString64 a, in FixedString64 b) => !a.Equals(b);
}
