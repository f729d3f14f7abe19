using ZPhysx.Easy;

namespace ZPhysx.Velt;

/// <summary>A manager that hears of the end of its objects.</summary>
public interface ISceneObjectRemoveProcessor
{
    void OnColliderRemove(PhysxScene scene, NonAlloc.Collider collider);
    void OnRigidActorRemove(PhysxScene scene, NonAlloc.RigidActor actor);
}
