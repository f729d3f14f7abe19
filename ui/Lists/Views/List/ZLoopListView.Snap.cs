namespace Orvex.ZUi;

// Lets the cell that is nearest to a point of the view come to rest there.
partial class ZLoopListView
{
    /// <summary>A list that bounces back from an edge by more does not come to rest yet.</summary>
    const float Overshoot = 3;

    struct SnapData()
    {
        public SnapStatus mSnapStatus;
        public int mSnapTargetIndex;

        /// <summary>How far the content has to go, and has gone.</summary>
        public float mTargetSnapVal, mCurSnapVal;

        /// <summary>A script wants this item, whether it is shown or not.</summary>
        public bool mIsForceSnapTo;

        /// <summary>The cell that the list goes to while the wanted one is not there yet, or -1.</summary>
        public int mTempTargetIndex = -1;
        public float mMoveMaxAbsVec = -1;
    }

    /// <summary>The list came to rest at a cell.</summary>
    public Action<ZLoopListView, ZLoopListViewItem>? mOnSnapItemFinished;

    public Action<ZLoopListView, ZLoopListViewItem>? mOnSnapNearestChanged;

    SnapData mCurSnapData = new();
    float mSmoothDumpVel;
    float mLastSnapCheckPos;

    /// <summary>So often the nearest cell is still looked for while nothing moves.</summary>
    int mLeftSnapUpdateExtraCount = 1;

    /// <summary>Units in a second, for the way to an item that a script wants.</summary>
    public float SnapMoveDefaultMaxAbsVec { get => mSnapMoveDefaultMaxAbsVec; set => mSnapMoveDefaultMaxAbsVec = value; }

    public int CurSnapNearestItemIndex { get; private set; } = -1;

    public override void ClearSnapData() => mCurSnapData = new();

    public override void ForceSnapUpdateCheck() => mLeftSnapUpdateExtraCount = Math.Max(mLeftSnapUpdateExtraCount, 1);

    /// <summary>Goes the rest of the way at once.</summary>
    public void FinishSnapImmediately() => UpdateSnapMove(true, false);

    /// <param name="moveMaxAbsVec">Units in a second; 0 for the usual ones.</param>
    public void SetSnapTargetItemIndex(int itemIndex, float moveMaxAbsVec = -1)
    {
        mScrollRect!.StopMovement();
        mCurSnapData = new()
        {
            mSnapStatus = SnapStatus.TargetHasSet,
            mSnapTargetIndex = ItemTotalCount < 1 ? itemIndex : Math.Clamp(itemIndex, 0, ItemTotalCount - 1),
            mIsForceSnapTo = true,
            mMoveMaxAbsVec = moveMaxAbsVec,
        };
    }

    public void UpdateAllShownItemSnapData()
    {
        if (!ItemSnapEnable || ItemList.Count == 0)
            return;
        var (point, start) = (SnapPoint, Reach(ItemList[0], ContentOrigin).Start);
        foreach (var item in ItemList)
        {
            item.DistanceWithViewPortSnapCenter = Way * (point - SnapPointOf(item, start));
            start += item.ItemSizeWithPadding;
        }
    }

    void UpdateSnapMove(bool immediate, bool forceSendEvent)
    {
        if (!ItemSnapEnable || ItemList.Count == 0)
            return;
        FindNearest(forceSendEvent);
        if (!CanSnap())
        {
            ClearSnapData();
            return;
        }
        UpdateCurSnapData();
        if (mCurSnapData.mSnapStatus != SnapStatus.SnapMoving)
            return;
        mScrollRect!.StopMovement();
        var (gone, target) = (mCurSnapData.mCurSnapVal, mCurSnapData.mTargetSnapVal);
        var next = mCurSnapData.mCurSnapVal = NextStep(gone, target);
        if (immediate || MathF.Abs(target - next) < mSnapFinishThreshold)
        {
            mCurSnapData.mSnapStatus = SnapStatus.SnapMoveFinish;
            next = target;
        }
        Scrolled = Math.Clamp(Scrolled - (next - gone), Range.Low, Range.High);
        if (mCurSnapData.mSnapStatus == SnapStatus.SnapMoveFinish && GetShownItemByItemIndex(CurSnapNearestItemIndex) is { } nearest)
            mOnSnapItemFinished?.Invoke(this, nearest);
    }

    float NextStep(float gone, float target)
    {
        if (mCurSnapData.mTempTargetIndex < 0)
        {
            if (mSmoothDumpVel * target < 0)
                mSmoothDumpVel = 0;
            return Mathf.SmoothDamp(gone, target, ref mSmoothDumpVel, mSmoothDumpRate, float.PositiveInfinity, Time.DeltaTime);
        }
        var speed = mCurSnapData.mMoveMaxAbsVec > 0 ? mCurSnapData.mMoveMaxAbsVec : mSnapMoveDefaultMaxAbsVec;
        mSmoothDumpVel = target >= 0 ? speed : -speed;
        return MathF.Abs(target - gone) <= speed * Time.DeltaTime ? target : gone + mSmoothDumpVel * Time.DeltaTime;
    }

    void FindNearest(bool forceSendEvent)
    {
        var at = Scrolled;
        if (at == mLastSnapCheckPos)
        {
            if (mLeftSnapUpdateExtraCount < 1)
                return;
            mLeftSnapUpdateExtraCount--;
        }
        mLastSnapCheckPos = at;
        var (point, start) = (SnapPoint, Reach(ItemList[0], ContentOrigin).Start);
        var (nearest, least) = (ItemList[0], float.MaxValue);
        foreach (var item in ItemList)
        {
            var distance = MathF.Abs(point - SnapPointOf(item, start));
            if (distance >= least)
                break;
            (nearest, least) = (item, distance);
            start += item.ItemSizeWithPadding;
        }
        if (nearest.ItemIndex == CurSnapNearestItemIndex && !forceSendEvent)
            return;
        CurSnapNearestItemIndex = nearest.ItemIndex;
        mOnSnapNearestChanged?.Invoke(this, nearest);
    }

    bool CanSnap() =>
        !IsHeld && ViewPortSize < SizeOf(mContainerTrans!) && MathF.Abs(On(mScrollRect!.Velocity)) <= mSnapVecThreshold
        && Scrolled >= Range.Low - Overshoot && Scrolled <= Range.High + Overshoot;

    void UpdateCurSnapData()
    {
        ref var data = ref mCurSnapData;
        if (data.mSnapStatus == SnapStatus.SnapMoving && data.mIsForceSnapTo)
        {
            // The wanted cell, or one that is nearer to it, may have come meanwhile.
            if (data.mTempTargetIndex >= 0 && GetShownItemNearestItemIndex(data.mSnapTargetIndex)!.ItemIndex != data.mTempTargetIndex)
                Aim();
            return;
        }
        if (data.mSnapStatus is SnapStatus.SnapMoving or SnapStatus.SnapMoveFinish)
        {
            if (data.mSnapTargetIndex == CurSnapNearestItemIndex)
                return;
            data.mSnapStatus = SnapStatus.NoTargetSet;
        }
        if (data.mSnapStatus == SnapStatus.NoTargetSet)
        {
            if (GetShownItemByItemIndex(CurSnapNearestItemIndex) == null)
                return;
            (data.mSnapTargetIndex, data.mIsForceSnapTo) = (CurSnapNearestItemIndex, false);
        }
        Aim();
    }

    void Aim()
    {
        UpdateAllShownItemSnapData();
        var item = GetShownItemNearestItemIndex(mCurSnapData.mSnapTargetIndex)!;
        mCurSnapData.mTempTargetIndex = item.ItemIndex == mCurSnapData.mSnapTargetIndex ? -1 : item.ItemIndex;
        mCurSnapData.mSnapStatus = SnapStatus.SnapMoving;
        (mCurSnapData.mTargetSnapVal, mCurSnapData.mCurSnapVal) = (Way * item.DistanceWithViewPortSnapCenter, 0);
    }

    float SnapPoint => Reach(mViewPortRectTransform!.Rect).Start + Part(mViewPortSnapPivot) * ViewPortSize;

    float SnapPointOf(ZLoopListViewItem item, float start) => start + Part(mItemSnapPivot) * item.ItemSize;

    /// <summary>Seen from the list's start.</summary>
    float Part(Vector2 pivot) => Way > 0 ? On(pivot) : 1 - On(pivot);
}
