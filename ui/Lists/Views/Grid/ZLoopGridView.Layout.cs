/*
 * Turns the grid's settings into row and column counts, cell spacing and the size of the content.
 * The setters store a value, update what is derived from it and call ShowAnew, which resizes the
 * content and drops the cells so that the next update asks for them again. UpdateAllGridSetting
 * derives everything at once. The counts, paddings and ItemSizeWithPadding feed the place
 * reckoning, so they must be current before cells are placed.
 */
using VeltEngine.UI;

namespace Orvex.ZUi;

// Rows and columns, their sizes, and how they fill the content.
partial class ZLoopGridView
{
    [SerializeField] GridItemArrangeType mArrangeType;
    [SerializeField] GridFixedType mGridFixedType;
    [SerializeField] int mFixedRowOrColumnCount;
    [SerializeField] RectOffset mPadding = new();
    [SerializeField] Vector2 mItemPadding;

    /// <summary>Without one it is that of the first template.</summary>
    [SerializeField] Vector2 mItemSize;

    /// <summary>As many columns or rows as the view has room for when the grid starts.</summary>
    public bool mIsAdaptiveCount;

    /// <summary>Before the first and after the last cell.</summary>
    Vector2 mStartPadding, mEndPadding;
    /// <summary>
    /// Derived from the item count and the fixed count by UpdateColumnRowCount, not set directly.
    /// </summary>
    int mRowCount, mColumnCount;

    public GridItemArrangeType ArrangeType { get => mArrangeType; set => mArrangeType = value; }
    public int FixedRowOrColumnCount => mFixedRowOrColumnCount;
    public bool IsAdaptiveCount { get => mIsAdaptiveCount; set => mIsAdaptiveCount = value; }
    public Vector2 ItemSize { get => mItemSize; set => SetItemSize(value); }
    public Vector2 ItemPadding { get => mItemPadding; set => SetItemPadding(value); }
    public RectOffset Padding { get => mPadding; set => SetPadding(value); }
    public Vector2 ItemSizeWithPadding { get; private set; }

    /// <summary>Rows are filled one after the other.</summary>
    bool IsByRows => mGridFixedType == GridFixedType.ColumnCountFixed;

    /// <summary>
    /// At least 1, since it is used as a divisor and the fixed count may be 0 or less.
    /// </summary>
    int CellsPerLine => Math.Max(mFixedRowOrColumnCount, 1);

    public void SetGridFixedGroupCount(GridFixedType fixedType, int count)
    {
        if (fixedType == mGridFixedType && count == mFixedRowOrColumnCount)
            return;
        (mGridFixedType, mFixedRowOrColumnCount) = (fixedType, count);
        UpdateColumnRowCount();
        ShowAnew();
    }

    public void SetItemSize(Vector2 newSize)
    {
        if (newSize == mItemSize)
            return;
        mItemSize = newSize;
        UpdateItemSize();
        ShowAnew();
    }

    public void SetItemPadding(Vector2 newPadding)
    {
        if (newPadding == mItemPadding)
            return;
        mItemPadding = newPadding;
        UpdateItemSize();
        ShowAnew();
    }

    /// <summary>Another object is needed: one that was changed in place changes nothing.</summary>
    public void SetPadding(RectOffset newPadding)
    {
        if (ReferenceEquals(newPadding, mPadding))
            return;
        mPadding = newPadding;
        UpdateStartEndPadding();
        ShowAnew();
    }

    /// <summary>
    /// The content size comes after the paddings, item size and counts, because it is made from all
    /// three.
    /// </summary>
    public void UpdateAllGridSetting()
    {
        UpdateStartEndPadding();
        UpdateItemSize();
        UpdateColumnRowCount();
        UpdateContentSize();
        ForceSnapUpdateCheck();
        ForceToCheckContentPos();
    }

    public void CheckAdaptiveCount()
    {
        if (!mIsAdaptiveCount)
            return;
        // The view may have its size only after a first layout.
        Canvas.ForceUpdateCanvases();
        // The item size may still have to come from the template, and the count below depends on
        // it.
        UpdateItemSize();
        var size = ((RectTransform)mScrollRect!.Transform).Rect.Size;
        mFixedRowOrColumnCount = IsByRows
            ? Fitting(size.X - mPadding.Left - mPadding.Right, mItemSize.X, mItemPadding.X)
            : Fitting(size.Y - mPadding.Top - mPadding.Bottom, mItemSize.Y, mItemPadding.Y);
    }

    public void UpdateStartEndPadding()
    {
        var (low, high) = (new Vector2(mPadding.Left, mPadding.Bottom), new Vector2(mPadding.Right, mPadding.Top));
        // The start is the side where the first item is. With left 10, right 20 and items leading
        // to the left, the start is 20 and the end 10 + 20 - 20 = 10.
        mStartPadding = new(Way.X > 0 ? low.X : high.X, Way.Y > 0 ? low.Y : high.Y);
        mEndPadding = low + high - mStartPadding;
    }

    public void UpdateItemSize()
    {
        // One missing dimension is enough for the template's size to replace both. The result is
        // stored, so later calls keep it.
        if ((mItemSize.X <= 0 || mItemSize.Y <= 0) && mItemTmpletDataList.Count > 0 && mItemTmpletDataList[0].mItemTmplet?.Transform is RectTransform rect)
            mItemSize = rect.Rect.Size;
        if (mItemSize.X <= 0 || mItemSize.Y <= 0)
            EngineConsole.LogError("Error, ItemSize is invaild.");
        ItemSizeWithPadding = mItemSize + mItemPadding;
    }

    public void UpdateColumnRowCount()
    {
        // Lines are rounded up: 10 items at 3 per line give 3 cells and (10 + 2) / 3 = 4 lines.
        // With 2 items there are 2 cells in 1 line, and with none both are 0.
        var (cells, lines) = (Math.Min(CellsPerLine, ItemTotalCount), (ItemTotalCount + CellsPerLine - 1) / CellsPerLine);
        (mColumnCount, mRowCount) = IsByRows ? (cells, lines) : (lines, cells);
    }

    public void UpdateContentSize()
    {
        // The spacing after the last cell is taken off again: 3 columns of 100 with 10 between
        // them are 3 * 110 - 10 = 320 wide, plus the paddings.
        var size = mStartPadding + mEndPadding + new Vector2(ItemSizeWithPadding.X * mColumnCount, ItemSizeWithPadding.Y * mRowCount) - mItemPadding;
        if (mContainerTrans!.Rect.Height != size.Y)
            mContainerTrans.SetSizeWithCurrentAnchors(Axis.Vertical, size.Y);
        if (mContainerTrans.Rect.Width != size.X)
            mContainerTrans.SetSizeWithCurrentAnchors(Axis.Horizontal, size.X);
    }

    private protected override void ResetPivotState()
    {
        if (!mContainerTrans)
            return;
        AdjustView();
        // Cells in use need the same anchors and pivot as the content, as their positions are
        // reckoned from there; those in the pool follow below.
        foreach (var group in mItemGroupList)
            for (var item = group.First; item != null; item = item.NextItem)
                AdjustItem(item.CachedRectTransform);
        ResetPoolItemAnchor();
    }

    /// <summary>
    /// One spacing is added to the room because the last cell needs none after it: 330 with cells
    /// of 100 and spacing 10 gives 340 / 110, so 3. The result is at least 1, even when nothing
    /// fits.
    /// </summary>
    static int Fitting(float room, float size, float spacing) => size + spacing <= 0 ? 1 : Math.Max((int)MathF.Floor((room + spacing) / (size + spacing)), 1);

    void UpdateFromSettingParam(ZLoopGridViewSettingParam? param)
    {
        if (param == null)
            return;
        // A value left null in param keeps the grid's own setting.
        mItemSize = param.mItemSize ?? mItemSize;
        mItemPadding = param.mItemPadding ?? mItemPadding;
        mPadding = param.mPadding ?? mPadding;
        mGridFixedType = param.mGridFixedType ?? mGridFixedType;
        mFixedRowOrColumnCount = param.mFixedRowOrColumnCount ?? mFixedRowOrColumnCount;
    }

    /// <summary>The next update brings the cells.</summary>
    void ShowAnew()
    {
        // Without a content the new setting is only kept; InitGridView derives the layout from it
        // later.
        if (!mContainerTrans)
            return;
        UpdateContentSize();
        if (mItemGroupList.Count == 0)
            return;
        // Shown cells were placed by the old layout, so all are dropped rather than moved.
        RecycleAllItem();
        ForceSnapUpdateCheck();
        ForceToCheckContentPos();
    }
}
