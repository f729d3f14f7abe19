using System.Collections;

namespace VeltEngine;

public partial class Transform : IEnumerable<Transform>
{
    Transform? parent;
    TransformList children;

    public Transform? Parent => parent;
    public int ChildCount => children.Count;
    public Transform GetChild(int i) => children.Span[i];

    public Transform Root
    {
        get
        {
            var at = this;
            while (at.parent is { } above)
                at = above;
            return at;
        }
    }

    public int SiblingIndex => Siblings.IndexOf(this);
    public void SetSiblingIndex(int i) => MoveAmongSiblings(i);
    public void SetAsFirstSibling() => MoveAmongSiblings(0);
    public void SetAsLastSibling() => MoveAmongSiblings(int.MaxValue);

    internal ref readonly TransformList Children => ref children;

    ref TransformList Siblings
    {
        get
        {
            if (parent is not null)
                return ref parent.children;
            if (Scenode.Home is { } scene)
                return ref scene.Roots;
            Alone = default;
            Alone.Add(this);
            return ref Alone;
        }
    }

    static TransformList Alone;

    /// <summary>
    /// Moves the object below another, or to the root of its scene, also when the other one was destroyed. It keeps its place in the
    /// world on demand.
    /// </summary>
    public void SetParent(Transform? parent, bool worldStays = true)
    {
        parent = parent ? parent : null;
        if (ReferenceEquals(parent, this.parent))
            return;
        if (parent is not null && parent.IsChildOf(this))
            throw new ArgumentException($"{Name} cannot become a child of {parent.Name}, which stands below it.");
        var (position, rotation, scale) = worldStays ? (Position, Rotation, LossyScale) : default;
        var before = this.parent;
        Link(parent);
        if (worldStays)
        {
            Rotation = rotation;
            LocalScale = parent is null ? scale : Divide(scale, parent.LossyScale);
            Position = position;
        }
        MarkStale();
        Scenode.RefreshActive();
        if (before is not null)
            Tell(before.Scenode, LifeEvents.OnTransformChildrenChanged);
        if (parent is not null)
            Tell(parent.Scenode, LifeEvents.OnTransformChildrenChanged);
        TellMoved(Scenode);
    }

    /// <summary>Finds a descendant by names separated by slashes.</summary>
    public Transform? Find(string path)
    {
        var at = this;
        foreach (var part in path.AsSpan().Split('/'))
        {
            var name = path.AsSpan(part);
            Transform? next = null;
            foreach (var child in at.children.Span)
            {
                if (!name.SequenceEqual(child.Scenode.Name))
                    continue;
                next = child;
                break;
            }
            if (next is null)
                return null;
            at = next;
        }
        return at;
    }

    /// <summary>True for the object itself too.</summary>
    public bool IsChildOf(Transform t)
    {
        for (var at = this; at is not null; at = at.parent)
            if (ReferenceEquals(at, t))
                return true;
        return false;
    }

    /// <summary>The children in order.</summary>
    public IEnumerator<Transform> GetEnumerator()
    {
        for (var i = 0; i < children.Count; i++)
            yield return children.Span[i];
    }

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();

    internal void ReserveChildren(int count) => children.Reserve(count);

    /// <summary>
    /// Hangs the object below another without telling anybody. Without a parent it becomes a root of its scene, or of the
    /// active one when it has none yet.
    /// </summary>
    internal void Link(Transform? to)
    {
        var scene = Root.Scenode.Home ?? SceneManager.ActiveState;
        to = to ? to : null;
        Unlink();
        parent = to;
        if (to is null)
            scene.Add(this);
        else
            to.children.Add(this);
        ParentChanged();
    }

    /// <summary>For rectangles, whose place and size hang on the parent's.</summary>
    private protected virtual void ParentChanged() { }

    /// <summary>For rectangles, whose neighbours may take the room.</summary>
    internal virtual void ActiveChanged() { }

    internal void Unlink()
    {
        if (parent is not null)
            parent.children.Remove(this);
        else
            Scenode.Home?.Remove(this);
        parent = null;
    }

    internal void TakePlaceOf(Transform old)
    {
        CopyPose(old);
        old.Siblings.Replace(old, this);
        parent = old.parent;
        children = old.children;
        foreach (var child in children.Span)
            child.parent = this;
        old.parent = null;
        old.children = default;
        TookPlace();
    }

    private protected virtual void TookPlace() { }

    void MoveAmongSiblings(int to)
    {
        Siblings.Move(this, to);
        Moved();
        if (parent is not null)
            Tell(parent.Scenode, LifeEvents.OnTransformChildrenChanged);
    }

    static Vector3 Divide(Vector3 a, Vector3 b) =>
        new(b.X == 0 ? 0 : a.X / b.X, b.Y == 0 ? 0 : a.Y / b.Y, b.Z == 0 ? 0 : a.Z / b.Z);

    static void Tell(Scenode node, LifeEvents life)
    {
        if (!node.ActiveInHierarchy)
            return;
        for (var i = 1; i < node.Components.Length; i++)
            if (node.Components[i] is VeltBehaviour behaviour)
                VeltBehaviour.Call(behaviour, life);
    }

    /// <summary>Those that rest hear of it too: objects are switched off before they are put away.</summary>
    static void TellMoved(Scenode node)
    {
        for (var i = 1; i < node.Components.Length; i++)
            if (node.Components[i] is VeltBehaviour { IsAwake: true } behaviour)
                VeltBehaviour.Call(behaviour, LifeEvents.OnTransformParentChanged);
        for (var i = 0; i < node.Transform.ChildCount; i++)
            TellMoved(node.Transform.GetChild(i).Scenode);
    }
}
