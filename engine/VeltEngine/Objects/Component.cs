using System.Diagnostics.CodeAnalysis;

namespace VeltEngine;

/// <summary>A part of a scene object. Bears the object's name.</summary>
public class Component : VeltObject
{
    internal ComponentClass Class = null!;
    bool isEnding;

    public Scenode Scenode { get; internal set; } = null!;
    public Transform Transform => Scenode.Transform;

    public override string Name
    {
        get => Scenode is { } node ? node.Name : "";
        set => Scenode.Name = value;
    }

    public T? GetComponent<T>() where T : class => Scenode.GetComponent<T>();
    public Component? GetComponent(Type t) => Scenode.GetComponent(t);
    public Component? GetComponent(string className) => Scenode.GetComponent(className);
    public bool TryGetComponent<T>([NotNullWhen(true)] out T? c) where T : class => Scenode.TryGetComponent(out c);
    public void GetComponents<T>(List<T> into) => Scenode.GetComponents(into);
    public void GetComponentsInChildren<T>(bool includeInactive, List<T> into) => Scenode.GetComponentsInChildren(includeInactive, into);
    public T? GetComponentInChildren<T>(bool includeInactive = false) where T : class => Scenode.GetComponentInChildren<T>(includeInactive);
    public T? GetComponentInParent<T>(bool includeInactive = false) where T : class => Scenode.GetComponentInParent<T>(includeInactive);

    /// <summary>The object became active in its hierarchy.</summary>
    internal virtual void NodeActivated() { }

    internal virtual void NodeDeactivated() { }

    /// <summary>Last call, while the component still counts as alive.</summary>
    internal virtual void BeforeDestroyed() { }

    /// <summary>False from the second time on: components may destroy each other, and their object, when they end.</summary>
    internal bool BeginEnd() => !IsGone && !isEnding && (isEnding = true);

    internal void MarkGone()
    {
        if (IsGone)
            return;
        IsGone = true;
        Release();
    }

    internal override void DestroyNow()
    {
        if (this is Transform && !IsGone)
            throw new InvalidOperationException($"{Name}: a transform goes with its object only.");
        if (!BeginEnd())
            return;
        NodeDeactivated();
        BeforeDestroyed();
        Scenode.Remove(this);
        MarkGone();
    }
}
