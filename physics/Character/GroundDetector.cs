/*
 * Finds the ground below a capsule with at most two sphere sweeps from its lower cap. The first
 * goes straight down; if what it meets is no floor, the second follows the slope with the reach
 * that is left. CheckFloorOnPoint judges a hit by its own normal and by a floor found above the
 * point. Awake has to run before DetectGround, as it sets the capsule and the mover whose floor
 * angle is used.
 */
using VeltEngine;
using ZPhysx;

namespace Orvex.Physx.Character;

/// <summary>Tells what a character stands on.</summary>
public sealed class GroundDetector : VeltBehaviour
{
    /// <summary>How far below the capsule it looks.</summary>
    public float tolerance = 0.05f;

    CharacterCapsule capsule = null!;
    CharacterMover mover = null!;

    /// <summary>False when there is nothing within reach.</summary>
    public bool DetectGround(out GroundInfo groundInfo)
    {
        groundInfo = default;
        var up = capsule.UpDirection;
        var minFloorUp = MathF.Cos(mover.maxFloorAngle * Mathf.Deg2Rad);
        var center = capsule.LowerHemisphereCenter;
        SweepTestsWithPadding.SweepTestSphere(center, capsule.radius, -up, tolerance, capsule.contactOffset, capsule.CollisionMask, out var first);
        if (!first.hasHit)
            return false;
        if (CheckFloorOnPoint(first.hit, up, minFloorUp, out var floorNormal))
        {
            groundInfo = Ground(first.hit, floorNormal, true);
            return true;
        }

        // It may rest on a slope with the floor just below: look along the slope as well.
        var left = tolerance - first.safeDistance;
        // With a tolerance of 0.05 and 0.01 used up by the first sweep, 0.04 is left for the way
        // along the slope.
        if (left >= 1e-4f)
        {
            MathUtils.CalculateSteepestDescentVector(first.hit.Normal, left, up, out var descent, out var length);
            if (float.IsFinite(length))
            {
                SweepTestsWithPadding.SweepTestSphere(center - up * first.safeDistance, capsule.radius, descent, length, capsule.contactOffset, capsule.CollisionMask, out var second);
                // A floor farther out than the radius is not below the capsule and doesn't count.
                if (second.hasHit && MathUtils.IsPointWithinDistanceFromLine(second.hit.Point, center, up, capsule.radius)
                    && CheckFloorOnPoint(second.hit, up, minFloorUp, out floorNormal))
                {
                    groundInfo = Ground(second.hit, floorNormal, true);
                    return true;
                }
            }
        }
        // The result is still true, since something is within reach; isOnFloor tells that it is no
        // floor.
        groundInfo = Ground(first.hit, first.hit.Normal, false);
        return true;
    }

    protected override void Awake()
    {
        capsule = GetComponent<CharacterCapsule>() ?? Scenode.AddComponent<CharacterCapsule>();
        mover = GetComponent<CharacterMover>() ?? Scenode.AddComponent<CharacterMover>();
    }

    /// <summary>
    /// CharacterMover.Move goes by tangentNormal, the hit's own, so on an edge it may start without
    /// a floor though isOnFloor is set.
    /// </summary>
    static GroundInfo Ground(in RaycastHit hit, Vector3 normal, bool isOnFloor) => new(hit.Point, normal, hit.Normal, PhysxExt.GetCollider(hit), isOnFloor);

    bool CheckFloorOnPoint(in RaycastHit hit, Vector3 up, float minFloorUp, out Vector3 floorNormal)
    {
        floorNormal = default;
        if (Math.Dot(hit.Normal, up) < 0)
            return false;
        var isBelowFloor = StepDetectionUtils.CheckFloorAbovePoint(hit.Point, capsule.radius, minFloorUp, up, capsule.CollisionMask, out var above);
        var isFloor = Math.Dot(hit.Normal, up) > minFloorUp;
        // If both are floors, the flatter one wins: with a hit normal that points up by 0.8 and
        // one above by 1, the one above is taken.
        if (isBelowFloor && (!isFloor || Math.Dot(up, above.Normal - hit.Normal) > 0))
            floorNormal = above.Normal;
        else if (isFloor)
            floorNormal = hit.Normal;
        return isBelowFloor || isFloor;
    }
}
