/*
 * Decides which lines and cells of the grid exist and fills them through the script's callback.
 * UpdateGridViewContent reckons the visible range from the scroll position, drops lines outside
 * it, adds missing ones at either end, and has Update trim and extend each line. GetNewItem asks
 * the script for a cell and places it. The groups in mItemGroupList have consecutive, ascending
 * GroupIndex values, on which lookup by index rests. Emptied groups wait in mItemGroupObjPool for
 * reuse.
 */
namespace Orvex.ZUi;

// Keeps cells for what is seen and a margin around it: whole lines come and go at the ends, and each is cut and continued at its own.
partial class ZLoopGridView
{
    [SerializeField] List<GridViewItemTmpletConfData> mItemTmpletDataList = [];

    /// <summary>The margin.</summary>
    [SerializeField] Vector2 mItemRecycleDistance = new(50, 50);

    readonly List<GridItemGroup> mItemGroupList = [], mItemGroupObjPool = [];

    /// <summary>The corners of what is seen, and how far the content was scrolled then.</summary>
    RowColumnPair first, last;
    Vector2 mCheckedPosition;
    /// <summary>
    /// So many updates still reckon the range anew though the content did not move; each of them
    /// takes one off.
    /// </summary>
    int mNeedCheckContentPosLeftCount = 1;
    /// <summary>
    /// Goes up with each content update and is stamped on the cells made in it.
    /// </summary>
    int mListUpdateCheckFrameCount;

    public List<GridViewItemTmpletConfData> ItemTmpletDataList => mItemTmpletDataList;

    private protected override IReadOnlyList<TmpletConfData> Tmplets => mItemTmpletDataList;

    public GridViewItemTmpletConfData? GetItemTmpletConfData(string tmpletName) => (GridViewItemTmpletConfData?)FindTmplet(tmpletName);

    /// <summary>For the script that is asked for a cell.</summary>
    public ZLoopGridViewItem? NewListViewItem(string itemTmpletName) => Take<ZLoopGridViewItem>(itemTmpletName);

    /// <summary>The next update looks what is seen though nothing moved.</summary>
    public void ForceToCheckContentPos() => mNeedCheckContentPosLeftCount = Math.Max(mNeedCheckContentPosLeftCount, 1);

    public ZLoopGridViewItem? GetItemByItemIndex(int itemIndex)
    {
        if (itemIndex < 0 || itemIndex >= ItemTotalCount || mItemGroupList.Count == 0)
            return null;
        var at = itemIndex / CellsPerLine - mItemGroupList[0].GroupIndex;
        return at < 0 || at >= mItemGroupList.Count ? null : mItemGroupList[at].Find(itemIndex);
    }

    public ZLoopGridViewItem? GetShownItemByItemIndex(int itemIndex) => GetItemByItemIndex(itemIndex);

    public ZLoopGridViewItem? GetShownItemByRowColumn(int row, int column) =>
        row < 0 || column < 0 || row >= mRowCount || column >= mColumnCount ? null : GetItemByItemIndex(GetItemIndexByRowColumn(row, column));

    public void RefreshItemByItemIndex(int itemIndex)
    {
        if (GetItemByItemIndex(itemIndex) is not { } old)
            return;
        var group = mItemGroupList[itemIndex / CellsPerLine - mItemGroupList[0].GroupIndex];
        // The new cell is fetched while the old one is still in the chain, so the old one stays
        // shown if the script gives none.
        if (GetNewItem(group.GroupIndex, PlaceOf(old)) is not { } item)
            return;
        group.ReplaceItem(old, item);
        RecycleItemTmp(old);
        ClearAllTmpRecycledItem();
    }

    public void RefreshItemByRowColumn(int row, int column)
    {
        if (GetShownItemByRowColumn(row, column) is { } item)
            RefreshItemByItemIndex(item.ItemIndex);
    }

    public void RefreshAllShownItem()
    {
        if (mItemGroupList.Count == 0)
            return;
        ForceToCheckContentPos();
        // With every line gone, the update below has to ask the script for all cells again.
        RecycleAllItem();
        UpdateGridViewContent();
    }

    public override void RecycleAllItem()
    {
        foreach (var group in mItemGroupList)
            Recycle(group);
        mItemGroupList.Clear();
    }

    public void UpdateGridViewContent()
    {
        mListUpdateCheckFrameCount++;
        if (ItemTotalCount == 0)
        {
            RecycleAllItem();
            return;
        }
        UpdateCurFrameItemRangeData();
        var (min, max) = IsByRows ? (first.mRow, last.mRow) : (first.mColumn, last.mColumn);
        // Goes backwards, since removing a line shifts those after it.
        for (var i = mItemGroupList.Count - 1; i >= 0; i--)
            if (mItemGroupList[i].GroupIndex < min || mItemGroupList[i].GroupIndex > max)
            {
                Recycle(mItemGroupList[i]);
                mItemGroupList.RemoveAt(i);
            }
        if (mItemGroupList.Count == 0)
            mItemGroupList.Add(CreateItemGroup(min));
        while (mItemGroupList[0].GroupIndex > min)
            mItemGroupList.Insert(0, CreateItemGroup(mItemGroupList[0].GroupIndex - 1));
        while (mItemGroupList[^1].GroupIndex < max)
            mItemGroupList.Add(CreateItemGroup(mItemGroupList[^1].GroupIndex + 1));
        (min, max) = IsByRows ? (first.mColumn, last.mColumn) : (first.mRow, last.mRow);
        // Runs even when the range is unchanged, so a cell the script refused before is asked for
        // again.
        foreach (var group in mItemGroupList)
            Update(group, min, max);
    }

    private protected override void AddItemComponent(Scenode tmplet) => tmplet.AddComponent<ZLoopGridViewItem>();

    private protected override LoopViewItemBase? Shown(int index) => GetItemByItemIndex(index);

    /// <summary>Within its row, or column where those are filled first.</summary>
    int PlaceOf(ZLoopGridViewItem item) => IsByRows ? item.Column : item.Row;

    void UpdateCurFrameItemRangeData()
    {
        // The range is kept while the content rests. Whoever changes sizes or counts has to call
        // ForceToCheckContentPos, or the old corners stay in use.
        var moved = GetContainerMovedDistance();
        if (mNeedCheckContentPosLeftCount > 0)
            mNeedCheckContentPosLeftCount--;
        else if (moved == mCheckedPosition)
            return;
        mCheckedPosition = moved;
        first = GetCeilItemRowColumnAtGivenAbsPos(moved - mItemRecycleDistance);
        last = GetCeilItemRowColumnAtGivenAbsPos(moved + mItemRecycleDistance + new Vector2(ViewPortWidth, ViewPortHeight));
    }

    void Update(GridItemGroup group, int min, int max)
    {
        while (group.First != null && PlaceOf(group.First) < min)
            RecycleItemTmp(group.RemoveFirst()!);
        // The index is checked too, because after the item count shrinks the last line may hold
        // cells whose place is still in range but whose item is gone.
        while (group.Last != null && (PlaceOf(group.Last) > max || group.Last.ItemIndex >= ItemTotalCount))
            RecycleItemTmp(group.RemoveLast()!);
        // An empty line starts at min. If there is no cell for that place, the line stays empty
        // for now.
        if (group.First == null)
        {
            if (GetNewItem(group.GroupIndex, min) is not { } only)
                return;
            group.AddFirst(only);
        }
        // Cells are added outwards from the ends, and the first null stops that side, so a chain
        // has no gaps in its places.
        while (PlaceOf(group.First!) > min && GetNewItem(group.GroupIndex, PlaceOf(group.First!) - 1) is { } before)
            group.AddFirst(before);
        while (PlaceOf(group.Last!) < max && GetNewItem(group.GroupIndex, PlaceOf(group.Last!) + 1) is { } after)
            group.AddLast(after);
    }

    /// <summary>Null when there is no such item, or the script has none for it.</summary>
    ZLoopGridViewItem? GetNewItem(int group, int place)
    {
        var (row, column) = IsByRows ? (group, place) : (place, group);
        var index = GetItemIndexByRowColumn(row, column);
        if (index < 0 || index >= ItemTotalCount || mOnGetItemByRowColumn == null)
            return null;
        ZLoopGridViewItem? item = null;
        var before = BeginAsking(index);
        try
        {
            item = mOnGetItemByRowColumn(this, index, row, column);
        }
        finally
        {
            // Ends the asking even when the script throws; item is still null then.
            EndAsking(before, item);
        }
        if (item == null)
            return null;
        (item.Row, item.Column, item.ItemIndex, item.ItemCreatedCheckFrameCount) = (row, column, index, mListUpdateCheckFrameCount);
        item.CachedRectTransform.AnchoredPosition = GetItemPos(row, column);
        TellSelection(item);
        return item;
    }

    GridItemGroup CreateItemGroup(int groupIndex)
    {
        var group = mItemGroupObjPool.Count > 0 ? mItemGroupObjPool[^1] : new GridItemGroup();
        // Does nothing for a group just created, as it is not in the pool.
        mItemGroupObjPool.Remove(group);
        group.GroupIndex = groupIndex;
        return group;
    }

    void Recycle(GridItemGroup group)
    {
        // The chain is emptied before the group goes to the pool, so CreateItemGroup need only set
        // the index.
        while (group.RemoveFirst() is { } item)
            RecycleItemTmp(item);
        mItemGroupObjPool.Add(group);
    }
}
