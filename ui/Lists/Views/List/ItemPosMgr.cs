namespace Orvex.ZUi;

/// <summary>
/// Where each item of a list begins, whether it was ever seen or not. A new size costs the work of one group; places behind it
/// are brought up to date over the next frames, or when somebody asks.
/// </summary>
sealed class ItemPosMgr(float itemDefaultSize)
{
    const int mItemMaxCountPerGroup = ItemSizeGroup.Room, GroupsPerFrame = 2;
    const float AtStart = 0.01f;

    readonly List<ItemSizeGroup> mItemSizeGroupList = [];

    /// <summary>The first group that may be out of date.</summary>
    int mDirtyBeginIndex = int.MaxValue;
    int mMaxNotEmptyGroupIndex;

    public float TotalSize { get; private set; }

    /// <summary>Items that a shorter list is given back have no size until they are measured.</summary>
    public void SetItemMaxCount(int maxCount)
    {
        mDirtyBeginIndex = 0;
        TotalSize = 0;
        var groups = (maxCount + mItemMaxCountPerGroup - 1) / mItemMaxCountPerGroup;
        if (mItemSizeGroupList.Count > groups)
            mItemSizeGroupList.RemoveRange(groups, mItemSizeGroupList.Count - groups);
        else if (mItemSizeGroupList.Count > 0)
            mItemSizeGroupList[^1].ClearOldData();
        while (mItemSizeGroupList.Count < groups)
            mItemSizeGroupList.Add(new(itemDefaultSize));
        mMaxNotEmptyGroupIndex = Math.Clamp(mMaxNotEmptyGroupIndex, 0, Math.Max(groups - 1, 0));
        for (var i = 0; i < groups; i++)
        {
            mItemSizeGroupList[i].SetItemCount(Math.Min(maxCount - i * mItemMaxCountPerGroup, mItemMaxCountPerGroup));
            TotalSize += mItemSizeGroupList[i].Size;
        }
    }

    public void SetItemSize(int itemIndex, float size)
    {
        var (group, place) = Math.DivRem(itemIndex, mItemMaxCountPerGroup);
        if (group >= mItemSizeGroupList.Count)
            return;
        var change = mItemSizeGroupList[group].SetItemSize(place, size);
        if (change != 0)
            mDirtyBeginIndex = Math.Min(mDirtyBeginIndex, group);
        TotalSize += change;
        if (size > 0)
            mMaxNotEmptyGroupIndex = Math.Max(mMaxNotEmptyGroupIndex, group);
    }

    public float GetItemPos(int itemIndex)
    {
        Update(true);
        var (group, place) = Math.DivRem(itemIndex, mItemMaxCountPerGroup);
        return group < mItemSizeGroupList.Count ? mItemSizeGroupList[group].GetItemStartPos(place) : 0;
    }

    public void Update(bool updateAll)
    {
        for (var done = 0; mDirtyBeginIndex < mItemSizeGroupList.Count && (updateAll || done < GroupsPerFrame); done++, mDirtyBeginIndex++)
            mItemSizeGroupList[mDirtyBeginIndex].Update(mDirtyBeginIndex == 0 ? 0 : mItemSizeGroupList[mDirtyBeginIndex - 1].End);
    }

    /// <returns>False when there is no item.</returns>
    public bool GetItemIndexAndPosAtGivenPos(float pos, out int index, out float itemPos)
    {
        Update(true);
        (index, itemPos) = (0, 0);
        if (mItemSizeGroupList.Count == 0)
            return true;
        var (low, high) = (0, itemDefaultSize == 0 ? mMaxNotEmptyGroupIndex : mItemSizeGroupList.Count - 1);
        if (pos < AtStart && mItemSizeGroupList[high] is { Start: 0, End: 0 })
            return true;
        while (low <= high)
        {
            var middle = (low + high) / 2;
            var group = mItemSizeGroupList[middle];
            if (group.End < pos)
                low = middle + 1;
            else if (group.Start > pos)
                high = middle - 1;
            else
            {
                var place = group.GetItemIndexByPos(pos - group.Start);
                if (place < 0)
                    return false;
                (index, itemPos) = (place + middle * mItemMaxCountPerGroup, group.GetItemStartPos(place));
                return true;
            }
        }
        return false;
    }
}
