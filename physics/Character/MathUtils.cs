using ZPhysx;

namespace Orvex.Physx.Character;

static class MathUtils
{
    /// <summary>The steepest way down a plane, and how far one goes on it to come down by a distance.</summary>
    public static void CalculateSteepestDescentVector(Vector3 planeNormal, float downwardDistance, Vector3 upDirection, out Vector3 descentDirection, out float descentLenght)
    {
        descentDirection = Math.Normalized(planeNormal * Math.Dot(planeNormal, upDirection) - upDirection);
        descentLenght = downwardDistance / -Math.Dot(descentDirection, upDirection);
    }

    public static bool IsPointWithinDistanceFromLine(Vector3 point, Vector3 linePoint, Vector3 lineDirection, float distance) =>
        Math.ProjectOnPlane(point - linePoint, lineDirection).SquaredLength <= distance * distance;

    /// <summary>Stretches a vector along itself until it goes as far up as the target does.</summary>
    public static bool TryResizeToTargetVerticalComponent(Vector3 v, Vector3 target, Vector3 upDirection, out Vector3 resized)
    {
        var up = Math.Dot(v, upDirection);
        resized = Math.IsCircaZero(up) ? default : v * (Math.Dot(target, upDirection) / up);
        return !Math.IsCircaZero(up);
    }

    public static QueryMask BitAnd(QueryMask mask1, QueryMask mask2) =>
        new(mask1.Word0 & mask2.Word0, mask1.Word1 & mask2.Word1, mask1.Word2 & mask2.Word2, mask1.Word3 & mask2.Word3);

    public static bool MaskEquals(QueryMask mask1, QueryMask mask2) =>
        (mask1.Word0, mask1.Word1, mask1.Word2, mask1.Word3) == (mask2.Word0, mask2.Word1, mask2.Word2, mask2.Word3);
}
