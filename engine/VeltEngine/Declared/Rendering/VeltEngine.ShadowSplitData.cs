/*
 * Filled by the CullingResults shadow methods, then copied into ShadowDrawingSettings.Split before
 * drawing.
 */
#pragma warning disable
using VeltEngine.Entities;
namespace VeltEngine;

public struct ShadowSplitData { public int PlaneCount; public Vector4 CullingSphere; public float CascadeBlend; public readonly Plane GetPlane(int i) => throw null!; public void SetPlane(int i, Plane p) => throw null!; }
