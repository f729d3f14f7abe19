namespace Orvex.Streaming;

/// <summary>One thing that a level draws: where, and what.</summary>
public readonly record struct StreamingRenderer(int TransformIndex, int RendererIndex) : IReadFrom;
