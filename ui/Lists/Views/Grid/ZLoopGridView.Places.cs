namespace Orvex.ZUi;

// Which cell is where. Distances are reckoned from the corner where the first item is.
partial class ZLoopGridView
{
    /// <summary>Where the items lead: 1 is to the right and upwards.</summary>
    Vector2 Way => new(
        mArrangeType is GridItemArrangeType.TopRightToBottomLeft or GridItemArrangeType.BottomRightToTopLeft ? -1 : 1,
        mArrangeType is GridItemArrangeType.TopLeftToBottomRight or GridItemArrangeType.TopRightToBottomLeft ? -1 : 1);

    Vector2 Corner => new(Way.X > 0 ? 0 : 1, Way.Y > 0 ? 0 : 1);

    /// <summary>How far the content can be moved.</summary>
    Vector2 Room => new(Math.Max(mContainerTrans!.Rect.Width - ViewPortWidth, 0), Math.Max(mContainerTrans.Rect.Height - ViewPortHeight, 0));

    public RowColumnPair GetRowColumnByItemIndex(int itemIndex)
    {
        var (line, place) = Math.DivRem(Math.Max(itemIndex, 0), CellsPerLine);
        return IsByRows ? new(line, place) : new(place, line);
    }

    public int GetItemIndexByRowColumn(int row, int column) => IsByRows ? column + row * CellsPerLine : row + column * CellsPerLine;

    public Vector2 GetItemAbsPos(int row, int column) => mIsCenter
        ? new(ItemSizeWithPadding.X * (column - (mColumnCount - 1) * 0.5f), ItemSizeWithPadding.Y * (row - (mRowCount - 1) * 0.5f))
        : mStartPadding + new Vector2(ItemSizeWithPadding.X * column, ItemSizeWithPadding.Y * row);

    /// <summary>Where the cell hangs in the content.</summary>
    public Vector2 GetItemPos(int row, int column) => Multiply(Way, GetItemAbsPos(row, column));

    /// <summary>Brings a content back that is beyond an edge.</summary>
    public void VaildAndSetContainerPos() => mContainerTrans!.AnchoredPosition = GetContainerVaildPos(mContainerTrans.AnchoredPosition);

    private protected override void AdjustItem(RectTransform item) => item.AnchorMin = item.AnchorMax = item.Pivot = mIsCenter ? new(0.5f, 0.5f) : Corner;

    static Vector2 Multiply(Vector2 a, Vector2 b) => new(a.X * b.X, a.Y * b.Y);

    void AdjustView()
    {
        var view = mViewPortRectTransform!;
        // The rectangle itself stays where it is.
        var (low, high) = (view.OffsetMin, view.OffsetMax);
        view.Pivot = Corner;
        (view.OffsetMin, view.OffsetMax) = (low, high);
        AdjustItem(mContainerTrans!);
    }

    Vector2 GetContainerVaildPos(Vector2 at) => -Multiply(Way, Moved(at));

    /// <summary>How far the content is scrolled when it hangs there, without what it is drawn beyond an edge.</summary>
    Vector2 Moved(Vector2 at)
    {
        var (moved, room) = (-Multiply(Way, at), Room);
        return new(Math.Clamp(moved.X, 0, room.X), Math.Clamp(moved.Y, 0, room.Y));
    }

    Vector2 GetContainerMovedDistance() => Moved(mContainerTrans!.AnchoredPosition);

    bool IsContainerTransCanMove() => ItemTotalCount > 0 && (mScrollRect!.Horizontal && Room.X > 0 || mScrollRect.Vertical && Room.Y > 0);

    RowColumnPair GetCeilItemRowColumnAtGivenAbsPos(Vector2 distance)
    {
        return new(Line(distance.Y - mStartPadding.Y, ItemSizeWithPadding.Y, mRowCount), Line(distance.X - mStartPadding.X, ItemSizeWithPadding.X, mColumnCount));

        static int Line(float distance, float size, int count) => size <= 0 ? 0 : (int)Math.Clamp(MathF.Ceiling(distance / size) - 1, 0, Math.Max(count - 1, 0));
    }
}
