/*
 * Pushes a capsule out of overlapping colliders by repeated small moves. TryResolveCapsuleOverlap
 * tests the pose, collects the colliders there, lets TryGetSeparation merge their ways out into
 * one move, and tests again. The static arrays carry the colliders, directions and distances
 * between these steps and are overwritten in each pass, so two calls must not run at once.
 */
using ZPhysx;
using ZPhysx.Easy;

namespace Orvex.Physx.Character;

/// <summary>Gets a capsule out of what it is in, in a few passes. Main thread only.</summary>
static partial class OverlapResolver
{
    const int Passes = 3, MostColliders = 5;

    static readonly Collider?[] overlaps = new Collider?[MostColliders];
    static readonly Vector3[] directions = new Vector3[MostColliders];
    static readonly float[] distances = new float[MostColliders];

    public static bool TryResolveCapsuleOverlap(
        Vector3 position, Quaternion rotation, in CapsuleShapeInfo shape, float contactOffset, in QueryMask collisionMask, out Vector3 suggestedPosition)
    {
        // From the middle to the centre of each end sphere: height 1.8 and radius 0.3 give 0.9 -
        // 0.3 = 0.6.
        var up = new Vector3(0, shape.Height / 2 - shape.Radius, 0);
        Vector3 lower = rotation * (shape.Center - up), upper = rotation * (shape.Center + up);
        var testRadius = shape.Radius + CharacterCapsule.OverlapMargin;

        // Once it is in something, it leaves the usual gap.
        var inflated = shape.Inflated(contactOffset);
        suggestedPosition = position;
        for (var pass = 0; pass < Passes; pass++)
        {
            if (!OverlapUtils.CheckCapsuleOverlap(suggestedPosition + lower, suggestedPosition + upper, testRadius, collisionMask))
                return true;
            // The wider radius also finds colliders that are only near, so that the move out of
            // one keeps the gap to the others. The buffer limits a pass to five.
            var count = OverlapUtils.OverlapCapsule(suggestedPosition + lower, suggestedPosition + upper, inflated.Radius, overlaps, collisionMask);
            if (!TryGetSeparation(suggestedPosition, rotation, inflated, count, out var separation))
                break;
            suggestedPosition += separation;
            if (Math.IsCircaZero(separation))
                break;
        }
        // The loop tests before it moves, so the move of the last pass still needs this test. On
        // false the position is the last one tried, not a free one.
        return !OverlapUtils.CheckCapsuleOverlap(suggestedPosition + lower, suggestedPosition + upper, testRadius, collisionMask);
    }

    static bool TryGetSeparation(Vector3 position, Quaternion rotation, in CapsuleShapeInfo shape, int count, out Vector3 separation)
    {
        var found = 0;
        // The slot moves on only after a real penetration, so what a miss wrote is overwritten and
        // the first entries stay without holes.
        for (var i = 0; i < count; i++)
            if (OverlapUtils.Penetrates(position, rotation, shape, overlaps[i], out directions[found], out distances[found]))
                found++;
        separation = found == 1 ? directions[0] * distances[0] : default;
        if (found > 1)
        {
            separation = SeparationOfBestFitCalculator.GetSeparationOfBestFit(directions.AsSpan(0, found), distances.AsSpan(0, found));
            // Ways that nearly oppose each other can fit best far away; one pass goes no farther
            // than the radius.
            Math.ClampMagnitude(ref separation, shape.Radius);
        }
        return found > 0;
    }
}
