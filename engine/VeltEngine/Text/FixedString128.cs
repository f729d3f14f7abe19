using System.Diagnostics.CodeAnalysis;

namespace VeltEngine;

/// <summary>Up to 125 bytes of UTF-8 in 128; longer text is cut after a whole character.</summary>
public struct FixedString128 : IEquatable<FixedString128>
{
    public const int MaxLength = 125;

    Bytes128 data;

    public int Length { readonly get => FixedText.LengthOf(data); set => FixedText.SetLength(data, value); }

    /// <summary>The text's own bytes, also to write: set the length first.</summary>
    [UnscopedRef]
    public Span<byte> Utf8 => FixedText.Bytes(data);

    public static implicit operator FixedString128(string s)
    {
        var text = new FixedString128();
        FixedText.Write(text.data, s);
        return text;
    }

    public override readonly string ToString() => FixedText.Read(data);
    public readonly bool Equals(FixedString128 o) => FixedText.Same(data, o.data);
    public override readonly bool Equals(object? o) => o is FixedString128 s && Equals(s);
    public override readonly int GetHashCode() => FixedText.Hash(data);
    public static bool operator ==(in FixedString128 a, in FixedString128 b) => a.Equals(b);
    public static bool operator !=(in FixedString128 a, in FixedString128 b) => !a.Equals(b);
}
