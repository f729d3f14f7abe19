namespace Orvex.ZGame;

/// <summary>Cells by their index; those without ground are missing.</summary>
public sealed class ValidTerrainCellDict : Dictionary<int, TerrainLoadCell>;
