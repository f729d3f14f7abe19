/*
 * Each channel has its own bit, so Uv1 with Normal is 9.
 */
namespace VeltEngine;

[Flags] public enum ShaderChannels { None = 0, Uv1 = 1, Uv2 = 2, Uv3 = 4, Normal = 8, Tangent = 16 }
