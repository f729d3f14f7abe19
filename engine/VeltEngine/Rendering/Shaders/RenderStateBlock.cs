/*
 * Bundles render states with flags naming them; StencilRef has no flag.
 */
namespace VeltEngine;

public struct RenderStateBlock { public RenderStateMask Mask; public DepthState Depth; public StencilState Stencil; public int StencilRef; public BlendState Blend; public RasterState Raster; }
