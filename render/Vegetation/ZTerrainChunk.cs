namespace Halvor.Rendering;

/// <summary>Marks a piece of ground on which plants are placed.</summary>
public sealed class ZTerrainChunk : VeltBehaviour;
