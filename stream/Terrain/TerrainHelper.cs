/*
 * Builds the names and addresses under which a scene's ground is found, converts between grid
 * cells and flat indices, and passes loaded height and hole maps to the rendering passes.
 * TerrainInfoLoader calls OnTerrainInfoLoad once the maps are there and OnTerrainInfoUnload before
 * it releases them.
 */
using Halvor.Rendering;
using VeltEngine;

namespace Orvex.ZGame;

/// <summary>Names and addresses of the ground's files, and the numbers of its grid cells.</summary>
public static partial class TerrainHelper
{
    public const string TERRAINS_PARENT_NAME = "Terrains";
    public const string TERRAIN_DATA_NAME = "terrain_data";
    public const string TERRAIN_BIN_ADDRESS_BASE = "bin/scenes";
    public const string MESH_LOD = "_mesh_lod";

    /// <summary>The coarsest level that is drawn.</summary>
    public const int CLAMP_MAX_TERRAIN_LOD = 2;

    const string FolderSuffix = "_terrains";

    /// <summary>Metres.</summary>
    const float FinestGrid = 1;

    public static string ToSubTerrainName(Vector2Int pos, string sceneName) => $"{sceneName}_terrain_{pos.X}_{pos.Y}";
    public static string GetTerrainLocatableDir(string sceneName) => $"scenes/{sceneName}{FolderSuffix}";
    public static string GetTerrainInfoName(string sceneName) => sceneName.ToLowerInvariant() + "_info";
    /// <summary>
    /// The file name is in lower case while the folder keeps its case: "City" gives
    /// "scenes/City_terrains/city_info".
    /// </summary>
    public static string GetTerrainInfoAddrPath(string sceneName) => $"{GetTerrainLocatableDir(sceneName)}/{GetTerrainInfoName(sceneName)}";
    public static string GetZtdPath(string dir, string name) => $"{dir}/{name}_ztd";
    public static string GetMeshPath(string dir, string name, int lodLevel) => $"{dir}/{name}{MESH_LOD}{lodLevel}";
    public static string GetMaterialPath(string dir, string name) => $"{dir}/{name}_mat";

    /// <param name="resDir">As in "scenes/NAME_terrains".</param>
    public static string GetPhysxMeshAddress(string resDir, string name, int lod)
    {
        // Takes the second part of the path and cuts the suffix off, so "scenes/City_terrains"
        // gives "City". A path without a slash, or with a second part shorter than the suffix,
        // throws.
        var scene = resDir.Split('/')[1][..^FolderSuffix.Length];
        // Level 0 alone has a suffix; the other levels share one address.
        return $"{TERRAIN_BIN_ADDRESS_BASE}/{scene}/{TERRAIN_DATA_NAME}/{name}{(lod == 0 ? "_lod0" : "")}.pmesh";
    }

    /// <summary>Hands the heights of a scene to those who make its ground on the graphics device.</summary>
    public static void OnTerrainInfoLoad(TerrainInfo info, Texture2DArray? heightMaps, Texture2DArray? holeMaps)
    {
        var ground = TerrainVTMgr.Instance;
        (ground.HeightScale, ground.HeightBaseY, ground.SliceCount) = (info.totalBounds.Size.Y, info.totalBounds.Min.Y, info.sliceCount);
        if (TerrainVTPass.Instance is not { } pictures)
            return;
        (pictures.HeightMaps, pictures.HoleMaps, pictures.TerrainBounds) = (heightMaps, holeMaps, info.terrainBounds);
        // The spacing of the height samples, but at least FinestGrid: a width of 1024 over 513
        // samples gives 2, while 256 over 513 gives 0.5 and is raised to 1.
        if (heightMaps is not null && ZTerrainGpuComputePass.Instance is { } pieces)
            pieces.MeshGridSize = MathF.Max(info.terrainBounds.Z / (heightMaps.Width - 1), FinestGrid);
    }

    public static void OnTerrainInfoUnload()
    {
        // The passes let go of the maps first, since the loader releases them right after this
        // call.
        if (TerrainVTPass.Instance is { } pictures)
            pictures.HeightMaps = pictures.HoleMaps = null;
    }

    /// <summary>x counts fastest, then z, then y.</summary>
    public static int PosToIndex(Vector3Int p, Vector3Int cellCount) => p.X + (p.Z + p.Y * cellCount.Z) * cellCount.X;

    /// <summary>
    /// Reverses PosToIndex for the same cellCount. With 4 by 2 by 3 cells, (1, 1, 2) has index 1 +
    /// (2 + 1 * 3) * 4 = 21; back again, 21 / 12 is y = 1, and the rest of 9 gives x = 1 and z = 2.
    /// </summary>
    public static void IndexToPos(int index, Vector3Int cellCount, out Vector3Int pos)
    {
        var layer = cellCount.X * cellCount.Z;
        pos = new(index % layer % cellCount.X, index / layer, index % layer / cellCount.X);
    }
}
