/*
 * Casts a capsule or a sphere and shortens the way so that a gap remains before the surface. Both
 * sweeps cast farther than asked, and KeepGap then decides whether the hit limits the motion. The
 * direction must be a unit vector, since distances are measured along it.
 */
using ZPhysx;

namespace Orvex.Physx.Character;

/// <summary>Sweeps that stop a little before what they hit.</summary>
static class SweepTestsWithPadding
{
    /// <summary>At a grazing hit the gap would need a long way back: so many times the padding at most.</summary>
    const float LongestBackOff = 5;

    public static void SweepTestCapsule(Vector3 lowerCenter, Vector3 upperCenter, float radius, Vector3 direction, float maxDistance, float padding, QueryMask collisionMask, out SweepResult result)
    {
        // KeepGap sets the hit flag only when something is in the way and relies on it being false
        // before.
        result = default;
        // The extra length finds surfaces beyond the end whose gap already begins within the way.
        var isHit = GeometryCasts.CapsuleCast(lowerCenter, upperCenter, radius, direction, maxDistance + padding * LongestBackOff, collisionMask, out result.hit, out result.startedWithOverlap);
        KeepGap(isHit, direction, maxDistance, padding, ref result);
    }

    public static void SweepTestSphere(Vector3 center, float radius, Vector3 direction, float maxDistance, float padding, QueryMask collisionMask, out SweepResult result)
    {
        result = default;
        var isHit = GeometryCasts.SphereCast(center, radius, direction, maxDistance + padding * LongestBackOff, collisionMask, out result.hit, out result.startedWithOverlap);
        KeepGap(isHit, direction, maxDistance, padding, ref result);
    }

    static void KeepGap(bool isHit, Vector3 direction, float maxDistance, float padding, ref SweepResult result)
    {
        result.safeDistance = maxDistance;
        if (!isHit)
            return;
        var backOff = padding * LongestBackOff;
        // The gap is measured along the normal, so a slanting hit needs a longer way back. With
        // padding 0.02, a closing of -1 gives 0.02, -0.5 gives 0.04, and -0.1 would give 0.2 but
        // is held at 0.1.
        if (Math.Dot(direction, result.hit.Normal) is var closing and < 0)
            backOff = MathF.Min(backOff, -padding / closing);
        var safe = result.hit.Distance - backOff;
        // The gap begins only after the wanted end, so the whole way is free, though the hit
        // record stays filled.
        if (safe > maxDistance)
            return;
        result.hasHit = true;
        // A start already inside the gap gives zero, never a way backwards.
        result.safeDistance = MathF.Max(safe, 0);
    }
}
