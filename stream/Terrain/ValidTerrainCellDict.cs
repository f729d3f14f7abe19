using Orvex.Utility;

namespace Orvex.ZGame;

/// <summary>Cells by their index; those without ground are missing.</summary>
[Serializable]
public sealed class ValidTerrainCellDict : ESerializationDict<int, TerrainLoadCell>;
