/*
 * Asks the default scene twice with the same shape and layers: first whether the shape overlaps
 * something where it starts, then what it meets on its way.
 */
using ZPhysx;
using ZPhysx.Velt;

namespace Orvex.Physx.Character;

/// <summary>Casts that also tell whether the shape was in something from the start. They pass through triggers.</summary>
static class GeometryCasts
{
    public static bool SphereCast(Vector3 center, float radius, Vector3 direction, float maxDistance, QueryMask collisionMask, out RaycastHit hit, out bool hasInitialOverlap)
    {
        var scene = PhysxContext.DefaultScene;
        // The return value speaks for the cast alone, so a caller that must not start inside
        // something has to look at this too.
        hasInitialOverlap = scene.OverlapSphere(center, radius, collisionMask, false);
        return scene.SphereCast(center, direction, collisionMask, maxDistance, false, radius, out hit);
    }

    public static bool CapsuleCast(Vector3 lowerCenter, Vector3 upperCenter, float radius, Vector3 direction, float maxDistance, QueryMask collisionMask, out RaycastHit hit, out bool hasInitialOverlap)
    {
        var scene = PhysxContext.DefaultScene;
        hasInitialOverlap = scene.OverlapCapsule(upperCenter, lowerCenter, radius, collisionMask, false);
        return scene.CapsuleCast(upperCenter, lowerCenter, direction, collisionMask, maxDistance, false, radius, out hit);
    }
}
