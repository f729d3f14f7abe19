using Orvex.Utility.Quality;

namespace Halvor.Rendering;

/// <summary>How far and how fine the kept shadows are.</summary>
[Serializable]
public sealed class CachedShadowSettings
{
    /// <summary>Texels along a side of each square.</summary>
    public ECascadeResolution cascadeResolution = ECascadeResolution.HIGH_512;
    /// <summary>What stands still is in all squares, what moves in the near ones.</summary>
    public LayerMask staticLayerMask, dynamicLayerMask;
    /// <summary>A far square is drawn in so many frames, each with what has one of the first rendering layers; 0 in one go.</summary>
    public uint delayDrawCacheFrame = 5;
    /// <summary>Metres along a side of the first square. Each is twice as wide as the one before.</summary>
    public int firstShadowmapRange = 32;
    /// <summary>Degrees that the sun may turn before far squares are drawn anew.</summary>
    public float angleOffset = 1;
    public int numOfCascade = 7;
    /// <summary>So many squares follow the player.</summary>
    public int realtimeCascade = 1;
    public float strength = 1;
    /// <summary>In texels.</summary>
    public float depthBias = 1, normalBias = 1;
    public bool isSoftShadow;
    /// <summary>The player's shadow has a finer map of its own.</summary>
    public bool renderPlayerShadow = true;
}
