namespace VeltEngine;

/// <summary>Whose shadows are drawn.</summary>
/// <param name="light">Its place among the visible lights.</param>
public struct ShadowDrawingSettings(CullingResults r, int light, CullingProjection kind)
{
    public CullingResults Results = r;
    public int Light = light;
    public CullingProjection Kind = kind;
    public ShadowSplitData Split;
    /// <summary>Only objects that share a rendering layer with the light cast.</summary>
    public bool TestRenderingLayers;
    /// <summary>The map is for the camera's view alone: whose shadow is known to fall elsewhere is left out.</summary>
    public bool OnlySeen;
    /// <summary>For a map that stays: it is cleared and drawn only when it would look different.</summary>
    public KeptDraws? Kept;
}
