using System.Diagnostics.CodeAnalysis;

namespace VeltEngine;

/// <summary>What a camera can see, for passes to change before they ask for it.</summary>
public struct CullingParameters
{
    public CullingOptions Options;
    public int CullingMask, MaxVisibleLights, PlaneCount;
    /// <summary>How far from the camera shadows reach. Casters may stand farther away.</summary>
    public float ShadowDistance;
    internal Camera Camera;
    /// <summary>The view is a light's: what is hidden from cameras only counts as well.</summary>
    internal bool ForShadows;
    /// <summary>Of shadows only those count that the camera sees.</summary>
    internal bool OnlySeenShadows;
    PlaneSet planes;

    /// <summary>A point p is inside when dot(normal, p) + distance is 0 or more. The first six: left, right, bottom, top, near, far.</summary>
    public readonly Plane GetPlane(int i) => planes[i];
    public void SetPlane(int i, Plane p) => planes[i] = p;

    [UnscopedRef] internal readonly ReadOnlySpan<Plane> Planes => planes;
}
