/*
 * Puts together the JSON by which the client finds and draws the ground: its material, the list of
 * all tiles, and the data of a single tile. Everything is derived from the Landscape and its
 * settings, and no method changes any state, so they can be called in any order. Textures, meshes
 * and colliders are named by address only, so these have to be the addresses under which they are
 * built.
 */
using System.Text.Json;
using VeltContent.Sources;

namespace VeltContent.Lands;

/// <summary>The data assets that tell the client which tiles there are and how their ground looks.</summary>
sealed class LandData(Landscape land)
{
    /// <summary>After all other ground.</summary>
    const int FarQueue = 2011;

    LandSettings Settings => land.Settings;

    /// <param name="isFar">For the coarse ground, which gives way to the pieces near the eye.</param>
    public MaterialSettings Material(SourceView build, bool isFar)
    {
        var layers = Settings.Ground.Layers;
        // The values differ in type, so each is turned into JSON by itself at the end, by the type
        // it has at run time.
        var values = new Dictionary<string, object>
        {
            ["_GroundMap"] = land.AddressOf(Settings.Ground.File),
            ["_TintMap"] = land.AddressOf(Settings.Tint.File),
            ["_ReliefMap"] = land.ReliefAddress,
            ["_LandSize"] = new[] { land.Width, land.Depth, Settings.Ground.MetresPerSample, 0 },
            ["_LayerRepeat"] = layers.Select(layer => layer.MetresPerRepeat).ToArray(),
        };
        // A layer's place in the settings is its number in the shader: the third gives _Layer2,
        // _Normals2 and the third value of _LayerRepeat. These have to stay in step.
        for (var i = 0; i < layers.Length; i++)
        {
            values[$"_Layer{i}"] = land.AddressOf(layers[i].Texture);
            // Without normals the property is left out, whereas Tile writes null.
            if (layers[i].Normals != "")
                values[$"_Normals{i}"] = land.AddressOf(layers[i].Normals);
            // Only the far material needs the build, to get a colour for each texture.
            if (isFar)
                values[$"_LayerColor{i}"] = land.ColorOf(build, layers[i].Texture);
        }
        // Most of what is far lies behind the pieces near the eye.
        return new() { Shader = "Scene/Ground", Queue = isFar ? FarQueue : -1, Keywords = isFar ? ["_FAR_GROUND"] : [], Properties = values.ToDictionary(value => value.Key, value => JsonSerializer.SerializeToElement(value.Value)) };
    }

    public JsonElement Info()
    {
        // The land's own range, by which HeightMapSource scales too. With Bottom at 10 and Top at
        // 50 the height is 40 and the centre lies at 30.
        var height = land.Top - land.Bottom;
        var center = new[] { land.Width / 2f, land.Bottom + height / 2, land.Depth / 2f };
        // Tiles are numbered row by row from the south-west: with 4 columns, id 6 is X 2, Z 1. The
        // same id is the tile's index, its key in validCells and its terrainIndex, so a new
        // numbering has to reach all of them.
        var tiles = Enumerable.Range(0, land.Columns * land.Rows).Select(id => (Id: id, X: id % land.Columns, Z: id / land.Columns)).ToArray();
        return JsonSerializer.SerializeToElement(new Dictionary<string, object>
        {
            ["class"] = "TerrainInfo",
            ["terrainSize"] = new[] { land.Columns, 1, land.Rows },
            ["terrainCellSize"] = new[] { land.TileSize, height, land.TileSize },
            ["totalBounds"] = new { center, size = new[] { land.Width, height, land.Depth } },
            ["terrainBounds"] = new[] { 0, 0, land.Width, land.Depth },
            ["resDir"] = land.TerrainFolder,
            ["heightMapPath"] = land.HeightMapAddress,
            ["version"] = 1,
            ["mobileStartLod"] = 0,
            ["terrainDatas"] = tiles.Select(tile => Describe(tile.Id, tile.X, tile.Z)),
            ["validCells"] = new { _keys = tiles.Select(tile => tile.Id), _values = tiles.Select(tile => new { terrainIndex = new[] { tile.Id } }) },
        });
    }

    /// <summary>
    /// Both lists of paths start at level 0, but their lengths are set apart: meshes have a level
    /// for each cell size, colliders as many as TileSource says.
    /// </summary>
    object Describe(int id, int x, int z) => new
    {
        name = land.TileName(x, z),
        pos = new[] { x * land.TileSize, 0, z * land.TileSize },
        index = id,
        subPos = new[] { x, 0, z },
        meshLodPaths = Landscape.CellSizes.Select((_, level) => land.MeshAddress(x, z, level)),
        phyxLodPaths = Enumerable.Range(0, TileSource.ColliderLevels).Select(level => land.ColliderAddress(x, z, level)),
        ztdPath = land.DataAddress(x, z),
        logicBlockIndex = -1,
    };

    /// <summary>
    /// Here x and z count tiles, not metres. The size takes the whole range of heights in the
    /// settings, not Bottom to Top as Info does. The resolution counts vertices: a tile of 128
    /// metres with cells of 2 would have 65.
    /// </summary>
    public JsonElement Tile(int x, int z)
    {
        var ones = new[] { 1, 1, 1, 1 };
        return JsonSerializer.SerializeToElement(new Dictionary<string, object>
        {
            ["class"] = "ZTerrainData",
            ["material"] = land.MaterialAddress,
            ["size"] = new[] { land.TileSize, Settings.Heights.Highest - Settings.Heights.Lowest, land.TileSize },
            ["resolution"] = land.TileSize / Landscape.CellSizes[0] + 1,
            ["layerMasks"] = new[] { land.AddressOf(Settings.Ground.File) },
            ["terrainLayers"] = Settings.Ground.Layers.Select(layer => new
            {
                name = layer.Name,
                diffuseTexture = land.AddressOf(layer.Texture),
                normalMapTexture = layer.Normals == "" ? null : land.AddressOf(layer.Normals),
                tileSize = new[] { layer.MetresPerRepeat, layer.MetresPerRepeat },
                tileOffset = new[] { x * land.TileSize, z * land.TileSize },
                normalScale = 1,
                diffuseRemapMax = ones,
                maskMapRemapMax = ones,
            }),
        });
    }
}
