/*
 * Turns trigger events of the physics scene into calls on listener components. The user data of
 * the trigger collider, or of its actor, leads through Find to a proxy, and the listeners on the
 * scene object of that proxy are told about the other collider. The four public methods differ
 * only in where the user data comes from and in enter or exit; all of them end in Tell.
 */
using DAraz;
using VeltEngine;
using ZPhysx.Easy;

namespace ZPhysx.Velt;

public partial class ScenodePhysxManager
{
    /// <summary>
    /// Filled and emptied within one Tell, so that an event needs no new list.
    /// </summary>
    readonly List<ITriggerEnterListener> enterListeners_ = [];
    readonly List<ITriggerExitListener> exitListeners_ = [];

    public void ProcessTriggerEnter(PhysxScene scene, NonAlloc.Collider triggerCollider, NonAlloc.Collider otherCollider) =>
        TellEnter(triggerCollider.GetUserData(), scene, otherCollider);

    public void ProcessTriggerExit(PhysxScene scene, NonAlloc.Collider triggerCollider, NonAlloc.Collider otherCollider) =>
        TellExit(triggerCollider.GetUserData(), scene, otherCollider);

    public void ProcessTriggerEnter(PhysxScene scene, NonAlloc.RigidActor triggerActor, NonAlloc.Collider otherCollider) =>
        TellEnter(triggerActor.GetUserData(), scene, otherCollider);

    public void ProcessTriggerExit(PhysxScene scene, NonAlloc.RigidActor triggerActor, NonAlloc.Collider otherCollider) =>
        TellExit(triggerActor.GetUserData(), scene, otherCollider);

    void TellEnter(ulong trigger, PhysxScene scene, NonAlloc.Collider other) =>
        Tell(trigger, enterListeners_, scene, other, static (listener, collider) => listener.OnZTriggerEnter(collider));

    void TellExit(ulong trigger, PhysxScene scene, NonAlloc.Collider other) =>
        Tell(trigger, exitListeners_, scene, other, static (listener, collider) => listener.OnZTriggerExit(collider));

    void Tell<T>(ulong trigger, List<T> listeners, PhysxScene scene, NonAlloc.Collider other, Action<T, Collider> tell) where T : class
    {
        // Nobody is told when the user data leads to no proxy, the scene object is inactive or the
        // other collider cannot be had. That collider is asked for last, so the cheaper checks can
        // spare the call.
        if (Find(trigger) is not { } proxy || !proxy.Scenode.ActiveInHierarchy || scene.MakeCollider(other.Handle) is not { } collider)
            return;
        proxy.Scenode.GetComponents(listeners);
        foreach (var listener in listeners)
            try
            {
                // A disabled listener hears nothing. The try is inside the loop, so one that
                // throws is logged and the next ones still get their call.
                if (listener is Behaviour { Enabled: true })
                    tell(listener, collider);
            }
            catch (Exception e)
            {
                ZDebug.LogError(e);
            }
        listeners.Clear();
    }
}
