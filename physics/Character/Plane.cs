namespace Orvex.Physx.Character;

/// <summary>The points p with dot(normal, p) = d.</summary>
readonly struct Plane(Vector3 normal, Vector3 point)
{
    readonly float d = Math.Dot(normal, point);

    /// <summary>Where the line from a to b meets it.</summary>
    public bool CheckLineIntersection(Vector3 a, Vector3 b, out Vector3 intersectionPoint)
    {
        float fromA = d - Math.Dot(normal, a), toB = Math.Dot(normal, b) - d;
        intersectionPoint = default;
        if (fromA != 0 && toB != 0 && fromA > 0 != toB > 0)
            return false;
        intersectionPoint = fromA == 0 ? a : toB == 0 ? b : a + (b - a) * (fromA / (fromA + toB));
        return true;
    }
}
