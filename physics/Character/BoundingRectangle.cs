/*
 * Limits the search for a floor to a rectangle: the step-down loop asks it whether the capsule is
 * still inside and where a slide crosses the border.
 */
namespace Orvex.Physx.Character;

/// <summary>A rectangle seen from above, without ends up and down.</summary>
struct BoundingRectangle
{
    public Vector3 center, forwardDirection, rightDirection;

    /// <summary>Half lengths.</summary>
    public float forwardExtent, rightExtent;

    public readonly bool IsPointInside(Vector3 point) =>
        MathF.Abs(Math.Dot(point - center, forwardDirection)) <= forwardExtent && MathF.Abs(Math.Dot(point - center, rightDirection)) <= rightExtent;

    public readonly bool CheckLineIntersectionFromInsideToOutside(Vector3 a, Vector3 b, out Vector3 intersectionPoint)
    {
        var way = MathF.Min(Crossing(a, b, forwardDirection, forwardExtent), Crossing(a, b, rightDirection, rightExtent));
        intersectionPoint = way <= 1 ? a + (b - a) * way : default;
        return way <= 1;
    }

    /// <summary>
    /// Gives the part of the way from a to b at which it passes the side it moves towards, or
    /// infinity if it doesn't get there. From 1 to 5 along the direction with an extent of 2: (2 -
    /// 1) / 4 = 0.25.
    /// </summary>
    readonly float Crossing(Vector3 a, Vector3 b, Vector3 direction, float extent)
    {
        var along = Math.Dot(b - a, direction);
        if (along == 0)
            return float.PositiveInfinity;
        var way = ((along > 0 ? extent : -extent) - Math.Dot(a - center, direction)) / along;
        return way is >= 0 and <= 1 ? way : float.PositiveInfinity;
    }
}
