/*
 * Asks the native scene what a ray, a moving shape or a resting shape meets. Each question comes
 * in two forms: one answers yes or no, with the hit in the case of casts, and the other fills a
 * span that the caller provides and returns a number from the library. Casts deliver RaycastHit
 * values, overlaps bare 64-bit ones. Nothing is allocated here and the arguments go through
 * unchanged, so sizes and directions have to be right when they arrive.
 */
using VeltEngine.Physics;

namespace ZPhysx.NonAlloc;

public unsafe partial struct PhysxScene
{
    public readonly bool Raycast(in QueryCastInfo queryCastInfo, out RaycastHit hit) =>
        PhysicsLibrary.scene_raycast(Handle, queryCastInfo, out hit);

    public readonly int RaycastAll(in QueryCastInfo queryCastInfo, Span<RaycastHit> hits)
    {
        // The span is pinned so that the garbage collector can't move it while the library writes;
        // the pointer holds only inside this statement. The length goes along as the limit of what
        // fits. An empty span gives a null pointer and the length 0.
        fixed (RaycastHit* into = hits)
            return PhysicsLibrary.scene_raycastall(Handle, queryCastInfo, into, (uint)hits.Length);
    }

    public readonly bool SphereCast(in QueryCastInfo queryCastInfo, float radius, out RaycastHit hit) =>
        PhysicsLibrary.scene_spherecast(Handle, queryCastInfo, radius, out hit);

    public readonly int SphereCastAll(in QueryCastInfo queryCastInfo, float radius, Span<RaycastHit> hits)
    {
        fixed (RaycastHit* into = hits)
            return PhysicsLibrary.scene_spherecastall(Handle, queryCastInfo, radius, into, (uint)hits.Length);
    }

    /// <summary>
    /// halfSize runs from the center to the faces: (1, 1, 1) sweeps a box with edges of 2. The Size
    /// of a BoxCollider has to be halved first.
    /// </summary>
    public readonly bool BoxCast(in QueryCastInfo queryCastInfo, Vector3 halfSize, Quaternion orientation, out RaycastHit hit) =>
        PhysicsLibrary.scene_boxcast(Handle, queryCastInfo, halfSize, orientation, out hit);

    public readonly int BoxCastAll(in QueryCastInfo queryCastInfo, Vector3 halfSize, Quaternion orientation, Span<RaycastHit> hits)
    {
        fixed (RaycastHit* into = hits)
            return PhysicsLibrary.scene_boxcastall(Handle, queryCastInfo, halfSize, orientation, into, (uint)hits.Length);
    }

    /// <summary>
    /// The native call wants the orientation before the radius and height. Those two are both
    /// floats, so the compiler wouldn't notice if they were swapped.
    /// </summary>
    public readonly bool CapsuleCast(in QueryCastInfo queryCastInfo, float radius, float height, Quaternion orientation, out RaycastHit hit) =>
        PhysicsLibrary.scene_capsulecast(Handle, queryCastInfo, orientation, radius, height, out hit);

    public readonly int CapsuleCastAll(in QueryCastInfo queryCastInfo, float radius, float height, Quaternion orientation, Span<RaycastHit> hits)
    {
        fixed (RaycastHit* into = hits)
            return PhysicsLibrary.scene_capsulecastall(Handle, queryCastInfo, orientation, radius, height, into, (uint)hits.Length);
    }

    public readonly bool OverlapSphere(Vector3 position, float radius, QueryMask mask, SceneQueryFlag queryFlag) =>
        PhysicsLibrary.scene_ovlapsphere(Handle, position, radius, mask, queryFlag);

    /// <summary>
    /// The caller chooses the overload by passing a span or not; without one there is only a yes or
    /// no and nothing has to be stored.
    /// </summary>
    public readonly int OverlapSphere(Vector3 position, float radius, QueryMask mask, SceneQueryFlag queryFlag, Span<ulong> hits)
    {
        fixed (ulong* into = hits)
            return (int)PhysicsLibrary.scene_ovlapsphere_gethits(Handle, position, radius, mask, queryFlag, into, (uint)hits.Length);
    }

    public readonly bool OverlapBox(Vector3 position, Quaternion rotation, Vector3 halfSize, QueryMask mask, SceneQueryFlag queryFlag) =>
        PhysicsLibrary.scene_ovlapbox(Handle, position, rotation, halfSize, mask, queryFlag);

    public readonly int OverlapBox(Vector3 position, Quaternion rotation, Vector3 halfSize, QueryMask mask, SceneQueryFlag queryFlag, Span<ulong> hits)
    {
        fixed (ulong* into = hits)
            return (int)PhysicsLibrary.scene_ovlapbox_gethits(Handle, position, rotation, halfSize, mask, queryFlag, into, (uint)hits.Length);
    }

    public readonly bool OverlapCapsule(Vector3 position, Quaternion rotation, float radius, float height, QueryMask mask, SceneQueryFlag queryFlag) =>
        PhysicsLibrary.scene_ovlapcapsule(Handle, position, rotation, radius, height, mask, queryFlag);

    /// <summary>
    /// Here position and rotation come before radius and height, unlike in CapsuleCast, where the
    /// orientation is last.
    /// </summary>
    public readonly int OverlapCapsule(Vector3 position, Quaternion rotation, float radius, float height, QueryMask mask, SceneQueryFlag queryFlag, Span<ulong> hits)
    {
        fixed (ulong* into = hits)
            return (int)PhysicsLibrary.scene_ovlapcapsule_gethits(Handle, position, rotation, radius, height, mask, queryFlag, into, (uint)hits.Length);
    }

    /// <summary>
    /// The mesh is used through its native handle, and scale stretches it for this question alone.
    /// That lets one mesh serve many sizes, as the cylinder overlaps in PhysxExt do.
    /// </summary>
    public readonly bool OverlapConvex(ConvexMesh convexMesh, Vector3 position, Quaternion rotation, Vector3 scale, QueryMask mask, SceneQueryFlag queryFlag) =>
        PhysicsLibrary.scene_ovlapconvex(Handle, convexMesh.HandlePtr, position, rotation, scale, mask, queryFlag);

    public readonly int OverlapConvex(ConvexMesh convexMesh, Vector3 position, Quaternion rotation, Vector3 scale, QueryMask mask, SceneQueryFlag queryFlag, Span<ulong> hits)
    {
        // The library's count is cast to int to match the lengths of spans.
        fixed (ulong* into = hits)
            return (int)PhysicsLibrary.scene_ovlapconvex_gethits(Handle, convexMesh.HandlePtr, position, rotation, scale, mask, queryFlag, into, (uint)hits.Length);
    }
}
