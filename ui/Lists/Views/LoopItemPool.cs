namespace Orvex.ZUi;

/// <summary>
/// The cells of one template that wait for their next use. Those that came back in this frame stay as they are until its end,
/// so that a cell may go from one edge of the view to the other without being switched off.
/// </summary>
sealed class LoopItemPool(TmpletConfData conf, RectTransform parent)
{
    static int mCurItemIdCount;

    readonly List<LoopViewItemBase> mTmpPooledItemList = [], mPooledItemList = [];

    public TmpletConfData Conf { get; private set; } = conf;

    public void Fill()
    {
        for (var i = 0; i < Conf.mInitCreateCount; i++)
            RecycleItemReal(CreateItem());
    }

    public LoopViewItemBase GetItem()
    {
        // When all are shown anew, each item gets its own cell back.
        var item = Take(mTmpPooledItemList, 0) ?? Take(mPooledItemList, ^1) ?? CreateItem();
        item.Scenode.SetActiveEx(true);
        item.ItemId = ++mCurItemIdCount;
        return item;
    }

    public void RecycleItem(LoopViewItemBase item)
    {
        mTmpPooledItemList.Add(item);
        item.OnRecycle();
    }

    public void ClearTmpRecycledItem()
    {
        foreach (var item in mTmpPooledItemList)
            RecycleItemReal(item);
        mTmpPooledItemList.Clear();
    }

    public void DestroyAllItem()
    {
        ClearTmpRecycledItem();
        foreach (var item in mPooledItemList)
            if (item)
                VeltObject.Destroy(item.Scenode);
        mPooledItemList.Clear();
    }

    /// <summary>The template is another one now.</summary>
    public void Renew(TmpletConfData changed)
    {
        DestroyAllItem();
        Conf = changed;
        Fill();
    }

    public void ResetAllPoolItemAnchor(Action<RectTransform> adjust)
    {
        foreach (var item in mPooledItemList)
            adjust(item.CachedRectTransform);
        foreach (var item in mTmpPooledItemList)
            adjust(item.CachedRectTransform);
    }

    static LoopViewItemBase? Take(List<LoopViewItemBase> items, Index end)
    {
        while (items.Count > 0)
        {
            var item = items[end];
            items.RemoveAt(end.GetOffset(items.Count));
            if (item)
                return item;
        }
        return null;
    }

    LoopViewItemBase CreateItem()
    {
        var made = VeltObject.Instantiate(Conf.mItemTmplet!, parent);
        made.SetActive(true);
        var item = made.GetComponent<LoopViewItemBase>()!;
        item.ItemTmpletName = Conf.mItemTmplet!.Name;
        return item;
    }

    void RecycleItemReal(LoopViewItemBase item)
    {
        if (!item)
            return;
        item.Scenode.SetActive(false);
        mPooledItemList.Add(item);
    }
}
