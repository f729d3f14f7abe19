/*
 * A triangle mesh collider whose scale can be set through Changing(), but not read here.
 */
using ZPhysx.NonAlloc;

namespace ZPhysx.Easy;

public class TriangleMeshCollider(PhysxScene scene, ulong handle) : Collider(scene, handle)
{
    public Vector3 Scale { set => Changing().AsTriangleMesh().Scale = value; }

    public override ConcreteType GetConcreteType() => ConcreteType.TriangleMeshCollider;
}
