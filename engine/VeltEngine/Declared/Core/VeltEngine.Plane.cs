/*
 * Plane described by a normal and a distance, with queries for points and rays.
 */
#pragma warning disable
using System.Collections;
using System.Runtime.CompilerServices;
namespace VeltEngine;

public struct Plane(Vector3 normal, float distance)
{
    /// <summary>
    /// Kept as passed, without normalising, so the length of the normal is the caller's concern.
    /// </summary>
    public Vector3 Normal = normal;
    public float Distance = distance;
    public Plane(Vector3 normal, Vector3 point) : this(normal, 0f) { }
    public readonly float DistanceTo(Vector3 p) => throw null!;
    public readonly bool GetSide(Vector3 p) => throw null!;
    public readonly bool Raycast(Ray r, out float enter) => throw null!;
}
