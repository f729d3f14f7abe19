using System.Diagnostics.CodeAnalysis;

namespace VeltEngine;

/// <summary>Up to 29 bytes of UTF-8 in 32; longer text is cut after a whole character.</summary>
public struct FixedString32 : IEquatable<FixedString32>
{
    public const int MaxLength = 29;

    Bytes32 data;

    public int Length { readonly get => FixedText.LengthOf(data); set => FixedText.SetLength(data, value); }

    /// <summary>The text's own bytes, also to write: set the length first.</summary>
    [UnscopedRef]
    public Span<byte> Utf8 => FixedText.Bytes(data);

    public static implicit operator FixedString32(string s)
    {
        var text = new FixedString32();
        FixedText.Write(text.data, s);
        return text;
    }

    public override readonly string ToString() => FixedText.Read(data);
    public readonly bool Equals(FixedString32 o) => FixedText.Same(data, o.data);
    public override readonly bool Equals(object? o) => o is FixedString32 s && Equals(s);
    public override readonly int GetHashCode() => FixedText.Hash(data);
    public static bool operator ==(in FixedString32 a, in FixedString32 b) => a.Equals(b);
    public static bool operator !=(in FixedString32 a, in FixedString32 b) => !a.Equals(b);
}
