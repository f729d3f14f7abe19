namespace Orvex.ZUi;

/// <summary>The sizes of up to a hundred neighbours, and where each begins.</summary>
sealed class ItemSizeGroup
{
    public const int Room = 100;

    readonly float mItemDefaultSize;
    readonly float[] mItemSizeArray = new float[Room];

    /// <summary>From the group's start.</summary>
    readonly float[] mItemStartPosArray = new float[Room];

    /// <summary>The first place that may be out of date.</summary>
    int mDirtyBeginIndex;

    /// <summary>The last item that has a size: beyond it there is nothing to find.</summary>
    int mMaxNoZeroIndex;

    public ItemSizeGroup(float itemDefaultSize)
    {
        mItemDefaultSize = itemDefaultSize;
        Array.Fill(mItemSizeArray, itemDefaultSize);
        Size = itemDefaultSize * Room;
    }

    public int ItemCount { get; private set; } = Room;
    public float Size { get; private set; }
    public float Start { get; private set; }
    public float End { get; private set; }

    public float GetItemStartPos(int index) => Start + mItemStartPosArray[index];

    /// <returns>By how much the group grew.</returns>
    public float SetItemSize(int index, float size)
    {
        if (size > 0)
            mMaxNoZeroIndex = Math.Max(mMaxNoZeroIndex, index);
        var change = size - mItemSizeArray[index];
        if (change == 0)
            return 0;
        mItemSizeArray[index] = size;
        mDirtyBeginIndex = Math.Min(mDirtyBeginIndex, index);
        Size += change;
        return change;
    }

    public void SetItemCount(int count)
    {
        mMaxNoZeroIndex = Math.Min(mMaxNoZeroIndex, count);
        if (count == ItemCount)
            return;
        ItemCount = count;
        mDirtyBeginIndex = Math.Min(mDirtyBeginIndex, count);
        Size = 0;
        foreach (var size in mItemSizeArray.AsSpan(0, count))
            Size += size;
    }

    /// <summary>Sizes beyond the count are those of items that no longer exist.</summary>
    public void ClearOldData()
    {
        Array.Clear(mItemSizeArray, ItemCount, Room - ItemCount);
        mDirtyBeginIndex = Math.Min(mDirtyBeginIndex, ItemCount);
    }

    public void Update(float start)
    {
        for (var i = Math.Max(mDirtyBeginIndex, 1); i < ItemCount; i++)
            mItemStartPosArray[i] = mItemStartPosArray[i - 1] + mItemSizeArray[i - 1];
        mDirtyBeginIndex = ItemCount;
        (Start, End) = (start, start + Size);
    }

    /// <param name="pos">From the group's start.</param>
    /// <returns>-1 when there is none.</returns>
    public int GetItemIndexByPos(float pos)
    {
        var (low, high) = (0, mItemDefaultSize == 0 ? Math.Min(mMaxNoZeroIndex, ItemCount - 1) : ItemCount - 1);
        while (low <= high)
        {
            var middle = (low + high) / 2;
            var start = mItemStartPosArray[middle];
            if (start + mItemSizeArray[middle] < pos)
                low = middle + 1;
            else if (start > pos)
                high = middle - 1;
            else
                return middle;
        }
        return -1;
    }
}
