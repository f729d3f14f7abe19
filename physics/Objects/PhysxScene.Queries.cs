/*
 * Asks the scene what a ray, a moving shape or a resting shape meets. Casts go straight to the
 * value scene and give RaycastHit values. An overlap either answers yes or no, or collects handles
 * in a buffer on the stack, which Name then turns into Collider objects in the caller's span.
 * Nothing here calls EnsureNotSimulating, so a query does not end a step that was begun.
 */
namespace ZPhysx.Easy;

public partial class PhysxScene
{
    public bool Raycast(in QueryCastInfo queryCastInfo, out RaycastHit hit) => scene.Raycast(queryCastInfo, out hit);
    /// <summary>
    /// The caller's span is the only room for hits; the return value comes from the value scene
    /// unchanged.
    /// </summary>
    public int RaycastAll(in QueryCastInfo queryCastInfo, Span<RaycastHit> hits) => scene.RaycastAll(queryCastInfo, hits);

    public bool SphereCast(in QueryCastInfo queryCastInfo, float radius, out RaycastHit hit) => scene.SphereCast(queryCastInfo, radius, out hit);
    public int SphereCastAll(in QueryCastInfo queryCastInfo, float radius, Span<RaycastHit> hits) => scene.SphereCastAll(queryCastInfo, radius, hits);

    /// <summary>
    /// Takes half the edges, unlike BoxCollider.Size: a box of size (2, 4, 6) is cast with (1, 2,
    /// 3).
    /// </summary>
    public bool BoxCast(in QueryCastInfo queryCastInfo, Vector3 halfSize, Quaternion orientation, out RaycastHit hit) => scene.BoxCast(queryCastInfo, halfSize, orientation, out hit);
    public int BoxCastAll(in QueryCastInfo queryCastInfo, Vector3 halfSize, Quaternion orientation, Span<RaycastHit> hits) => scene.BoxCastAll(queryCastInfo, halfSize, orientation, hits);

    public bool CapsuleCast(in QueryCastInfo queryCastInfo, float radius, float height, Quaternion orientation, out RaycastHit hit) => scene.CapsuleCast(queryCastInfo, radius, height, orientation, out hit);
    public int CapsuleCastAll(in QueryCastInfo queryCastInfo, float radius, float height, Quaternion orientation, Span<RaycastHit> hits) => scene.CapsuleCastAll(queryCastInfo, radius, height, orientation, hits);

    /// <summary>
    /// For a plain yes or no, without a handle buffer and without making Collider objects.
    /// </summary>
    public bool OverlapSphere(Vector3 position, float radius, QueryMask mask, SceneQueryFlag queryFlag) => scene.OverlapSphere(position, radius, mask, queryFlag);

    public int OverlapSphere(Vector3 position, float radius, QueryMask mask, SceneQueryFlag queryFlag, Span<Collider?> hits)
    {
        // One handle of 8 bytes for each place in hits, so 1,000 places take 8,000 bytes of stack.
        // Keep the span to what the stack can bear, above all on threads with a small one.
        Span<ulong> handles = stackalloc ulong[hits.Length];
        // The count cuts the buffer down to the handles that were written, so Name never sees the
        // unused rest.
        return Name(handles[..scene.OverlapSphere(position, radius, mask, queryFlag, handles)], hits);
    }

    public bool OverlapBox(Vector3 position, Quaternion rotation, Vector3 halfSize, QueryMask mask, SceneQueryFlag queryFlag) => scene.OverlapBox(position, rotation, halfSize, mask, queryFlag);

    /// <summary>
    /// Works with half the edges, as BoxCast does, and fills hits by way of Name like the sphere
    /// overlap.
    /// </summary>
    public int OverlapBox(Vector3 position, Quaternion rotation, Vector3 halfSize, QueryMask mask, SceneQueryFlag queryFlag, Span<Collider?> hits)
    {
        Span<ulong> handles = stackalloc ulong[hits.Length];
        return Name(handles[..scene.OverlapBox(position, rotation, halfSize, mask, queryFlag, handles)], hits);
    }

    public bool OverlapCapsule(Vector3 position, Quaternion rotation, float radius, float height, QueryMask mask, SceneQueryFlag queryFlag) => scene.OverlapCapsule(position, rotation, radius, height, mask, queryFlag);

    public int OverlapCapsule(Vector3 position, Quaternion rotation, float radius, float height, QueryMask mask, SceneQueryFlag queryFlag, Span<Collider?> hits)
    {
        Span<ulong> handles = stackalloc ulong[hits.Length];
        return Name(handles[..scene.OverlapCapsule(position, rotation, radius, height, mask, queryFlag, handles)], hits);
    }

    public bool OverlapConvex(ConvexMesh convexMesh, Vector3 position, Quaternion rotation, Vector3 scale, QueryMask mask, SceneQueryFlag queryFlag) => scene.OverlapConvex(convexMesh, position, rotation, scale, mask, queryFlag);

    /// <summary>
    /// Takes the mesh itself and a scale, so no collider of that shape has to be in the scene.
    /// </summary>
    public int OverlapConvex(ConvexMesh convexMesh, Vector3 position, Quaternion rotation, Vector3 scale, QueryMask mask, SceneQueryFlag queryFlag, Span<Collider?> hits)
    {
        Span<ulong> handles = stackalloc ulong[hits.Length];
        return Name(handles[..scene.OverlapConvex(convexMesh, position, rotation, scale, mask, queryFlag, handles)], hits);
    }

    /// <summary>
    /// Fills into from the front and returns how many handles there were. An entry is null where
    /// MakeCollider finds no object, and it still counts, so check each one. Places past the count
    /// keep what they held before: with 3 handles and 8 places, the last 5 are untouched.
    /// </summary>
    int Name(ReadOnlySpan<ulong> handles, Span<Collider?> into)
    {
        for (var i = 0; i < handles.Length; i++)
            into[i] = this.MakeCollider(handles[i]);
        return handles.Length;
    }
}
