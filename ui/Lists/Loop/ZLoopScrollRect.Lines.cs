using VeltEngine.UI;

namespace Orvex.ZUi;

// Items as lines, and the whole list as if all of its cells were there.
partial class ZLoopScrollRect
{
    /// <summary>0 until it is worked out.</summary>
    int contentConstraintCount_;
    float? contentSpacing_;
    GridLayoutGroup? gridLayout_;

    /// <summary>Cells in a line.</summary>
    public int ContentConstraintCount
    {
        get
        {
            if (contentConstraintCount_ == 0)
                initContentConstraintCount();
            return Math.Max(contentConstraintCount_, 1);
        }
    }

    /// <summary>Between two lines.</summary>
    public float ContentSpacing => contentSpacing_ ??= FindSpacing();

    public int StartLine => LinesOf(itemTypeStart_);
    public int CurrentLines => LinesOf(itemTypeEnd_ - itemTypeStart_);
    public int TotalLines => LinesOf(totalCount_);

    /// <summary>How far along the list a move of the content leads.</summary>
    protected abstract float GetDimension(Vector2 vector);

    /// <summary>The move of the content that leads so far along the list.</summary>
    protected abstract Vector2 GetVector(float value);

    protected abstract Axis Along { get; }

    /// <summary>The room that a cell takes along the list.</summary>
    protected float GetSize(RectTransform item, bool includeSpacing)
    {
        var spacing = ContentSpacing;
        var size = gridLayout_ ? OnAxis(gridLayout_!.CellSize, Along)
            : item.GetComponent<LayoutElement>() ? LayoutUtility.GetPreferredSize(item, Along)
            : OnAxis(item.Rect.Size, Along);
        return includeSpacing ? size + spacing : size;
    }

    static float OnAxis(Vector2 vector, Axis axis) => axis == Axis.Horizontal ? vector.X : vector.Y;

    int LinesOf(int items) => (int)Math.Ceiling((double)items / ContentConstraintCount);

    int StartOfLine(int item)
    {
        var count = ContentConstraintCount;
        return totalCount_ < 0 ? item : item / count * count;
    }

    void initContentConstraintCount()
    {
        contentConstraintCount_ = 1;
        if (!content_ || content_!.GetComponent<GridLayoutGroup>() is not { } grid)
            return;
        LayoutRebuilder.ForceRebuild(content_!);
        if (grid.Constraint != Constraint.Flexible)
            contentConstraintCount_ = grid.ConstraintCount;
        else if (grid is ZGridLayoutGroup own)
            contentConstraintCount_ = own.ColumnCount;
    }

    float FindSpacing()
    {
        if (!content_)
            return 0;
        gridLayout_ = content_!.GetComponent<GridLayoutGroup>();
        return gridLayout_ ? Math.Abs(GetDimension(gridLayout_!.Spacing)) : content_!.GetComponent<LinearLayoutGroup>()?.Spacing ?? 0;
    }

    /// <summary>From and to where something reaches in the view, seen along the list.</summary>
    (float Head, float Tail) Span(Rect area, Axis axis) =>
        axis == Axis.Horizontal ? (area.X, area.X + area.Width) : (-area.Y - area.Height, -area.Y);

    /// <summary>The size of the whole list and where it begins, taken from the lines that are there.</summary>
    (float Total, float Start) WholeList(Axis axis)
    {
        var (head, tail) = Span(cellBounds, axis);
        var line = (tail - head - ContentSpacing * (CurrentLines - 1)) / CurrentLines;
        return (line * TotalLines + ContentSpacing * (TotalLines - 1), head - (line + ContentSpacing) * StartLine);
    }
}
