namespace VeltEngine.UI;

/// <summary>Lays out the tree below a rectangle: sizes are asked for from the leaves up, places given from the top down, width before height.</summary>
public static class LayoutRebuilder
{
    sealed class Request(RectTransform root) : ICanvasElement
    {
        public Transform Transform => root;
        public bool IsDestroyed() => !root;
        public void LayoutComplete() { }
        public void GraphicUpdateComplete() { }

        public void Rebuild(CanvasStage s)
        {
            if (s == CanvasStage.Layout)
                ForceRebuild(root);
        }
    }

    /// <summary>Climbs to the outermost group that the rectangle hangs on. Without any group or controller there is nothing to do.</summary>
    public static void MarkForRebuild(RectTransform r)
    {
        if (!r)
            return;
        var root = r;
        while (IsInGroup(root))
            root = (RectTransform)root.Parent!;
        if (!ReferenceEquals(root, r) || Has<ILayoutController>(r))
            CanvasUpdates.RegisterLayout(root.LayoutRequest ??= new Request(root));
    }

    /// <summary>The parent places this one.</summary>
    internal static bool IsInGroup(RectTransform r) => r.Parent is RectTransform parent && Has<ILayoutGroup>(parent);

    public static void ForceRebuild(RectTransform r)
    {
        Ask(r, horizontal: true);
        Set(r, horizontal: true);
        Ask(r, horizontal: false);
        Set(r, horizontal: false);
    }

    static void Ask(RectTransform r, bool horizontal)
    {
        if (!r.Scenode.ActiveInHierarchy)
            return;
        foreach (var child in r.Children.Span)
            if (child is RectTransform rect)
                Ask(rect, horizontal);
        var components = r.Scenode.Components;
        for (var i = 1; i < components.Length; i++)
            if (components[i] is ILayoutElement element && Runs(components[i]))
            {
                if (horizontal)
                    element.CalculateLayoutInputHorizontal();
                else
                    element.CalculateLayoutInputVertical();
            }
    }

    static void Set(RectTransform r, bool horizontal)
    {
        if (!r.Scenode.ActiveInHierarchy)
            return;
        // What sizes its own rectangle comes first, so that groups place their children in the final one.
        for (var own = 1; own >= 0; own--)
        {
            var components = r.Scenode.Components;
            for (var i = 1; i < components.Length; i++)
                if (components[i] is ILayoutController controller && Runs(components[i]) && controller is ILayoutSelfController == (own == 1))
                {
                    if (horizontal)
                        controller.SetLayoutHorizontal();
                    else
                        controller.SetLayoutVertical();
                }
        }
        for (var i = 0; i < r.ChildCount; i++)
            if (r.GetChild(i) is RectTransform rect)
                Set(rect, horizontal);
    }

    internal static bool Has<T>(RectTransform r)
    {
        foreach (var component in r.Scenode.Components)
            if (component is T && Runs(component))
                return true;
        return false;
    }

    static bool Runs(Component component) => component is not Behaviour { IsActiveAndEnabled: false };
}
