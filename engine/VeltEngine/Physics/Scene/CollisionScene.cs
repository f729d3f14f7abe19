/*
 * Owns the actors, controllers and colliders of a scene and reports actors and colliders that come
 * and go. Items are looked up by handle in a slot table, while colliders also stand in a tree for
 * searches. A changed collider is only listed in stale; Refresh without arguments brings the list
 * into the tree and has to run before a search. The lock changes keeps the tree still while a step
 * reads it on another thread.
 */
using ZPhysx;

namespace VeltEngine.Physics;

using Quaternion = System.Numerics.Quaternion;
using Vector3 = System.Numerics.Vector3;

/// <summary>
/// Actors with their colliders. One thread changes and asks them; meanwhile a step may look for triggers on another one.
/// </summary>
sealed partial class CollisionScene(SceneOptions? options) : LibraryObject
{
    readonly SlotTable slots = new();
    readonly ColliderTree tree = new();
    readonly List<SceneCollider> stale = [];
    /// <summary>
    /// All actors that are not static, kinematic ones included; FallingBodies sorts those out.
    /// </summary>
    readonly List<SceneActor> movers = [];

    /// <summary>Held by whoever changes the tree, and by the step while it reads.</summary>
    readonly Lock changes = new();

    public ulong UserData;

    /// <summary>Of the next step, as far as it is known.</summary>
    public float TimeStep = options?.TimeStep ?? 0;

    public HandleRemoveAddCallback? ActorAdded, ActorRemoved, ColliderAdded, ColliderRemoved;

    /// <summary>
    /// Null also for a handle that belongs to another kind of item.
    /// </summary>
    public T? Find<T>(ulong handle) where T : SceneItem => slots.Find(handle) as T;

    public SceneActor AddActor(bool isStatic, bool kinematic, Vector3 position, Quaternion rotation, ulong userData)
    {
        var actor = new SceneActor(this, isStatic) { IsKinematic = kinematic, UserData = userData };
        actor.Place(position, rotation);
        slots.Add(actor);
        if (!isStatic)
            movers.Add(actor);
        ActorAdded?.Invoke(Handle, actor.Handle);
        return actor;
    }

    /// <summary>
    /// Unlike actors and colliders, a controller is not reported to a callback, nor put in the
    /// tree.
    /// </summary>
    public SceneController AddController(VeltEngine.Vector3 position, in CCTDesc description, ulong userData)
    {
        var controller = new SceneController { Position = position, Description = description, UserData = userData };
        slots.Add(controller);
        return controller;
    }

    public SceneCollider AddCollider(SceneActor actor, SceneCollider collider, in ColliderCommon common)
    {
        collider.QueryGroup = common.QueryGroup;
        collider.SimulationGroup = common.SimulationGroup;
        collider.IsTrigger = common.IsTrigger;
        // Paired with Refer(false) in Remove.
        collider.Mesh?.Refer(true);
        slots.Add(collider);
        // Watch goes by IsTrigger, which therefore has to be set before.
        Watch(collider);
        collider.MoveTo(actor);
        collider.PlaceLocally(common.Pose.LocalPosition.Fast(), common.Pose.LocalRotation.Fast());
        // Comes last, so that listeners find the collider registered, attached and placed.
        ColliderAdded?.Invoke(Handle, collider.Handle);
        return collider;
    }

    /// <summary>It still answers while its end is reported.</summary>
    public void Remove(SceneCollider collider)
    {
        if (collider.ReportsRemoval)
            ColliderRemoved?.Invoke(Handle, collider.Handle);
        // A listener may have removed the collider already; going on would give up its mesh a
        // second time.
        if (slots.Find(collider.Handle) != collider)
            return;
        slots.Remove(collider);
        collider.Actor.Colliders.Remove(collider);
        collider.Mesh?.Refer(false);
        triggers.Remove(collider);
        lock (changes)
            tree.Remove(collider);
    }

    public void Remove(SceneActor actor)
    {
        // Remove takes the collider out of this very list, so it can't be enumerated. Colliders
        // are gone and reported before their actor is.
        while (actor.Colliders.Count > 0)
            Remove(actor.Colliders[^1]);
        if (actor.ReportsRemoval)
            ActorRemoved?.Invoke(Handle, actor.Handle);
        // Here too a listener may have been faster.
        if (slots.Find(actor.Handle) != actor)
            return;
        slots.Remove(actor);
        if (!actor.IsStatic)
            movers.Remove(actor);
        falling?.Remove(actor);
    }

    public override void Release()
    {
        // Actors go first, since removing one still takes its body out of falling, which is
        // disposed of below.
        foreach (var actor in slots.All<SceneActor>())
            Remove(actor);
        task?.Release();
        falling?.Dispose();
        base.Release();
    }

    /// <summary>The collider has changed: its place in the tree is found again before the next question.</summary>
    public void Refresh(SceneCollider collider)
    {
        lock (changes)
        {
            collider.IsStale = true;
            stale.Add(collider);
        }
    }

    /// <summary>Brings everything in that changed.</summary>
    public void Refresh()
    {
        // Read without the lock, which relies on one thread both changing and asking the scene.
        if (stale.Count == 0)
            return;
        lock (changes)
        {
            // A collider may have been removed after it was listed. The slots no longer find it
            // under its handle, and it must not get back into the tree.
            foreach (var collider in stale)
                if (slots.Find(collider.Handle) == collider)
                {
                    // Update comes before Place, which decides by the collider's current box.
                    collider.Update();
                    tree.Place(collider);
                }
            stale.Clear();
        }
    }
}
