/*
 * Links physics objects with their proxies, and transforms with the proxies that follow them.
 * AttachComponent puts a proxy into a slot and marks the physics object with the slot number, from
 * which Find gets back to the proxy. AttachTranform and DetachTransform keep the set of transforms
 * that are watched. PreSimulate walks that set before a step, pushes moved transforms into the
 * scene and collects bodies in writeBacks_; PostSimulate must follow the step to write those back
 * and empty the list.
 */
using Orvex;
using VeltEngine;
using ZPhysx.Easy;

namespace ZPhysx.Velt;

/// <summary>
/// Keeps scene objects and their colliders and bodies together: what moved in the game goes into the scene before a step,
/// what the scene moved comes back after it.
/// </summary>
public sealed partial class ScenodePhysxManager : IPhysxManager, ITriggerProcessor
{
    const int Capacity = 1024;

    /// <summary>A scene object that moves, with what hangs on it.</summary>
    sealed class TransformAttach(Transform transform)
    {
        public readonly Transform Transform = transform;
        public readonly List<ColliderProxy> Colliders = [];
        public RigidBodyProxy? Body;
        /// <summary>
        /// Its place in transformAttaches_, so that it can be removed without a search.
        /// </summary>
        public int Index;
    }

    ReusableCache<Component> proxies_ = new(Capacity);
    /// <summary>
    /// Holds the same entries as transform2Attach_: the list is for the walk before each step, the
    /// dictionary for lookup. Both must change together.
    /// </summary>
    readonly List<TransformAttach> transformAttaches_ = new(Capacity);
    readonly Dictionary<Transform, TransformAttach> transform2Attach_ = new(Capacity);
    readonly List<RigidBodyProxy> writeBacks_ = [];

    /// <summary>Some set it; nothing depends on it.</summary>
    public bool DisableTransformAttach;

    public uint ManagerId { get; private set; }

    public void Init(uint managerId) => ManagerId = managerId;

    /// <summary>The proxy has made its object.</summary>
    public void AttachComponent(SceneObject? sceneObject, Component component)
    {
        // User data other than 0 means the object is already marked; going on would take a second
        // slot for it.
        if (sceneObject == null || sceneObject.GetUserData() != 0)
            return;
        proxies_.AllocSlot(out var index) = component;
        this.ManageObject(sceneObject, (uint)index);
    }

    /// <summary>The proxy is about to remove its object, or finds that it is gone.</summary>
    public void DetachComponent(SceneObject sceneObject, Component component)
    {
        DetachTransform(component);
        // Frees the slot only if it holds this very component, or else the slot of another proxy
        // would go.
        if (Find(sceneObject.GetUserData()) != component)
            return;
        // The slot number is read from the user data, so this comes before the reset to 0. After
        // the reset AttachComponent accepts the object again.
        proxies_.Free((int)(uint)sceneObject.GetUserData());
        sceneObject.SetUserData(0);
    }

    /// <summary>From now on the body follows its scene object.</summary>
    public void AttachTranform(RigidBodyProxy component, bool syncTransform)
    {
        // A static body is not watched, but is still placed once if asked.
        if (!component.IsStatic)
            Attach(component.Transform).Body = component;
        if (syncTransform)
            component.ApplyTransform();
    }

    /// <summary>From now on the collider follows its scene object.</summary>
    public void AttachTranform(ColliderProxy component, bool syncTransform)
    {
        // IsStatic is checked first, so a static collider gets no entry. Contains keeps a collider
        // that is attached again from being listed twice.
        if (!component.IsStatic && Attach(component.Transform) is var attach && !attach.Colliders.Contains(component))
            attach.Colliders.Add(component);
        if (!syncTransform)
            return;
        // Catches up with what was missed while nothing was watched: layer, then size, then pose.
        // The Scale flag is what makes OnTransformChanged call Reshape.
        component.SyncLayer();
        component.OnTransformChanged(TransformParts.Scale);
        component.SyncPose();
    }

    /// <summary>The proxy's object stays where it is.</summary>
    public void DetachTransform(Component proxy)
    {
        if (!transform2Attach_.TryGetValue(proxy.Transform, out var attach))
            return;
        if (proxy is ColliderProxy collider)
            attach.Colliders.Remove(collider);
        else if (attach.Body == proxy)
            attach.Body = null;
        // The entry stays as long as a body or another collider on the same transform needs it.
        if (attach.Body != null || attach.Colliders.Count > 0)
            return;
        transform2Attach_.Remove(proxy.Transform);
        var last = transformAttaches_[^1];
        // Fills the gap with the last entry, so nothing else has to shift. With five entries,
        // removing number 1 puts number 4 in its place, sets its Index to 1 and drops the end. If
        // the removed entry is the last one, it is written onto itself and then dropped.
        transformAttaches_[last.Index = attach.Index] = last;
        transformAttaches_.RemoveAt(transformAttaches_.Count - 1);
    }

    public bool TryGetAttachedTransform(ulong userdata, out Transform? transform)
    {
        transform = Find(userdata)?.Transform;
        return transform != null;
    }

    public bool TryGetAttachedTransform(SceneObject sceneObject, out Transform? transform) => TryGetAttachedTransform(sceneObject.GetUserData(), out transform);

    public bool TryGetAttachedProxy<T>(ulong userdata, out T? proxy) where T : Component
    {
        // Null also when the slot holds a proxy of another kind than T.
        proxy = Find(userdata) as T;
        return proxy != null;
    }

    public void PreSimulate()
    {
        foreach (var attach in transformAttaches_)
        {
            var hasMoved = attach.Transform.HasChanged;
            // Reset here, so that the same move is not pushed again before the next step.
            if (hasMoved)
                attach.Transform.HasChanged = false;
            if (attach.Body is { } body)
            {
                if (PhysxExt.NeedSyncPositionToTransform(body))
                    writeBacks_.Add(body);
                // With a body on the transform the colliders listed beside it are not placed one
                // by one: they hang on the body and move along with it.
                if (hasMoved)
                    body.ApplyTransform();
            }
            else if (hasMoved)
                foreach (var collider in attach.Colliders)
                    collider.SyncPose();
        }
    }

    public void PostSimulate()
    {
        // WriteBack resets HasChanged, so the next PreSimulate does not take the result of the
        // step for a move made by the game.
        foreach (var body in writeBacks_)
            body.WriteBack();
        writeBacks_.Clear();
    }

    /// <summary>Brings in what moved without a step.</summary>
    public void ForceSyncTransforms()
    {
        PreSimulate();
        // Without a step there is nothing to bring back, and bodies left in the list would be
        // added a second time by the next PreSimulate. Their IsDirty stays set, since only
        // WriteBack clears it.
        writeBacks_.Clear();
    }

    public void SyncLayer(Transform transform, int layer)
    {
        // Reaches watched colliders only; static or disabled ones have no entry here.
        if (transform2Attach_.TryGetValue(transform, out var attach))
            foreach (var collider in attach.Colliders)
                collider.Collider?.SetGroups((ushort)layer, (ushort)layer);
    }

    public void NotifyTransformChangeToCollidersInternal(Transform transform, TransformParts parts)
    {
        if (transform2Attach_.TryGetValue(transform, out var attach))
            foreach (var collider in attach.Colliders)
                collider.OnTransformChanged(parts);
    }

    public void CleanUp()
    {
        proxies_.Cleanup();
        transformAttaches_.Clear();
        transform2Attach_.Clear();
        writeBacks_.Clear();
    }

    /// <summary>
    /// The lower 32 bits of the user data are the slot: 0x200000005 gives slot 5. Data that Owns
    /// rejects, or a slot beyond the cache, gives null.
    /// </summary>
    Component? Find(ulong userData) => this.Owns(userData) && (int)(uint)userData is var index && index < proxies_.Size ? proxies_[index] : null;

    TransformAttach Attach(Transform transform)
    {
        if (!transform2Attach_.TryGetValue(transform, out var attach))
        {
            // Count before adding is the place that the entry gets on the next line.
            transform2Attach_.Add(transform, attach = new(transform) { Index = transformAttaches_.Count });
            transformAttaches_.Add(attach);
        }
        return attach;
    }
}
