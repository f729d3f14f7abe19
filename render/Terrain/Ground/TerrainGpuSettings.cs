namespace Halvor.Rendering;

/// <summary>How the ground is divided, and what of it is left out.</summary>
[Serializable]
public sealed class TerrainGpuSettings
{
    /// <summary>Edges meet those of coarser neighbours.</summary>
    public bool seamLess = true;
    public bool frustumCullEnabled = true;
    public bool hizCullEnabled = true;
    public bool useMainCameraCull = true;
    /// <summary>For developers: boxes round the pieces, or their edges, in place of the ground.</summary>
    public bool patchBoundsDebug, showWireFrame;
    public float hizDepthBias = 0.0005f;
    /// <summary>Metres that every piece is thought higher and lower than it is.</summary>
    public int boundsHeightRedundance = 1;
    /// <summary>A part is divided from so many of its own sides on.</summary>
    public float distanceEvaluation = 0.75f;
}
