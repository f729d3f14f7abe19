/*
 * Asks the default scene what a capsule overlaps and how it gets out of a single collider. The two
 * scene queries take the centres of the end spheres, while Penetrates takes the pose and shape of
 * the whole capsule. GetSeparationDirectionAverage builds on Penetrates and expects the colliders
 * of an earlier OverlapCapsule call.
 */
using ZPhysx;
using ZPhysx.Easy;
using ZPhysx.Velt;

namespace Orvex.Physx.Character;

static class OverlapUtils
{
    /// <summary>
    /// The scene takes the upper centre first, these methods the lower one.
    /// </summary>
    public static bool CheckCapsuleOverlap(Vector3 lowerCenter, Vector3 upperCenter, float radius, in QueryMask collisionMask) =>
        PhysxContext.DefaultScene.OverlapCapsule(upperCenter, lowerCenter, radius, collisionMask, false);

    public static int OverlapCapsule(Vector3 lowerCenter, Vector3 upperCenter, float radius, Span<Collider?> overlaps, in QueryMask collisionMask) =>
        PhysxContext.DefaultScene.OverlapCapsule(upperCenter, lowerCenter, radius, collisionMask, false, overlaps);

    /// <summary>The mean of all directions that lead out: short where they lead against each other.</summary>
    public static Vector3 GetSeparationDirectionAverage(Vector3 position, Quaternion rotation, in CapsuleShapeInfo shapeInfo, int overlapCount, ReadOnlySpan<Collider?> overlaps)
    {
        // The margin lets colliders count that the bare shape only just touches.
        var shape = shapeInfo.Inflated(CharacterCapsule.OverlapMargin);
        var sum = Vector3.Zero;
        var count = 0;
        // The count is cut to the buffer, so a larger one cannot read past its end.
        foreach (var collider in overlaps[..System.Math.Min(overlapCount, overlaps.Length)])
            if (Penetrates(position, rotation, shape, collider, out var direction, out _))
            {
                sum += direction;
                count++;
            }
        // Directions (1,0,0) and (0,1,0) give (0.5,0.5,0), which is not a unit vector. Zero means
        // either that nothing is penetrated or that the directions cancel out.
        return count > 0 ? sum / count : default;
    }

    public static bool Penetrates(Vector3 position, Quaternion rotation, in CapsuleShapeInfo shape, Collider? collider, out Vector3 direction, out float depth)
    {
        (direction, depth) = (default, 0);
        // An empty slot counts as no penetration and leaves direction and depth at zero.
        return collider != null && SceneQuery.CapsuleComputePentration(
            shape.TranslatePosition(position, rotation), CapsuleShapeInfo.TranslateRotation(rotation), shape.Radius, shape.Height, collider, out direction, out depth);
    }
}
