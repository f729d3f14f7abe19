/*
 * Casts rays and spheres into the physics scene and hands the result over as a CamrigHit. Both
 * casts have two ways: one asks for the nearest hit alone, the other gathers hits into a buffer on
 * the stack and lets TellFirst pass over those with the ignored tag.
 */
using VeltEngine.Camrig;
using ZPhysx;

namespace Orvex.ZGame;

// What stands in the camera's way.
partial class CameraManager
{
    const int MostIgnored = 16;

    static bool Raycast(Vector3 origin, Vector3 direction, float distance, int layerMask, string ignoreTag, out CamrigHit hit)
    {
        if (ignoreTag is "")
            return Tell(PhysxExt.Raycast(ZPhysics.Scene, origin, direction, layerMask, distance, out var nearest), nearest, out hit);
        Span<RaycastHit> hits = stackalloc RaycastHit[MostIgnored];
        // Cut to the number found, so that unused places in the buffer are not taken for hits.
        return TellFirst(hits[..ZPhysics.RaycastAllSorted(origin, direction, layerMask, distance, false, hits)], ignoreTag, out hit);
    }

    static bool SphereCast(Vector3 origin, float radius, Vector3 direction, float distance, int layerMask, string ignoreTag, out CamrigHit hit)
    {
        if (ignoreTag is "")
            return Tell(PhysxExt.SphereCast(ZPhysics.Scene, origin, direction, layerMask, distance, radius, out var nearest), nearest, out hit);
        Span<RaycastHit> hits = stackalloc RaycastHit[MostIgnored];
        return TellFirst(hits[..ZPhysics.SphereCastAll(origin, direction, layerMask, distance, radius, hits)], ignoreTag, out hit);
    }

    /// <summary>
    /// Takes the hits in the order given and does not sort them. One without a collider has no tag
    /// to compare and counts as an obstacle.
    /// </summary>
    static bool TellFirst(ReadOnlySpan<RaycastHit> hits, string ignoreTag, out CamrigHit hit)
    {
        foreach (ref readonly var found in hits)
            if (PhysxExt.GetCollider(found) is not { } collider || !PhysxExt.CompareTag(collider, ignoreTag))
                return Tell(true, found, out hit);
        return Tell(false, default, out hit);
    }

    /// <summary>
    /// Fills the hit even on a miss, then with zeros; read it only when the result is true.
    /// </summary>
    static bool Tell(bool isHit, in RaycastHit found, out CamrigHit hit)
    {
        hit = new(found.Point, found.Normal, found.Distance);
        return isHit;
    }
}
