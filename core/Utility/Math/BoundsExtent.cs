using VeltEngine;

namespace Orvex.Utility.MathExt;

public static class BoundsExtent
{
    /// <summary>Whether the other box lies inside; it may touch the faces.</summary>
    public static bool Contains(this Bounds bounds, Bounds checkBounds) =>
        NoneAbove(checkBounds.Max, bounds.Max) && NoneAbove(bounds.Min, checkBounds.Min);

    /// <summary>Whether the box is smaller than the other along every axis.</summary>
    public static bool LessSize(this Bounds bounds, Bounds checkBounds)
    {
        Vector3 a = bounds.Size, b = checkBounds.Size;
        return a.X < b.X && a.Y < b.Y && a.Z < b.Z;
    }

    public static bool LessOrEqualSize(this Bounds bounds, Bounds checkBounds) => LessOrEqualSize(bounds, checkBounds.Size);
    public static bool LessOrEqualSize(this Bounds bounds, Vector3 size) => NoneAbove(bounds.Size, size);

    static bool NoneAbove(Vector3 a, Vector3 b) => a.X <= b.X && a.Y <= b.Y && a.Z <= b.Z;
}
