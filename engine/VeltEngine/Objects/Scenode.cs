namespace VeltEngine;

/// <summary>A scene object: a name, a place in a hierarchy, and components. The first component is the transform.</summary>
public sealed partial class Scenode : VeltObject
{
    Component[] components = [];
    int componentCount;

    /// <summary>Makes an active object at the root of the active scene.</summary>
    public Scenode(string name = "", params Type[] components) : this(name, components.Contains(typeof(RectTransform)), componentCapacity: components.Length + 1)
    {
        SceneManager.ActiveState.Adopt(this);
        foreach (var type in components)
            AddComponent(type);
    }

    /// <summary>Makes a sleeping object that belongs to no scene: a part of a template, a copy or a scene in the making.</summary>
    internal Scenode(string name, bool withRect, int componentCapacity)
    {
        Name = name;
        components = new Component[componentCapacity];
        Transform = withRect ? new RectTransform() : new Transform();
        Transform.Class = ComponentClass.Of(Transform.GetType());
        Attach(Transform);
    }

    public Transform Transform { get; private set; }
    public Scene Scene => new(Transform.Root.Scenode.Home);
    public int Layer { get; set; }
    public string Tag { get; set; } = "";

    internal ReadOnlySpan<Component> Components => components.AsSpan(0, componentCount);

    /// <summary>The scene of a root; null below others, and in templates.</summary>
    internal SceneState? Home { get; set; }

    internal override void DestroyNow()
    {
        if (IsGone || isEnding)
            return;
        isEnding = true;
        if (ActiveInHierarchy)
            Activation.Set(this, false);
        var all = Activation.Collect(this);
        foreach (var component in all)
            // Events of those before it may have taken it out of here.
            if (component.Transform.IsChildOf(Transform) && component.BeginEnd())
                component.BeforeDestroyed();
        Activation.Return(all);
        Transform.Unlink();
        MarkGone(this);
    }

    bool isEnding;

    static void MarkGone(Scenode node)
    {
        node.IsGone = true;
        foreach (var component in node.Components)
            component.MarkGone();
        foreach (var child in node.Transform.Children.Span)
            MarkGone(child.Scenode);
    }
}
