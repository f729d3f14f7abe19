/*
 * Casts and cylinder overlaps against a PhysxScene, passed on to the scene's own methods. The
 * casts fill in DefaultQueryTrigger for the caller, while the overlaps take a mask and a flag
 * instead. A cylinder is asked for as a convex mesh: Cylinder supplies one shared mesh and
 * CylinderScale stretches it to the wanted size.
 */
using ZPhysx.Easy;
using ZPhysx.Velt;

namespace ZPhysx;

public static partial class PhysxExt
{
    /// <summary>
    /// DefaultQueryTrigger is read from PhysicsSettings once, when PhysxExt is initialized, so a
    /// later change of that setting doesn't reach the casts.
    /// </summary>
    public static bool Raycast(PhysxScene? scene, Vector3 origin, Vector3 dir, int layerMask, float maxDistance, out RaycastHit hit) =>
        scene.Raycast(origin, dir, layerMask, maxDistance, DefaultQueryTrigger, out hit);

    public static bool Raycast(PhysxScene? scene, Vector3 origin, Vector3 dir, int layerMask, float maxDistance) =>
        Raycast(scene, origin, dir, layerMask, maxDistance, out _);

    public static bool SphereCast(PhysxScene? scene, Vector3 origin, Vector3 dir, int layerMask, float maxDistance, float radius, out RaycastHit hit) =>
        scene.SphereCast(origin, dir, layerMask, maxDistance, DefaultQueryTrigger, radius, out hit);

    public static bool CapsuleCast(PhysxScene? scene, Vector3 upperCenter, Vector3 lowerCenter, Vector3 dir, int layerMask, float maxDistance, float radius, out RaycastHit hit) =>
        scene.CapsuleCast(upperCenter, lowerCenter, dir, layerMask, maxDistance, DefaultQueryTrigger, radius, out hit);

    public static bool BoxCast(PhysxScene? scene, Vector3 center, Vector3 dir, int layerMask, float maxDistance, Vector3 halfExtents, Quaternion orientation, out RaycastHit hit) =>
        scene.BoxCast(center, dir, layerMask, maxDistance, DefaultQueryTrigger, halfExtents, orientation, out hit);

    public static bool CylinderOverlap(PhysxScene scene, Vector3 position, float radius, float height, Quaternion rotation, QueryMask mask, SceneQueryFlag queryFlag) =>
        scene.OverlapConvex(Cylinder, position, rotation, CylinderScale(radius, height), mask, queryFlag);

    public static int CylinderOverlap(PhysxScene scene, Vector3 position, float radius, float height, Quaternion rotation, QueryMask mask, SceneQueryFlag queryFlag, Span<Collider?> colliders) =>
        scene.OverlapConvex(Cylinder, position, rotation, CylinderScale(radius, height), mask, queryFlag, colliders);

    /// <summary>
    /// Asked anew by every overlap, so the mesh may be loaded at any time before the first one.
    /// Until then both overloads throw before the scene is asked.
    /// </summary>
    static ConvexMesh Cylinder => MeshColliderExt.StandardCylinder ?? throw new InvalidOperationException("StandardCylinder is not loaded");

    /// <summary>
    /// The axis of the mesh is y, so the radius scales x and z and the height scales y. For a mesh
    /// of radius 0.5 and height 2, say, a radius of 1 and a height of 3 give (2, 1.5, 2).
    /// </summary>
    static Vector3 CylinderScale(float radius, float height) =>
        new(radius / MeshColliderExt.StandardCylinderRadius, height / MeshColliderExt.StandardCylinderHeight, radius / MeshColliderExt.StandardCylinderRadius);
}
