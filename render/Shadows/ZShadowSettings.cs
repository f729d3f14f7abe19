namespace Halvor.Rendering;

/// <summary>How the sun's shadows near the camera are drawn.</summary>
[Serializable]
public sealed class ZShadowSettings
{
    public float shadowDistance;
    /// <summary>Texels along one side of a cascade's square.</summary>
    public int shadowmapResolution;
    public int cascadesCount;
    /// <summary>Where the nearer of two cascades ends, as a share of the distance.</summary>
    public float cascadesSplit2;
    public Vector2 cascadesSplit3;
    /// <summary>In texels of the map.</summary>
    public float shadowDepthBias, shadowNormalBias;
    public bool supportsSoftShadows;
    /// <summary>Cascades take turns instead of being drawn in every frame.</summary>
    public bool useDiffFrameUpdate;
    /// <summary>After how many frames each is drawn again.</summary>
    public int[] cascadesUpdateConfig = [2, 4, 6];
    public int maxUpdateCount = 1;
    public float maxLimitAngle = 5;
}
