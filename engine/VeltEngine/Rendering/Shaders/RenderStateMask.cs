/*
 * One bit per state group of RenderStateBlock, combined with bitwise or.
 */
namespace VeltEngine;

[Flags] public enum RenderStateMask { None = 0, Blend = 1, Raster = 2, Depth = 4, Stencil = 8 }
