using System.Text;

namespace VeltEngine;

/// <summary>The bytes of a loaded file that is none of the engine's own kinds.</summary>
public sealed class LoadedText : VeltObject
{
    static readonly byte[] Mark = [0xEF, 0xBB, 0xBF];

    string? text;

    internal LoadedText(byte[] bytes) => Bytes = bytes;

    public byte[] Bytes { get; }
    public string Text => text ??= Encoding.UTF8.GetString(Bytes.AsSpan().StartsWith(Mark) ? Bytes.AsSpan(Mark.Length) : Bytes);
}
