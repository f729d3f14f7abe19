/*
 * Input for RenderContext.DrawShadows; the constructor leaves Split at its default, so assign it
 * separately.
 */
#pragma warning disable
using VeltEngine.Entities;
namespace VeltEngine;

public struct ShadowDrawingSettings(CullingResults r, int light, CullingProjection kind) { public CullingResults Results = r; public int Light = light; public CullingProjection Kind = kind; public ShadowSplitData Split; public bool TestRenderingLayers; }
