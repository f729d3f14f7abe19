/*
 * Box stored as a centre and half-size, from which size, minimum and maximum are other views.
 */
#pragma warning disable
using System.Collections;
using System.Runtime.CompilerServices;
namespace VeltEngine;

public struct Bounds(Vector3 center, Vector3 size)
{
    /// <summary>
    /// A size of (2, 4, 6) becomes Extents (1, 2, 3), so do not assign a full size here.
    /// </summary>
    public Vector3 Center = center, Extents = size * 0.5f;
    public Vector3 Size { readonly get => throw null!; set => throw null!; }
    public Vector3 Min { readonly get => throw null!; set => throw null!; } public Vector3 Max { readonly get => throw null!; set => throw null!; }
    public void Encapsulate(Vector3 p) => throw null!;
    public void Encapsulate(Bounds b) => throw null!;
    public void Expand(float size) => throw null!;
    public readonly bool Contains(Vector3 p) => throw null!;
    public readonly bool Intersects(Bounds b) => throw null!;
    /// <summary>
    /// The distance comes through the out parameter; use it when the result is true.
    /// </summary>
    public readonly bool IntersectRay(Ray r, out float distance) => throw null!;
    public readonly Vector3 ClosestPoint(Vector3 p) => throw null!;
}
