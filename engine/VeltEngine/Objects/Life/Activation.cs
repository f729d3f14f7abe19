namespace VeltEngine;

/// <summary>
/// Switches hierarchies on and off. All objects have their new state before the first component hears of it, and events may
/// change the hierarchy again.
/// </summary>
static class Activation
{
    static readonly Stack<List<Component>> Free = new();

    public static void Set(Scenode root, bool on) => Set([root.Transform], on);

    public static void Set(ReadOnlySpan<Transform> roots, bool on)
    {
        var affected = Rent();
        foreach (var root in roots)
            Switch(root.Scenode, on, affected);
        foreach (var component in affected)
        {
            if (component.IsGone || component.Scenode.ActiveInHierarchy != on)
                continue;
            if (on)
                component.NodeActivated();
            else
                component.NodeDeactivated();
        }
        Return(affected);
    }

    /// <summary>All components of a hierarchy but the transforms, parents first.</summary>
    public static List<Component> Collect(Scenode root)
    {
        var all = Rent();
        Add(root, all);
        return all;

        static void Add(Scenode node, List<Component> into)
        {
            into.AddRange(node.Components[1..]);
            foreach (var child in node.Transform.Children.Span)
                Add(child.Scenode, into);
        }
    }

    public static void Return(List<Component> list)
    {
        list.Clear();
        Free.Push(list);
    }

    static List<Component> Rent() => Free.TryPop(out var list) ? list : [];

    static void Switch(Scenode node, bool on, List<Component> affected)
    {
        if (node.ActiveInHierarchy == on || on && !node.ActiveSelf)
            return;
        node.ActiveInHierarchy = on;
        affected.AddRange(node.Components[1..]);
        foreach (var child in node.Transform.Children.Span)
            Switch(child.Scenode, on, affected);
    }
}
