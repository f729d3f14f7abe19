namespace Orvex.ZGame;

/// <summary>One cell of the grid and the tiles that reach into it.</summary>
[Serializable]
public sealed class TerrainLoadCell
{
    public int[] terrainIndex = [];
}
