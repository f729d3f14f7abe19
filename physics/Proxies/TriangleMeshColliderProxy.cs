/*
 * Gives a scene object a triangle mesh collider, which follows later changes of scale through
 * Reshape.
 */
using ZPhysx.Easy;

namespace ZPhysx.Velt;

/// <summary>Always fixed in the world, and never a trigger.</summary>
public class TriangleMeshColliderProxy : MeshColliderProxy<TriangleMesh>
{
    internal override RigidBodyProxy? Body => null;

    /// <summary>
    /// Mesh must be set by now, as the ! checks nothing at run time.
    /// </summary>
    protected override Collider? Create(RigidActor? actor, Vector3 position, Quaternion rotation) =>
        actor.AddTriangleMeshCollider(Mesh!, WorldScale, position, rotation, Scenode.Layer, Scenode.Layer);

    protected override void Reshape() => ((TriangleMeshCollider?)GetColliderAllowNull())?.Scale = WorldScale;
}
