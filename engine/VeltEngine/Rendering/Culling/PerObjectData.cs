namespace VeltEngine;

/// <summary>What a pass wants to know of each object. All of it is there anyway, or the same for every object.</summary>
[Flags] public enum PerObjectData { None = 0, LightProbes = 1, ReflectionProbes = 2, Lightmaps = 8, LightData = 16, MotionVectors = 32, OcclusionProbes = 256, ShadowMask = 1024 }
