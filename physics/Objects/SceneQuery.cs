/*
 * Asks the physics library whether two shapes overlap and returns direction and depth through the
 * out parameters. Overloads for Easy.Collider take its NonAlloc value first, and the library is
 * then given the id of that. The sphere and the capsule are plain numbers, so a shape can be tried
 * at a position without a collider of its own.
 */
using static VeltEngine.Physics.PhysicsLibrary;

namespace ZPhysx;

/// <summary>How deep one body is in another, and which way the first gets out.</summary>
public static class SceneQuery
{
    public static bool SphereComputePenetration(Vector3 position, float radius, NonAlloc.Collider collider, out Vector3 direction, out float depth) =>
        compute_penetration_sphere(position, radius, collider.GetId(), out direction, out depth);

    public static bool SphereComputePenetration(Vector3 position, float radius, Easy.Collider collider, out Vector3 direction, out float depth) =>
        SphereComputePenetration(position, radius, collider.GetValueCollider(), out direction, out depth);

    public static bool CapsuleComputePentration(Vector3 position, Quaternion rotation, float radius, float height, Easy.Collider collider, out Vector3 direction, out float depth) =>
        compute_penetration_capsule(position, rotation, radius, height, collider.GetValueCollider().GetId(), out direction, out depth);

    /// <summary>
    /// The order counts: direction belongs to the first collider, so swapping the two asks for the
    /// way out of the other one.
    /// </summary>
    public static bool ComputePenetration(NonAlloc.Collider first, NonAlloc.Collider second, out Vector3 direction, out float depth) =>
        compute_penetration_cc(first.GetId(), second.GetId(), out direction, out depth);

    public static bool ComputePenetration(Easy.Collider first, Easy.Collider second, out Vector3 direction, out float depth) =>
        ComputePenetration(first.GetValueCollider(), second.GetValueCollider(), out direction, out depth);
}
