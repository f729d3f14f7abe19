/*
 * Turns the library's callbacks into events of the scene. A Watch method sets a callback, which
 * hands the raw handles to the Tell overload for its kind; Tell wraps them as values, calls the
 * listeners and catches what they throw. Subscribing alone brings nothing: the matching Watch
 * method must be called too, and its Unwatch method sets the callback back to null. Listeners get
 * NonAlloc values, not the cached class objects.
 */
using static VeltEngine.Physics.PhysicsLibrary;

namespace ZPhysx.Easy;

public partial class PhysxScene
{
    public delegate void ColliderAddRemoveCallback(PhysxScene scene, NonAlloc.Collider collider);
    public delegate void RigidBodyCallback(PhysxScene scene, NonAlloc.RigidActor rigidBody);
    public delegate void TriggerCallback(PhysxScene scene, NonAlloc.Collider triggerCollider, NonAlloc.Collider other);

    // Each is raised only while its kind is watched.
    public event ColliderAddRemoveCallback? OnColliderAdded, OnColliderRemoved;
    public event RigidBodyCallback? OnRigidBodyAdded, OnRigidBodyRemoved;
    public event TriggerCallback? OnColliderEnterTrigger, OnColliderExitTrigger;

    /// <summary>What listeners throw ends here and not in the library.</summary>
    public event Action<Exception>? OnException;

    /// <summary>
    /// The event is read when the callback comes and not when it is set, so listeners can join or
    /// leave later without watching again.
    /// </summary>
    public void WatchColliderAdd() => scene_set_cldaddcallback(Handle, (_, collider) => Tell(OnColliderAdded, collider));
    public void UnwatchColliderAdd() => scene_set_cldaddcallback(Handle, null);
    public void WatchColliderRemove() => scene_set_cldremovecallback(Handle, (_, collider) => Tell(OnColliderRemoved, collider));
    public void UnwatchColliderRemove() => scene_set_cldremovecallback(Handle, null);
    public void WatchRigidBodyAdd() => scene_set_rbaddcallback(Handle, (_, actor) => Tell(OnRigidBodyAdded, actor));
    public void UnwatchRigidBodyAdd() => scene_set_rbaddcallback(Handle, null);
    public void WatchRigidBodyRemove() => scene_set_rbremovecallback(Handle, (_, actor) => Tell(OnRigidBodyRemoved, actor));
    public void UnwatchRigidBodyRemove() => scene_set_rbremovecallback(Handle, null);

    /// <summary>
    /// Enter and exit are separate callbacks in the library but are watched and unwatched as a
    /// pair, even if only one of the events has listeners.
    /// </summary>
    public void WatchTriggerEnterExit()
    {
        scene_set_tet_callback(Handle, (_, trigger, other) => Tell(OnColliderEnterTrigger, trigger, other));
        scene_set_txt_callback(Handle, (_, trigger, other) => Tell(OnColliderExitTrigger, trigger, other));
    }

    public void UnwatchTriggerEnterExit()
    {
        scene_set_tet_callback(Handle, null);
        scene_set_txt_callback(Handle, null);
    }

    void Tell(ColliderAddRemoveCallback? listeners, ulong collider)
    {
        // A listener that throws ends this round: those after it in the same event are not called
        // for this collider.
        try
        {
            listeners?.Invoke(this, new(scene, collider));
        }
        catch (Exception e)
        {
            HandleCallbackException(e);
        }
    }

    void Tell(RigidBodyCallback? listeners, ulong actor)
    {
        try
        {
            // Static actors are dropped here, so both rigid body events tell only of actors that
            // are not static. The check stands inside the try, so a failure in it is handled like
            // one in a listener.
            if (!rigidactor_is_static(new(Handle, actor)))
                listeners?.Invoke(this, new(scene, actor));
        }
        catch (Exception e)
        {
            HandleCallbackException(e);
        }
    }

    void Tell(TriggerCallback? listeners, ulong trigger, ulong other)
    {
        try
        {
            listeners?.Invoke(this, new(scene, trigger), new(scene, other));
        }
        catch (Exception e)
        {
            HandleCallbackException(e);
        }
    }

    void HandleCallbackException(Exception e)
    {
        // Without a listener for OnException the error is written to standard error, so it still
        // shows somewhere.
        if (OnException != null)
            OnException(e);
        else
            Console.Error.WriteLine(e);
    }
}
