/*
 * Turns the heights of a land into its far mesh and, where the land has water outlines, a water
 * mesh. Assets and Build test HasWater alike, so what is announced is also what gets built.
 */
using MemoryPack;
using VeltContent.Bundles;
using VeltContent.Sources;
using VeltEngine;

namespace VeltContent.Lands;

/// <summary>What a land has once: the coarse ground seen from far, and its water.</summary>
sealed class LandSource(Landscape land) : ContentSource(land.File, $"{land.TerrainFolder}/{land.Name}")
{
    const int WaterCell = 4;

    string Far => Address + "_far";
    string Water => Address + "_water";

    public override IEnumerable<(string, AssetKind)> Assets => land.HasWater ? [(Far, AssetKind.Mesh), (Water, AssetKind.Mesh)] : [(Far, AssetKind.Mesh)];

    /// <summary>
    /// Both meshes depend only on the land's settings and heights, so the hashes of those two files
    /// stand for them.
    /// </summary>
    public override string OriginIn(SourceView build) => land.GroundIn(build.Store);

    public override IEnumerable<BuiltAsset> Build(SourceView build)
    {
        yield return new(Far, AssetKind.Mesh, MemoryPackSerializer.Serialize(MeshCells.Sort(new FarGround(land.Heights, land.Width, land.Depth, land.Settings.Water.Level).Make())));
        if (land.HasWater)
            yield return new(Water, AssetKind.Mesh, MemoryPackSerializer.Serialize(MeshCells.Sort(GroundMesh.Water(land.Heights, land.Width, land.Depth, WaterCell, land.Settings.Water.Level))));
    }
}
