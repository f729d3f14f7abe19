/*
 * Replaces shown cells after a jump or a change of data. The usual path empties ItemList, fetches
 * cells with GetNewItemByIndex, puts them in the content and then renews the content size and the
 * positions. ItemList[0] is the anchor, so its place is read before recycling.
 * ClearAllTmpRecycledItem comes last, when the new cells have been taken.
 */
namespace Orvex.ZUi;

// Jumps, and changes of the data behind the cells.
partial class ZLoopListView
{
    /// <summary>So much beyond what a jump shows, cells stay.</summary>
    const float JumpMargin = 100;

    /// <param name="offset">How far the item stands from the view's start.</param>
    public void MovePanelToItemIndex(int itemIndex, float offset)
    {
        mScrollRect!.StopMovement();
        ClearSnapData();
        // A negative total sets no limits, so then even a negative index goes on to
        // GetNewItemByIndex.
        if (ItemTotalCount == 0 || itemIndex < 0 && ItemTotalCount > 0)
            return;
        if (ItemTotalCount > 0)
            itemIndex = Math.Min(itemIndex, ItemTotalCount - 1);
        var view = ViewPortSize;
        RecycleAllItem();
        if (GetNewItemByIndex(itemIndex) is { } item)
        {
            ItemList.Add(item);
            // Scrolled by 500, an offset of 50 hangs the cell at 550; in a view of 400 an offset
            // of 600 counts as 400.
            Put(item, Math.Max(Scrolled, 0) + Math.Clamp(offset, 0, view));
            UpdateContentSize();
            // Cells are recycled 100 further out than new ones are made (500 against 400 for a
            // view of 400), so a cell just made is not dropped at once.
            UpdateListView(view + JumpMargin, view + JumpMargin, view, view);
            AdjustPanelPos();
        }
        ClearAllTmpRecycledItem();
        // Lets the nearest cell be looked for even if the scroll position is unchanged; the next
        // call then reports it even if it is the same item.
        ForceSnapUpdateCheck();
        UpdateSnapMove(false, true);
    }

    public void RefreshAllShownItem()
    {
        if (ItemList.Count > 0)
            RefreshAllShownItemWithFirstIndex(ItemList[0].ItemIndex);
    }

    /// <summary>Shows as many items as there are cells, from this one on.</summary>
    public void RefreshAllShownItemWithFirstIndex(int firstItemIndex)
    {
        var count = ItemList.Count;
        if (count == 0)
            return;
        var place = PlaceOf(ItemList[0]);
        RecycleAllItem();
        // Stops at the first item without a cell: eight cells refreshed from item 15 of 20 leave
        // five.
        for (var i = 0; i < count && GetNewItemByIndex(firstItemIndex + i) is { } item; i++)
        {
            Put(item, place);
            ItemList.Add(item);
        }
        UpdateContentSize();
        UpdateAllShownItemsPos();
        ClearAllTmpRecycledItem();
    }

    /// <param name="pos">Where the first one hangs in the content.</param>
    public void RefreshAllShownItemWithFirstIndexAndPos(int firstItemIndex, Vector3 pos)
    {
        RecycleAllItem();
        ShowFrom(firstItemIndex, Way * On((Vector2)pos));
    }

    public void RefreshItemByItemIndex(int itemIndex)
    {
        if (GetShownItemByItemIndex(itemIndex) is not { } old)
            return;
        // The new cell is fetched while the old one is still in use, so the two are different
        // cells.
        if (GetNewItemByIndex(itemIndex) is not { } item)
        {
            RefreshAllShownItem();
            return;
        }
        ItemList[ItemList.IndexOf(old)] = item;
        Put(item, PlaceOf(old));
        RecycleItemTmp(old);
        OnItemSizeChanged(itemIndex);
        ClearAllTmpRecycledItem();
    }

    /// <summary>
    /// Measures the cell again before the content size and positions that depend on it; an item
    /// without a cell is passed over.
    /// </summary>
    public void OnItemSizeChanged(int itemIndex)
    {
        if (GetShownItemByItemIndex(itemIndex) is not { } item)
            return;
        SetItemSize(item);
        UpdateContentSize();
        UpdateAllShownItemsPos();
    }

    /// <summary>
    /// Needs an empty ItemList, as the cell is appended and has to be the first.
    /// </summary>
    void ShowFrom(int firstItemIndex, float place)
    {
        if (GetNewItemByIndex(firstItemIndex) is not { } item)
            return;
        Put(item, place);
        ItemList.Add(item);
        UpdateContentSize();
        UpdateAllShownItemsPos();
        UpdateListView(mDistanceForRecycle0, mDistanceForRecycle1, mDistanceForNew0, mDistanceForNew1);
        ClearAllTmpRecycledItem();
    }

    /// <summary>Leaves no gap between the content and an edge of the view.</summary>
    void AdjustPanelPos()
    {
        if (ItemList.Count == 0)
            return;
        UpdateAllShownItemsPos();
        var (viewStart, viewEnd) = Reach(mViewPortRectTransform!.Rect);
        var (first, origin) = (ItemList[0], ContentOrigin);
        // Short content, or a gap before the first cell, scrolls back to the start. Otherwise a
        // gap at the end is closed: if the last cell ends at 370 in a view reaching to 400, a
        // scroll of 500 becomes 470.
        if (ViewPortSize >= GetContentPanelSize() || Reach(first, origin).Start > viewStart)
            Scrolled = mIsCenter ? 0 : PlaceOf(first);
        else if (viewEnd - Reach(ItemList[^1], origin).End is > 0 and var gap)
            Scrolled -= gap;
    }
}
