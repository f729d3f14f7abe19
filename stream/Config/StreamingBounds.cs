using VeltEngine;

namespace Orvex.Streaming;

/// <summary>A box as the file has it: centre and whole size.</summary>
public readonly record struct StreamingBounds(Vector3 Center, Vector3 Size) : IReadFrom
{
    public Bounds ToBounds() => new(Center, Size);
}
