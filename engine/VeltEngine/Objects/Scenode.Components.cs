/*
 * Keeps the components of a scene object in an array of which the first componentCount slots are
 * in use, slot 0 being the transform. AddComponent creates and attaches a component and, on an
 * active object, wakes it; ReplaceTransform swaps slot 0 for a rectangle. The searches go through
 * the slots in order, and down or up the hierarchy through the transforms.
 */
using System.Diagnostics.CodeAnalysis;

namespace VeltEngine;

public partial class Scenode
{
    public T AddComponent<T>() where T : Component => (T)AddComponent(typeof(T));

    /// <summary>
    /// On an active object the component wakes before this returns. A <see cref="RectTransform"/> takes the place of the plain
    /// transform, also when a component needs one.
    /// </summary>
    public Component AddComponent(Type t)
    {
        var type = ComponentClass.Of(t);
        if (t.IsAssignableTo(typeof(Transform)))
            return t == typeof(RectTransform) ? ReplaceTransform() : throw new ArgumentException($"{Name} has a transform already.");
        // Done before the component is attached and woken, so that it finds the rectangle in
        // place.
        if (type.NeedsRect)
            ReplaceTransform();
        var component = type.Create();
        Attach(component);
        if (ActiveInHierarchy)
            component.NodeActivated();
        return component;
    }

    public T? GetComponent<T>() where T : class
    {
        foreach (var component in Components)
            if (component is T found)
                return found;
        return null;
    }

    public Component? GetComponent(Type t)
    {
        foreach (var component in Components)
            if (t.IsInstanceOfType(component))
                return component;
        return null;
    }

    /// <summary>Finds a component by the plain name of its class or of a base class.</summary>
    public Component? GetComponent(string className)
    {
        // Climbs from the exact class to the last one below VeltObject, so the name Component
        // gives the transform in slot 0.
        foreach (var component in Components)
            for (var type = component.GetType(); type != typeof(VeltObject); type = type.BaseType!)
                if (type.Name == className)
                    return component;
        return null;
    }

    public bool TryGetComponent<T>([NotNullWhen(true)] out T? c) where T : class => (c = GetComponent<T>()) != null;

    /// <summary>Replaces the content of the list.</summary>
    public void GetComponents<T>(List<T> into)
    {
        into.Clear();
        foreach (var component in Components)
            if (component is T found)
                into.Add(found);
    }

    /// <summary>Replaces the content of the list: this object first, then its children in order, depth first.</summary>
    public void GetComponentsInChildren<T>(bool includeInactive, List<T> into)
    {
        into.Clear();
        CollectInChildren(includeInactive, into);
    }

    public T? GetComponentInChildren<T>(bool includeInactive = false) where T : class
    {
        // Whatever stands below an inactive object is inactive too, so the whole branch is left
        // out.
        if (!includeInactive && !ActiveInHierarchy)
            return null;
        if (GetComponent<T>() is { } own)
            return own;
        foreach (var child in Transform.Children.Span)
            if (child.Scenode.GetComponentInChildren<T>(includeInactive) is { } found)
                return found;
        return null;
    }

    /// <summary>Looks at this object first.</summary>
    public T? GetComponentInParent<T>(bool includeInactive = false) where T : class
    {
        // An inactive object is only passed over, as one further up may still be active.
        for (var at = Transform; at is not null; at = at.Parent)
            if ((includeInactive || at.Scenode.ActiveInHierarchy) && at.Scenode.GetComponent<T>() is { } found)
                return found;
        return null;
    }

    /// <summary>
    /// Appends without clearing, since it calls itself for the children; the caller empties the
    /// list.
    /// </summary>
    internal void CollectInChildren<T>(bool includeInactive, List<T> into)
    {
        if (!includeInactive && !ActiveInHierarchy)
            return;
        foreach (var component in Components)
            if (component is T found)
                into.Add(found);
        foreach (var child in Transform.Children.Span)
            child.Scenode.CollectInChildren(includeInactive, into);
    }

    internal void Attach(Component component)
    {
        // A full array of 1 grows to 4, then to 8. Resizing makes a new array, so a Components
        // span taken before does not show the newcomer.
        if (componentCount == components.Length)
            Array.Resize(ref components, Math.Max(4, componentCount * 2));
        components[componentCount++] = component;
        component.Scenode = this;
    }

    internal void Remove(Component component)
    {
        // Taking A out of T, A, B, C: at is 1, the count falls to 3, B and C move down and slot 3
        // is cleared. The order stays.
        var at = Array.IndexOf(components, component, 0, componentCount);
        if (at < 0)
            return;
        Array.Copy(components, at + 1, components, at, --componentCount - at);
        components[componentCount] = null!;
    }

    RectTransform ReplaceTransform()
    {
        if (Transform is RectTransform present)
            return present;
        var old = Transform;
        // The rectangle does not pass through Attach, so its Scenode is set here.
        var rect = new RectTransform { Class = ComponentClass.Of(typeof(RectTransform)), Scenode = this };
        components[0] = Transform = rect;
        // Pose, children and place among the siblings are handed over while the old transform
        // still has them; only then is it marked gone.
        rect.TakePlaceOf(old);
        old.MarkGone();
        return rect;
    }
}
