namespace Orvex.Streaming;

/// <summary>A part of a table.</summary>
public readonly record struct StreamingRange(int StartIndex, ushort Count) : IReadFrom
{
    internal bool FitsIn(int length) => Count == 0 || StartIndex >= 0 && StartIndex <= length - Count;
}
