using System.Runtime.CompilerServices;

namespace VeltEngine;

/// <summary>What a camera can see, for passes to change before they ask for it.</summary>
public struct CullingParameters
{
    const int MostPlanes = 10;

    [InlineArray(MostPlanes)]
    struct Planes { Plane first; }

    public int CullingMask, PlaneCount;
    internal Camera Camera;
    Planes planes;

    /// <summary>A point p is inside when dot(normal, p) + distance is 0 or more. The first six: left, right, bottom, top, near, far.</summary>
    public readonly Plane GetPlane(int i) => planes[i];
    public void SetPlane(int i, Plane p) => planes[i] = p;

    internal readonly bool Sees(in Bounds b)
    {
        for (var i = 0; i < PlaneCount; i++)
        {
            var (n, e) = (planes[i].Normal, b.Extents);
            if (planes[i].DistanceTo(b.Center) + MathF.Abs(n.X) * e.X + MathF.Abs(n.Y) * e.Y + MathF.Abs(n.Z) * e.Z < 0)
                return false;
        }
        return true;
    }
}
