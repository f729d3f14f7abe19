using PhysxScene = ZPhysx.Easy.PhysxScene;

namespace ZPhysx.Velt;

/// <summary>A manager that hears who comes into the triggers of its objects, and who leaves.</summary>
public interface ITriggerProcessor
{
    void ProcessTriggerEnter(PhysxScene scene, NonAlloc.Collider triggerCollider, NonAlloc.Collider otherCollider);
    void ProcessTriggerExit(PhysxScene scene, NonAlloc.Collider triggerCollider, NonAlloc.Collider otherCollider);

    // The trigger is part of a body that can move.
    void ProcessTriggerEnter(PhysxScene scene, NonAlloc.RigidActor triggerActor, NonAlloc.Collider otherCollider);
    void ProcessTriggerExit(PhysxScene scene, NonAlloc.RigidActor triggerActor, NonAlloc.Collider otherCollider);
}
