/*
 * Makes a convex collider from Mesh at WorldScale. MeshColliderProxy calls Create only when its
 * mesh is set, which is why Mesh needs no check here.
 */
using ZPhysx.Easy;

namespace ZPhysx.Velt;

public class ConvexColliderProxy : MeshColliderProxy<ConvexMesh>
{
    protected override Collider? Create(RigidActor? actor, Vector3 position, Quaternion rotation) =>
        actor.AddConvexCollider(Mesh!, WorldScale, position, rotation, Scenode.Layer, Scenode.Layer, IsTrigger);

    protected override void Reshape() => ((ConvexCollider?)GetColliderAllowNull())?.Scale = WorldScale;
}
