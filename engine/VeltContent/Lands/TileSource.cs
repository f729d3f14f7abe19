/*
 * Cuts one square tile out of the landscape's heights and turns it into a ground mesh for each
 * entry of Landscape.CellSizes, with colliders made from the first two meshes. Assets announces
 * the addresses and Build yields content under the same ones, so both must run over the same
 * levels.
 */
using MemoryPack;
using VeltContent.Bundles;
using VeltContent.Sources;
using VeltEngine;

namespace VeltContent.Lands;

/// <summary>Ground of one tile: a mesh for each level of detail, and the colliders of the finest two.</summary>
sealed class TileSource(Landscape land, int x, int z) : ContentSource(land.File, $"{land.TerrainFolder}/{land.TileName(x, z)}")
{
    public const int ColliderLevels = 2;

    public override IEnumerable<(string, AssetKind)> Assets =>
        Enumerable.Range(0, Landscape.CellSizes.Length).Select(level => (land.MeshAddress(x, z, level), AssetKind.Mesh))
            .Concat(Enumerable.Range(0, ColliderLevels).Select(level => (land.ColliderAddress(x, z, level), AssetKind.Text)));

    public override string OriginIn(SourceView build) => land.GroundIn(build.Store);

    public override IEnumerable<BuiltAsset> Build(SourceView build)
    {
        for (var level = 0; level < Landscape.CellSizes.Length; level++)
        {
            // Tiles are counted from zero: with x = 2 and a TileSize of 128 the piece begins at
            // 256.
            var mesh = GroundMesh.Piece(land.Heights, x * land.TileSize, z * land.TileSize, land.TileSize, Landscape.CellSizes[level]);
            yield return new(land.MeshAddress(x, z, level), AssetKind.Mesh, MemoryPackSerializer.Serialize(mesh));
            if (level < ColliderLevels)
                yield return new(land.ColliderAddress(x, z, level), AssetKind.Text, ColliderMesh.Write(mesh.Positions, mesh.Indices[0]));
        }
    }
}
