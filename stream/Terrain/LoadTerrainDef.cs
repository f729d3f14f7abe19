using Orvex.Utility;
using VeltEngine;

namespace Orvex.ZGame;

public static class LoadTerrainDef
{
    /// <summary>The widest square of cells that is loaded has 7 a side.</summary>
    public const int MAX_LOAD_TERRAIN_SIZE = 7 * 7 * 7;

    /// <summary>A cell is left only a little beyond its edge, so that nobody on the edge loads back and forth.</summary>
    public const float CHECK_BOX_SCALE = 1.04f, CHECK_BOX_EXT = 4;

    public static readonly int VisibleLayer = ZLayerUtils.LAYER_DEFAULT, InvisibleLayer = ZLayerUtils.LAYER_INVISIBLE;

    /// <summary>How far ground is drawn, by <see cref="ETerrainBlocks"/>.</summary>
    public static readonly int[] LOAD_EXTENT = [256, 512, 768];

    public static readonly Vector3Int[] CheckBoxSubPosOffset =
        [new(-1, 0, 0), new(-1, 0, 1), new(0, 0, 1), new(1, 0, 1), new(1, 0, 0), new(1, 0, -1), new(0, 0, -1), new(-1, 0, -1)];

    /// <summary>A neighbour of the cell that a position is in.</summary>
    public struct LoadBounds
    {
        public bool valid, isInside;
        public Bounds bounds;
    }
}
