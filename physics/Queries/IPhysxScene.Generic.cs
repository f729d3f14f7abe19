namespace ZPhysx;

/// <summary>A scene that also tells who lies there, in its own kind of names. Gives the number of names written.</summary>
public interface IPhysxScene<TColliderHandle> : IPhysxScene
{
    int OverlapSphere(Vector3 position, float radius, QueryMask mask, SceneQueryFlag queryFlag, Span<TColliderHandle> hits);
    int OverlapBox(Vector3 position, Quaternion rotation, Vector3 halfSize, QueryMask mask, SceneQueryFlag queryFlag, Span<TColliderHandle> hits);
    int OverlapCapsule(Vector3 position, Quaternion rotation, float radius, float height, QueryMask mask, SceneQueryFlag queryFlag, Span<TColliderHandle> hits);
    int OverlapConvex(ConvexMesh convexMesh, Vector3 position, Quaternion rotation, Vector3 scale, QueryMask mask, SceneQueryFlag queryFlag, Span<TColliderHandle> hits);
}
