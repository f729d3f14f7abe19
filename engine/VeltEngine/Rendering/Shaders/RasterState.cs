/*
 * Joins face culling with a constant and a slope-dependent depth offset.
 */
namespace VeltEngine;

public record struct RasterState(CullMode Cull, float DepthBias, float SlopeBias);
