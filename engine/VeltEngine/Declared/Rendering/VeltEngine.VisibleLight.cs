/*
 * Value-type record of one light; changing a copy leaves the source entry unchanged.
 */
#pragma warning disable
using VeltEngine.Entities;
namespace VeltEngine;

public struct VisibleLight { public int LightId; public readonly Light? Light => throw null!; public LightType Type; public Color FinalColor; public Matrix4x4 LocalToWorld; public float Range, SpotAngle; }
