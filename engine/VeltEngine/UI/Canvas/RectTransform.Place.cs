using VeltEngine.EventSystems;

namespace VeltEngine;

public sealed partial class RectTransform
{
    static readonly Stack<List<RectTransform>> freeLists = [];

    /// <summary>The canvas on this object, running or not.</summary>
    internal Canvas? Canvas { get; set; }

    /// <summary>Asks the canvas update to lay out what is below; kept, since some texts change in every frame.</summary>
    internal UI.ICanvasElement? LayoutRequest { get; set; }

    /// <summary>The parent's lower left corner and size; nothing at its origin where the parent is no rectangle.</summary>
    (Vector2 Corner, Vector2 Size) ParentArea => Parent is RectTransform parent ? (-Multiply(parent.pivot_, parent.size), parent.size) : default;

    /// <summary>Where the pivot is when the anchored position is zero.</summary>
    Vector2 Origin
    {
        get
        {
            var (corner, area) = ParentArea;
            var anchor = new Vector2(Mathf.LerpUnclamped(anchorMin_.X, anchorMax_.X, pivot_.X), Mathf.LerpUnclamped(anchorMin_.Y, anchorMax_.Y, pivot_.Y));
            return corner + Multiply(anchor, area);
        }
    }

    /// <summary>
    /// Works out place and size again, here and below as far as they depend on it. Components hear of new sizes when all
    /// rectangles have theirs.
    /// </summary>
    internal void Refresh(bool areaMoved = false)
    {
        var resized = freeLists.TryPop(out var list) ? list : [];
        Place(areaMoved, resized);
        foreach (var rect in resized)
            rect.TellSize();
        resized.Clear();
        freeLists.Push(resized);
    }

    void Place(bool areaMoved, List<RectTransform> resized)
    {
        var at = Origin + anchoredPosition_;
        var local = LocalPosition;
        if (local.X != at.X || local.Y != at.Y)
        {
            isPlacing = true;
            LocalPosition = new Vector3(at.X, at.Y, local.Z);
            isPlacing = false;
        }
        var next = Multiply(anchorMax_ - anchorMin_, ParentArea.Size) + sizeDelta_;
        if (next.Equals(size) && !areaMoved)
            return;
        size = next;
        resized.Add(this);
        foreach (var child in Children.Span)
            (child as RectTransform)?.Place(false, resized);
    }

    void TellSize()
    {
        UI.CanvasTree.Touch(this);
        if (!Scenode || !Scenode.ActiveInHierarchy)
            return;
        var components = Scenode.Components;
        for (var i = 1; i < components.Length; i++)
            (components[i] as UIBehaviour)?.Tell(UIEvent.Dimensions);
    }

    private protected override void LocalPositionChanged()
    {
        if (!isPlacing)
            anchoredPosition_ = (Vector2)LocalPosition - Origin;
    }

    private protected override void ParentChanged()
    {
        Canvas?.ParentChanged();
        Refresh();
    }

    internal override void ActiveChanged()
    {
        if (UI.LayoutRebuilder.IsInGroup(this))
            UI.LayoutRebuilder.MarkForRebuild(this);
    }

    private protected override void Moved() => UI.CanvasTree.Touch(this);

    internal override void CopyPose(Transform from)
    {
        if (from is RectTransform rect)
        {
            (anchorMin_, anchorMax_, pivot_) = (rect.anchorMin_, rect.anchorMax_, rect.pivot_);
            (anchoredPosition_, sizeDelta_, size) = (rect.anchoredPosition_, rect.sizeDelta_, rect.size);
        }
        base.CopyPose(from);
    }

    /// <summary>Takes the place of a plain transform: the rectangle is centred where that stood.</summary>
    private protected override void TookPlace() => LocalPositionChanged();
}
