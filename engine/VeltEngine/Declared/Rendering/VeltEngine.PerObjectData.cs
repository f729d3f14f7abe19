/*
 * Combinable bit flags: LightProbes | Lightmaps is 1 + 8 = 9.
 */
#pragma warning disable
using VeltEngine.Entities;
namespace VeltEngine;

[Flags] public enum PerObjectData { None = 0, LightProbes = 1, ReflectionProbes = 2, Lightmaps = 8, LightData = 16, MotionVectors = 32, OcclusionProbes = 256, ShadowMask = 1024 }
