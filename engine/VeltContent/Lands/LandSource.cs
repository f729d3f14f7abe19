using MemoryPack;
using VeltContent.Bundles;
using VeltContent.Sources;
using VeltEngine;

namespace VeltContent.Lands;

/// <summary>What a land has once: the coarse ground seen from far, its water, and the list of what one can bump into.</summary>
sealed class LandSource(Landscape land) : ContentSource(land.File, $"{land.TerrainFolder}/{land.Name}")
{
    const int WaterCell = 8;

    string Far => Address + "_far";
    string Water => Address + "_water";
    string Colliders => $"{land.ColliderFolder}/colliders";

    bool HasWater => land.Settings.Water.Outlines.Length > 0;

    public override IEnumerable<(string, AssetKind)> Assets =>
        HasWater ? [(Far, AssetKind.Mesh), (Water, AssetKind.Mesh), (Colliders, AssetKind.Text)] : [(Far, AssetKind.Mesh), (Colliders, AssetKind.Text)];

    public override IEnumerable<BuiltAsset> Build(AssetBuild build)
    {
        yield return new(Far, AssetKind.Mesh, MemoryPackSerializer.Serialize(new FarGround(land.Heights, land.Width, land.Depth, land.Settings.Water.Level).Make()));
        if (HasWater)
            yield return new(Water, AssetKind.Mesh, MemoryPackSerializer.Serialize(GroundMesh.Water(land.Heights, land.Width, land.Depth, WaterCell, land.Settings.Water.Level)));
        yield return new(Colliders, AssetKind.Text, ColliderList.Write(land, HasWater));
    }
}
