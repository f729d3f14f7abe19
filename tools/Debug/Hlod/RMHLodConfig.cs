using VeltEngine;

namespace Halvor.HLOD;

/// <summary>Settings of all proxies, and how size, distance and height on the screen belong together.</summary>
public sealed class RMHLodConfig
{
    public const float DefaultCullPercent = 0.9f, HLOD_SWITCH_SCREEN_HEIGHT = 0.25f, HLOD_MIN_SCREEN_HEIGHT = 0.03f;

    /// <summary>Heights on the screen count in units of which the whole has so many.</summary>
    public const int MaxScreenSize = 480;

    /// <summary>Of the camera, in degrees.</summary>
    public const float FOV = 47;

    public const float FarViewDist = 1500, MaxHLodDist = 150, MinHLodDist = 80, MinNextLodDist = 50;
    public const int MIN_SCREEN_SIZE = 25, MAX_LOD_COUNT = 5, MaxLodCount = 5;
    public const float NextDistScale = 0.67f, ReduceDistScale = 2.5f, RemeshDistScale = 1;

    // Of half the field of view, and what the height of an object is multiplied with.
    const float Tangent = 0.43481237f, HeightFactor = 1.1499213f;

    public int MinFaceCount = 1000;
    public float FirstReduceRatio = 0.3f, NextReduceRatio = 0.4f, FarviewReduceRatio = 0.1f;
    public (int Least, int Most) LowLvFaceCounts = (1000, 5000), MinLvFaceCounts = (5000, 10_000), HightLvFaceCounts = (10_000, 20_000);
    public int LowLvCount = 12, MiddleLvCount = 5, HightLvCount = 2;
    public float FirstLodDist = 80, NextLodDistScale = 1.2f;
    public int TotalHlodFaceCount = 150_000, FarViewFaceCount = 20_000, LodFaceCount = 280_000;

    /// <summary>Of the spheres that show from where on each level is seen.</summary>
    public static readonly IReadOnlyList<Color> LODColors =
    [
        new(0.4831376f, 0.6211768f, 0.0219608f), new(0.279216f, 0.4078432f, 0.5835296f), new(0.2070592f, 0.5333336f, 0.6556864f), new(0.5333336f, 0.16f, 0.0282352f),
        new(0.3827448f, 0.2886272f, 0.5239216f), new(0.8f, 0.4423528f, 0), new(0.4486272f, 0.4078432f, 0.050196f), new(0.7749016f, 0.6368624f, 0.0250984f),
    ];

    public static float GetDistScale(bool isRemesh) => isRemesh ? RemeshDistScale : ReduceDistScale;

    public static float GetScreenSize(float dist, float objSize, float distScale) =>
        Math.Max(Math.Min(objSize / Tangent * 0.5f / (dist * distScale), 1) * MaxScreenSize, 0);

    public static float GetDistByScreenSize(int screenSize, float objSize, float distScale) =>
        screenSize < 1 ? FarViewDist : objSize / Tangent * 0.5f * MaxScreenSize / distScale / screenSize;

    public static float GetObjMaxSize(Bounds bounds) => Math.Max(bounds.Size.X, Math.Max(bounds.Size.Y, bounds.Size.Z));

    /// <summary>From where something fills this share of the picture's height.</summary>
    public static float GetRelativeDistance(float relativeHeight, Bounds bounds, float distScale) => GetObjMaxSize(bounds) * HeightFactor / relativeHeight / distScale;

    /// <summary>The share of the picture's height that something fills from there.</summary>
    public static float GetHeightRelative(float distance, Bounds bounds, float distScale) => GetObjMaxSize(bounds) * HeightFactor / (distance * distScale);

    /// <summary>From where on the proxy is shown. The least distance holds over the greatest.</summary>
    public static float GetHLodSwitchDist(float objSize, float minHlodDist, float maxHlodDist)
    {
        var half = objSize * 0.5f;
        return half + Math.Max(Math.Min(half * 1.5f, maxHlodDist), minHlodDist);
    }
}
