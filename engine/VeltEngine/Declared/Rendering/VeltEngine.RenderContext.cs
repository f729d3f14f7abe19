/*
 * Drives a frame: set up the camera, cull, draw from the culling results, then submit.
 */
#pragma warning disable
using VeltEngine.Entities;
namespace VeltEngine;

public sealed class RenderContext
{
    public void Execute(CommandList c) => throw null!;
    public void Submit() => throw null!;
    public void SetupCamera(Camera c) => throw null!;
    public CullingResults Cull(ref CullingParameters p) => throw null!;
    public void DrawRenderers(CullingResults r, ref DrawingSettings d, ref FilteringSettings f) => throw null!;
    /// <summary>
    /// Same draw with an added RenderStateBlock; the settings are passed by ref, so use variables.
    /// </summary>
    public void DrawRenderers(CullingResults r, ref DrawingSettings d, ref FilteringSettings f, ref RenderStateBlock s) => throw null!;
    public void DrawShadows(ref ShadowDrawingSettings s) => throw null!;
}
