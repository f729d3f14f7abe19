/*
 * Keeps an enter and an exit listener for each trigger in a slot of eventAttaches_, and finds the
 * slot again through the trigger's user data. The Register methods go through Attach, which
 * allocates the slot on first use and has ManageObject tie its index to the object. The Process
 * methods look the slot up with Find and call the listener through Tell. The slot is freed when
 * the collider or actor is removed, which is why Attach asks for the remove callback.
 */
using DAraz;
using ZPhysx.Easy;

namespace ZPhysx.Velt;

/// <summary>Tells who comes into triggers that no scene object stands behind, and who leaves.</summary>
public sealed class NoScenodeTriggerPhysxManager : IPhysxManager, ITriggerProcessor, ISceneObjectRemoveProcessor
{
    const int Capacity = 1024;

    sealed class EventAttach
    {
        /// <summary>They take the other collider as an object or as a handle.</summary>
        public Delegate? Enter, Exit;
    }

    ReusableCache<EventAttach> eventAttaches_ = new(Capacity);

    public uint ManagerId { get; private set; }

    public void Init(uint managerId) => ManagerId = managerId;
    public void PreSimulate() { }
    public void PostSimulate() { }
    public void CleanUp() => eventAttaches_.Cleanup();

    /// <summary>Null takes the listener away.</summary>
    public void RegisterTriggerEnter<T>(T sceneObject, Delegate? listener) where T : IUserDataHolder, IRemoveCallbackSwitcher => Attach(sceneObject).Enter = listener;

    /// <summary>Null takes the listener away.</summary>
    public void RegisterTriggerExit<T>(T sceneObject, Delegate? listener) where T : IUserDataHolder, IRemoveCallbackSwitcher => Attach(sceneObject).Exit = listener;

    public void ProcessTriggerEnter(PhysxScene scene, NonAlloc.Collider triggerCollider, NonAlloc.Collider otherCollider) =>
        Tell(Find(triggerCollider.GetUserData())?.Enter, scene, otherCollider);

    public void ProcessTriggerExit(PhysxScene scene, NonAlloc.Collider triggerCollider, NonAlloc.Collider otherCollider) =>
        Tell(Find(triggerCollider.GetUserData())?.Exit, scene, otherCollider);

    public void ProcessTriggerEnter(PhysxScene scene, NonAlloc.RigidActor triggerActor, NonAlloc.Collider otherCollider) =>
        Tell(Find(triggerActor.GetUserData())?.Enter, scene, otherCollider);

    public void ProcessTriggerExit(PhysxScene scene, NonAlloc.RigidActor triggerActor, NonAlloc.Collider otherCollider) =>
        Tell(Find(triggerActor.GetUserData())?.Exit, scene, otherCollider);

    public void OnColliderRemove(PhysxScene scene, NonAlloc.Collider collider) => eventAttaches_.Free((int)(uint)collider.GetUserData());
    public void OnRigidActorRemove(PhysxScene scene, NonAlloc.RigidActor actor) => eventAttaches_.Free((int)(uint)actor.GetUserData());

    /// <summary>
    /// The low 32 bits of the user data are the slot's index: 0x0000000300000007 gives 7. Null for
    /// user data of another manager or an index beyond the cache, and then Tell calls nobody.
    /// </summary>
    EventAttach? Find(ulong userData) =>
        this.Owns(userData) && (int)(uint)userData is var index && index < eventAttaches_.Size ? eventAttaches_[index] : null;

    EventAttach Attach<T>(T sceneObject) where T : IUserDataHolder, IRemoveCallbackSwitcher
    {
        var userData = sceneObject.GetUserData();
        // Zero means that nobody manages the object yet. Anything else has to lead to a slot of
        // this manager, which both listeners then share.
        if (userData != 0)
            return Find(userData) ?? throw new InvalidOperationException("the scene object is managed by other manager");
        sceneObject.ReceiveRemoveCallback();
        var attach = eventAttaches_.AllocSlot(out var index) = new();
        this.ManageObject(sceneObject, (uint)index);
        return attach;
    }

    static void Tell(Delegate? listener, PhysxScene scene, NonAlloc.Collider other)
    {
        // What a listener throws is logged here and does not reach the code that reports the
        // event.
        try
        {
            // A listener for handles is called without making an object. One for objects is left
            // out if MakeCollider gives null, and a null listener matches neither type.
            if (listener is Action<NonAlloc.Collider> quick)
                quick(other);
            else if (listener is Action<Collider> usual && scene.MakeCollider(other.Handle) is { } collider)
                usual(collider);
        }
        catch (Exception e)
        {
            ZDebug.LogError(e);
        }
    }
}
