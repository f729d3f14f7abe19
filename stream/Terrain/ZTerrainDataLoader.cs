using Halvor.Rendering;
using VeltEngine;

namespace Orvex.ZGame;

/// <summary>Makes ground of a tile's data alone: level, but as large as the tile, and with its colours.</summary>
public static class ZTerrainDataLoader
{
    public static Scenode CreateTerrainObject(ZTerrainData ztd)
    {
        var node = new Scenode(ztd.Name, typeof(MeshFilter), typeof(MeshRenderer)) { Layer = LoadTerrainDef.VisibleLayer };
        node.GetComponent<MeshFilter>()!.SharedMesh = TerrainVTTools.GenerateMesh(1, 1, new(ztd.size.X, ztd.size.Z));
        var renderer = node.GetComponent<MeshRenderer>()!;
        renderer.SharedMaterial = ztd.material;
        TerrainHelper.SetTerrainRenderer(renderer, ztd);
        return node;
    }
}
