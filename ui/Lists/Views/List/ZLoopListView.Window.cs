namespace Orvex.ZUi;

// Keeps cells for the items near the view, and them and the content in their places.
partial class ZLoopListView
{
    const int MostSteps = 9999;

    /// <summary>The items that are known to have a cell, and whether there may be more beyond them.</summary>
    int mCurReadyMinItemIndex, mCurReadyMaxItemIndex;
    bool mNeedCheckNextMinItem = true, mNeedCheckNextMaxItem = true;

    /// <summary>Cells take no room, so none would ever fill the view.</summary>
    bool isFlat;

    /// <summary>The last item that was ever shown: the list ends without the space after it.</summary>
    int mLastItemIndex;
    float mLastItemPadding;

    int mListUpdateCheckFrameCount;
    Vector2 mLastFrameContainerPos, mAdjustedVec;
    bool mNeedAdjustVec;

    /// <summary>Cells leave and come one by one until nothing is left to do.</summary>
    public void UpdateListView(float distanceForRecycle0, float distanceForRecycle1, float distanceForNew0, float distanceForNew1)
    {
        mListUpdateCheckFrameCount++;
        for (var i = 1; Step(distanceForRecycle0, distanceForRecycle1, distanceForNew0, distanceForNew1); i++)
            if (i == MostSteps - 1)
            {
                EngineConsole.LogError($"UpdateListView {(IsVertList ? "Vertical" : " Horizontal")} while loop {MostSteps} times! something is wrong!");
                return;
            }
    }

    /// <summary>From the middle of the content, where the cells are laid out around it.</summary>
    public float GetCenterItemPos(int itemIndex) => ItemList.Count == 0 ? 0 : (itemIndex - (ItemTotalCount * 0.5f - 0.5f)) * ItemList[0].ItemSizeWithPadding;

    /// <returns>Whether something changed.</returns>
    bool Step(float recycle0, float recycle1, float new0, float new1)
    {
        if (ItemTotalCount == 0)
        {
            RecycleAllItem();
            return false;
        }
        if (ItemList.Count == 0)
            return AddFirst();
        var (first, last, origin) = (ItemList[0], ItemList[^1], ContentOrigin);
        var (viewStart, viewEnd) = Reach(mViewPortRectTransform!.Rect);
        if (Recycle(first, viewStart - Reach(first, origin).End > recycle0) || Recycle(last, Reach(last, origin).Start - viewEnd > recycle1))
            return true;
        return Reach(last, origin).End - viewEnd < new1 && AddAfter(last) || viewStart - Reach(first, origin).Start < new0 && AddBefore(first);
    }

    /// <summary>Nothing leaves under the player's finger, nor in the same update in which it came.</summary>
    bool Recycle(ZLoopListViewItem item, bool isFar)
    {
        if (!isFar || IsDraging || item.ItemCreatedCheckFrameCount == mListUpdateCheckFrameCount)
            return false;
        ItemList.Remove(item);
        RecycleItemTmp(item);
        if (!mSupportScrollBar)
        {
            UpdateContentSize();
            CheckIfNeedUpdataItemPos();
        }
        return true;
    }

    bool AddFirst()
    {
        var (index, place) = (0, Math.Max(Scrolled, 0));
        if (mSupportScrollBar && !mItemPosMgr.GetItemIndexAndPosAtGivenPos(place, out index, out place))
            return false;
        if (GetNewItemByIndex(index) is not { } item)
            return false;
        ItemList.Add(item);
        Put(item, place);
        UpdateContentSize();
        UpdateAllShownItemsPos();
        return true;
    }

    bool AddAfter(ZLoopListViewItem last)
    {
        if (last.ItemIndex > mCurReadyMaxItemIndex)
            (mCurReadyMaxItemIndex, mNeedCheckNextMaxItem) = (last.ItemIndex, true);
        var next = last.ItemIndex + 1;
        if (isFlat || next > mCurReadyMaxItemIndex && !mNeedCheckNextMaxItem)
            return false;
        if (GetNewItemByIndex(next) is not { } item)
        {
            mNeedCheckNextMaxItem = false;
            if (mArrangeType != ListItemArrangeType.BottomToTop)
                mCurReadyMaxItemIndex = last.ItemIndex;
            CheckIfNeedUpdataItemPos();
            return false;
        }
        ItemList.Add(item);
        Put(item, PlaceOf(last) + last.ItemSizeWithPadding);
        UpdateContentSize();
        CheckIfNeedUpdataItemPos();
        mCurReadyMaxItemIndex = Math.Max(mCurReadyMaxItemIndex, next);
        return true;
    }

    bool AddBefore(ZLoopListViewItem first)
    {
        if (first.ItemIndex < mCurReadyMinItemIndex)
            (mCurReadyMinItemIndex, mNeedCheckNextMinItem) = (first.ItemIndex, true);
        var next = first.ItemIndex - 1;
        if (isFlat || next < mCurReadyMinItemIndex && !mNeedCheckNextMinItem)
            return false;
        if (GetNewItemByIndex(next) is not { } item)
        {
            mNeedCheckNextMinItem = false;
            if (mArrangeType != ListItemArrangeType.BottomToTop)
                mCurReadyMinItemIndex = first.ItemIndex;
            return false;
        }
        ItemList.Insert(0, item);
        Put(item, PlaceOf(first) - item.ItemSizeWithPadding);
        UpdateContentSize();
        CheckIfNeedUpdataItemPos();
        mCurReadyMinItemIndex = Math.Min(mCurReadyMinItemIndex, next);
        return true;
    }

    float GetContentPanelSize()
    {
        if (mIsCenter)
            return ItemList.Count == 0 ? 0 : MathF.Abs(GetCenterItemPos(0)) * 2 + ItemList[0].ItemSize;
        if (mSupportScrollBar)
            return Math.Max(mItemPosMgr.TotalSize - mLastItemPadding, 0);
        var size = ItemList.Count == 0 ? 0 : -ItemList[^1].Padding;
        foreach (var item in ItemList)
            size += item.ItemSizeWithPadding;
        return size;
    }

    void UpdateContentSize()
    {
        var size = GetContentPanelSize();
        if (!IsVertList)
            size += mLeftOffset + mRightOffset;
        if (SizeOf(mContainerTrans!) != size)
            mContainerTrans!.SetSizeWithCurrentAnchors(IsVertList ? Axis.Vertical : Axis.Horizontal, size);
    }

    /// <summary>Lays the cells out from the first one. The content moves against that, so that they stay where they are seen.</summary>
    void UpdateAllShownItemsPos()
    {
        if (ItemList.Count == 0)
            return;
        if (Time.DeltaTime is > 0 and var dt)
            mAdjustedVec = (mContainerTrans!.AnchoredPosition - mLastFrameContainerPos) / dt;
        var first = ItemList[0];
        var place = mIsCenter ? GetCenterItemPos(first.ItemIndex) : mSupportScrollBar ? mItemPosMgr.GetItemPos(first.ItemIndex) : 0;
        var moved = place - PlaceOf(first);
        foreach (var item in ItemList)
        {
            Put(item, place);
            place += item.ItemSizeWithPadding;
        }
        if (moved != 0)
            Scrolled += moved;
        if (!IsDraging || mPointerEventData == null)
            return;
        // The drag goes on from where the content is now.
        mScrollRect!.OnBeginDrag(mPointerEventData);
        mScrollRect.Rebuild(VeltEngine.UI.CanvasStage.PostLayout);
        mScrollRect.Velocity = mAdjustedVec;
        mNeedAdjustVec = true;
    }

    void RestoreVelocity()
    {
        if (mNeedAdjustVec && On(mScrollRect!.Velocity) * On(mAdjustedVec) > 0)
            mScrollRect.Velocity = mAdjustedVec;
        mNeedAdjustVec = false;
    }

    /// <summary>Sizes turned out other than they were taken for.</summary>
    void CheckIfNeedUpdataItemPos()
    {
        if (ItemList.Count == 0)
            return;
        var (first, last, size) = (ItemList[0], ItemList[^1], GetContentPanelSize());
        var (start, end) = (PlaceOf(first), PlaceOf(last) + last.ItemSize);
        if (start < 0 || start != 0 && first.ItemIndex == mCurReadyMinItemIndex || end > size || end != size && last.ItemIndex == mCurReadyMaxItemIndex)
            UpdateAllShownItemsPos();
    }
}
