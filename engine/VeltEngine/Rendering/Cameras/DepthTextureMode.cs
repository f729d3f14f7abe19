/*
 * Bits that combine with | in Camera.DepthTextures, which starts as None.
 */
namespace VeltEngine;

[Flags] public enum DepthTextureMode { None = 0, Depth = 1, DepthNormals = 2, MotionVectors = 4 }
