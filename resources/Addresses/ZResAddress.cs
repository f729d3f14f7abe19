/*
 * Holds an address in one of two forms, a managed string or a native text. The first append that
 * needs it makes TurnNative move the string into the native text and clear it, so the two never
 * both carry characters. Span, Hash128 and ToString prefer the string and otherwise read the
 * native text, so equal characters hash alike in both forms.
 */
using Cysharp.Text;

namespace ZResource;

/// <summary>
/// The name of an asset, template or scene: a text, or one that is put together for this request in frame memory.
/// The latter must not be kept beyond the frame.
/// </summary>
public struct ZResAddress
{
    ZNativeTempString _nativeString;
    string? _addressString;

    public ZResAddress(string? address) => _addressString = address;

    public ZResAddress(ReadOnlySpan<char> address) => Append(address);

    public readonly bool IsEmpty => _nativeString.IsEmpty && string.IsNullOrEmpty(_addressString);

    public readonly ReadOnlySpan<char> Span => _addressString ?? _nativeString.Span;

    public readonly Hash128 Hash128 => ZNativeTempString.HashOf(Span);

    public static implicit operator ZResAddress(string? address) => new(address);

    public static implicit operator ZResAddress(in Utf16ValueStringBuilder builder) => new(builder.AsSpan());

    public static explicit operator string(in ZResAddress address) => address.ToString();

    public void Append(ReadOnlySpan<char> chars)
    {
        // Appending nothing leaves a string as it is and saves its copy into frame memory.
        if (chars.IsEmpty)
            return;
        TurnNative();
        _nativeString.Append(chars);
    }

    public void Append(char c) => Append(new ReadOnlySpan<char>(in c));

    public void Append(int number)
    {
        TurnNative();
        _nativeString.Append(number);
    }

    /// <summary>
    /// Without a match this address comes back in the form it had; with one, the result lies in
    /// frame memory.
    /// </summary>
    public readonly ZResAddress Replace(ReadOnlySpan<char> old, ReadOnlySpan<char> with) =>
        ZNativeTempString.TryReplace(Span, old, with, out var replaced) ? new() { _nativeString = replaced } : this;

    public override readonly string ToString() => _addressString ?? _nativeString.ToString();

    void TurnNative()
    {
        // Without a string the address is native already, or has no text yet.
        if (_addressString is not { } text)
            return;
        _addressString = null;
        _nativeString.Append(text);
    }
}
