/*
 * Input to RenderContext.Cull, passed by ref; as a struct, plain assignment copies its fields.
 */
#pragma warning disable
using VeltEngine.Entities;
namespace VeltEngine;

public struct CullingParameters { public CullingOptions Options; public int CullingMask, MaxVisibleLights, PlaneCount; public float ShadowDistance; public readonly Plane GetPlane(int i) => throw null!; public void SetPlane(int i, Plane p) => throw null!; }
