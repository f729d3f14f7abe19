/*
 * Bits to combine with |; without ShadowCasters, CullingResults.CastsShadows is false for every
 * light.
 */
namespace VeltEngine;

[Flags] public enum CullingOptions { None = 0, Occlusion = 1, Lighting = 2, ReflectionProbes = 4, ShadowCasters = 8 }
