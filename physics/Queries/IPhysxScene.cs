/*
 * Lists the spatial queries a scene must answer. Casts take ray, mask, range and flags in one
 * QueryCastInfo, with the moving shape beside it, while overlaps take a resting shape and only say
 * yes or no. PhysxSceneExtension builds these arguments from looser ones and deals with a null
 * scene.
 */
namespace ZPhysx;

/// <summary>A scene that can be asked what lies where. Nothing waits for a step that runs.</summary>
public interface IPhysxScene
{
    bool Raycast(in QueryCastInfo queryCastInfo, out RaycastHit hit);
    /// <summary>
    /// The caller owns the buffer, and its length bounds how many hits can be stored.
    /// </summary>
    int RaycastAll(in QueryCastInfo queryCastInfo, Span<RaycastHit> hits);
    bool SphereCast(in QueryCastInfo queryCastInfo, float radius, out RaycastHit hit);
    int SphereCastAll(in QueryCastInfo queryCastInfo, float radius, Span<RaycastHit> hits);
    bool BoxCast(in QueryCastInfo queryCastInfo, Vector3 halfSize, Quaternion orientation, out RaycastHit hit);
    int BoxCastAll(in QueryCastInfo queryCastInfo, Vector3 halfSize, Quaternion orientation, Span<RaycastHit> hits);
    /// <summary>
    /// PhysxSceneExtension passes the height with both caps included, and an orientation that turns
    /// the X axis onto the capsule's axis.
    /// </summary>
    bool CapsuleCast(in QueryCastInfo queryCastInfo, float radius, float height, Quaternion orientation, out RaycastHit hit);
    int CapsuleCastAll(in QueryCastInfo queryCastInfo, float radius, float height, Quaternion orientation, Span<RaycastHit> hits);
    bool OverlapSphere(Vector3 position, float radius, QueryMask mask, SceneQueryFlag queryFlag);
    bool OverlapBox(Vector3 position, Quaternion rotation, Vector3 halfSize, QueryMask mask, SceneQueryFlag queryFlag);
    bool OverlapCapsule(Vector3 position, Quaternion rotation, float radius, float height, QueryMask mask, SceneQueryFlag queryFlag);
    bool OverlapConvex(ConvexMesh convexMesh, Vector3 position, Quaternion rotation, Vector3 scale, QueryMask mask, SceneQueryFlag queryFlag);
}
