namespace VeltEngine;

public sealed partial class RenderContext
{
    public CullingResults Cull(ref CullingParameters p) => CullingResults.Of(p);

    /// <summary>Draws what a camera sees, as far as the filter lets it through, in order.</summary>
    public void DrawRenderers(CullingResults r, ref DrawingSettings d, ref FilteringSettings f) => DrawQueue.Draw(r, d, f);

    /// <summary>The masked parts of the state take the place of what the shaders say.</summary>
    public void DrawRenderers(CullingResults r, ref DrawingSettings d, ref FilteringSettings f, ref RenderStateBlock s)
    {
        Drawing.StateBlock = s;
        DrawQueue.Draw(r, d, f);
        Drawing.StateBlock = default;
    }

    /// <summary>Draws what casts the light's shadows with its pass for them, wherever it stands along the light.</summary>
    public void DrawShadows(ref ShadowDrawingSettings s) => ShadowCasters.Draw(s);
}
