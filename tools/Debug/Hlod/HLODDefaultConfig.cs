/*
 * Collects fixed limits, ratios and tables for building HLOD levels. HLodHelper ends its list of
 * levels by MAX_DISAPPEAR_DIST, lifts a low last level by MIN_SCREEN_HEIGHT and looks up image
 * sizes in the two tables. Their rows must rise by volume, as the first larger one wins.
 */
namespace Halvor.HLOD;

/// <summary>What holds where nobody chose anything.</summary>
public static class HLODDefaultConfig
{
    public const float DEFAULT_FIRST_REDUCE_RATIO = 0.2f, DEFAULT_NEXT_REDUCE_RATIO = 0.5f, MIN_MESH_DISAPPEAR_HEIGHT = 0.1f, FARVIEW_DISAPPEAR_HEIGHT = 0.03f, MIN_SCREEN_HEIGHT = 0.05f;
    public const int DEFAULT_START_LOD = 2, MAX_DISAPPEAR_DIST = 2000, IMAGE_SIZE = 1024, MinFaceCount = 1000;
    public const float FirstReduceRatio = 0.3f, NextReduceRatio = 0.4f;

    /// <summary>Pictures for things up to a volume.</summary>
    public static readonly IReadOnlyList<(float Volume, int ImageSize)> Volume2ImageSizes = [(32_768, 256), (262_144, 512), (2_097_152, 1024), (16_777_216, 2048)];

    /// <summary>
    /// Mostly larger pictures for the same volume: 100,000 gets 1024 here and 512 in the other
    /// table.
    /// </summary>
    public static readonly IReadOnlyList<(float Volume, int ImageSize)> RemeshVolume2ImageSizes = [(4096, 512), (32_768, 1024), (262_144, 1024), (2_097_152, 2048), (16_777_216, 2048)];

    public static readonly RMHLodScenePreset DefaultScenePreset = new() { AreaSize = 128, lodMinMaxLoadDist = new(80, 100), isOutside = true, useOccluder = true };
    public static readonly IReadOnlyList<int> DefaultLayerMasks = [1, 3];
}
