using VeltEngine;
using VeltEngine.Camrig;
using ZPhysx;

namespace Orvex.ZGame;

// What stands in the camera's way.
partial class CameraManager
{
    static bool Raycast(Vector3 origin, Vector3 direction, float distance, int layerMask, string ignoreTag, out CamrigHit hit) =>
        Tell(ZPhysics.CheckCollideRayCast(origin, direction, layerMask, distance, out var found), found, out hit);

    static bool SphereCast(Vector3 origin, float radius, Vector3 direction, float distance, int layerMask, string ignoreTag, out CamrigHit hit) =>
        Tell(PhysxExt.SphereCast(ZPhysics.Scene, origin, direction, layerMask, distance, radius, out var found), found, out hit);

    static bool Tell(bool isHit, in RaycastHit found, out CamrigHit hit)
    {
        hit = new(found.Point, found.Normal, found.Distance);
        return isHit;
    }
}
