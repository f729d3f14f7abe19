/*
 * Gets the list's cells and gives them back. GetNewItemByIndex asks the script's callback for a
 * cell, which the script can take from a template's pool with NewListViewItem; the cell is then
 * numbered, laid out and measured. Placing it and adding it to ItemList is left to the caller.
 * With scroll bar support the measured size also goes to mItemPosMgr.
 */
using VeltEngine.UI;

namespace Orvex.ZUi;

partial class ZLoopListView
{
    private protected override IReadOnlyList<TmpletConfData> Tmplets => mItemTmpletDataList;

    public ItemTmpletConfData? GetItemTmpletConfData(string tmpletName) => (ItemTmpletConfData?)FindTmplet(tmpletName);

    /// <summary>For the script that is asked for a cell.</summary>
    public ZLoopListViewItem? NewListViewItem(string itemTmpletName)
    {
        if (Take<ZLoopListViewItem>(itemTmpletName) is not { } item)
            return null;
        var conf = (ItemTmpletConfData)PoolOf(itemTmpletName)!.Conf;
        (item.Padding, item.StartPosOffset) = (conf.mPadding, conf.mStartPosOffset);
        return item;
    }

    public override void RecycleAllItem()
    {
        foreach (var item in ItemList)
            RecycleItemTmp(item);
        ItemList.Clear();
    }

    /// <summary>Makes the cells of a template anew after it was changed.</summary>
    public void OnItemTmpletChanged(string tmpletName)
    {
        if (GetItemTmpletConfData(tmpletName) is not { } conf || PoolOf(tmpletName) is not { } pool)
            return;
        // Read before the cells are cleared; -1 marks an empty list, for which nothing is shown
        // again.
        var (first, place) = ItemList.Count > 0 ? (ItemList[0].ItemIndex, PlaceOf(ItemList[0])) : (-1, 0);
        ClearAllShownItems();
        pool.Renew(conf);
        if (first >= 0)
            ShowFrom(first, place);
    }

    private protected override void AddItemComponent(Scenode tmplet) => tmplet.AddComponent<ZLoopListViewItem>();

    private protected override LoopViewItemBase? Shown(int index) => GetShownItemByItemIndex(index);

    /// <summary>Null when there is no such item, or the script has none for it.</summary>
    ZLoopListViewItem? GetNewItemByIndex(int index)
    {
        // The upper limit holds for a positive total alone: of 20 items index 19 passes and 20
        // does not. Negative indexes pass when there is no scroll bar support.
        if (index < 0 && mSupportScrollBar || ItemTotalCount > 0 && index >= ItemTotalCount || mOnGetItemByIndex == null)
            return null;
        ZLoopListViewItem? item = null;
        var before = BeginAsking(index);
        try
        {
            item = mOnGetItemByIndex(this, index);
        }
        finally
        {
            // Runs even if the callback throws, so that BeginAsking is matched then too.
            EndAsking(before, item);
        }
        if (item == null)
            return null;
        (item.ItemIndex, item.ItemCreatedCheckFrameCount) = (index, mListUpdateCheckFrameCount);
        TellSelection(item);
        // Comes before SetItemSize, which has to measure the cell with its new contents laid out.
        LayoutRebuilder.ForceRebuild(item.CachedRectTransform);
        SetItemSize(item);
        return item;
    }

    void SetItemSize(ZLoopListViewItem item)
    {
        if (item.ItemSizeWithPadding <= 0 && !isFlat)
        {
            isFlat = true;
            ZDebug.LogError("{0} has cells without a size", ZTransformUtility.GetHierarchyPath(Transform));
        }
        if (!mSupportScrollBar)
            return;
        mItemPosMgr.SetItemSize(item.ItemIndex, item.ItemSizeWithPadding);
        // Equal counts too, so that measuring the last item again renews its padding.
        if (item.ItemIndex >= mLastItemIndex)
            (mLastItemIndex, mLastItemPadding) = (item.ItemIndex, item.Padding);
    }
}
