namespace Orvex.ZUi;

/// <summary>A cell of a <see cref="ZLoopListView"/>.</summary>
public sealed class ZLoopListViewItem : LoopViewItemBase
{
    public ZLoopListView? ParentListView { get => View as ZLoopListView; set => View = value; }

    /// <summary>The space after it.</summary>
    public float Padding { get; set; }

    /// <summary>Where it stands across the list.</summary>
    public float StartPosOffset { get; set; }

    /// <summary>How far the list moves until the cell is at the point where cells come to rest.</summary>
    public float DistanceWithViewPortSnapCenter { get; set; }

    /// <summary>Along the list.</summary>
    public float ItemSize => ParentListView is { IsVertList: false } ? CachedRectTransform.Rect.Width : CachedRectTransform.Rect.Height;
    public float ItemSizeWithPadding => ItemSize + Padding;

    // Edges in the content; 0 across the list.
    public float TopY => Edge(Axis.Vertical, 1);
    public float BottomY => Edge(Axis.Vertical, 0);
    public float LeftX => Edge(Axis.Horizontal, 0);
    public float RightX => Edge(Axis.Horizontal, 1);

    float Edge(Axis axis, float part)
    {
        if (ParentListView is not { } list || list.IsVertList != (axis == Axis.Vertical))
            return 0;
        var rect = CachedRectTransform;
        return axis == Axis.Vertical
            ? rect.AnchoredPosition.Y + (part - rect.Pivot.Y) * rect.Rect.Height
            : rect.AnchoredPosition.X + (part - rect.Pivot.X) * rect.Rect.Width;
    }
}
