/*
 * Brings the grid to rest with a cell's snap point on that of the view. Each update,
 * UpdateSnapMove finds the nearest cell, checks with CanSnap that the grid is free and slow
 * enough, lets UpdateCurSnapData choose a target, and moves the content a damped step towards it.
 * The state is in mCurSnapData: a target is set, then approached, then finished. A script can name
 * its own target with SetSnapTargetItemRowColumn. Distances are measured from the first item's
 * corner, as in the layout.
 */
namespace Orvex.ZUi;

// Lets the cell that is nearest to a point of the view come to rest there.
partial class ZLoopGridView
{
    /// <summary>A grid that bounces back from an edge by more does not come to rest yet.</summary>
    const float Overshoot = 3;

    struct SnapData
    {
        public SnapStatus mSnapStatus;
        public RowColumnPair mSnapTarget;

        /// <summary>Where the content goes, and how far it has to and has gone.</summary>
        public Vector2 mSnapNeedMoveDir;
        public float mTargetSnapVal, mCurSnapVal;

        /// <summary>A script wants this cell, even when another becomes the nearest.</summary>
        public bool mIsForceSnapTo;
    }

    /// <summary>The grid came to rest at a cell.</summary>
    public Action<ZLoopGridView, ZLoopGridViewItem>? mOnSnapItemFinished;
    public Action<ZLoopGridView>? mOnSnapNearestChanged;

    SnapData mCurSnapData;
    /// <summary>
    /// SmoothDamp keeps its speed here from one step to the next.
    /// </summary>
    float mSmoothDumpVel;
    Vector2 mLastSnapCheckPos;

    /// <summary>So often the nearest cell is still looked for while nothing moves.</summary>
    int mLeftSnapUpdateExtraCount = 1;

    public RowColumnPair CurSnapNearestItemRowColumn { get; private set; }

    public override void ClearSnapData() => mCurSnapData = default;

    public override void ForceSnapUpdateCheck() => mLeftSnapUpdateExtraCount = Math.Max(mLeftSnapUpdateExtraCount, 1);

    /// <summary>Goes the rest of the way at once.</summary>
    public void FinishSnapImmediately() => UpdateSnapMove(true);

    /// <summary>A cell that is not shown is forgotten again.</summary>
    public void SetSnapTargetItemRowColumn(int row, int column) => mCurSnapData = new()
    {
        mSnapStatus = SnapStatus.TargetHasSet,
        mSnapTarget = new(Math.Max(row, 0), Math.Max(column, 0)),
        mIsForceSnapTo = true,
    };

    void UpdateSnapMove(bool immediate)
    {
        if (!ItemSnapEnable)
            return;
        // Comes before CanSnap, so a change of the nearest cell is also reported while the grid is
        // held or still fast.
        UpdateNearestSnapItem();
        if (!CanSnap())
        {
            // This drops a script's target as well, so one set while the grid is held does not
            // outlast the next update.
            ClearSnapData();
            return;
        }
        UpdateCurSnapData();
        if (mCurSnapData.mSnapStatus != SnapStatus.SnapMoving)
            return;
        // Otherwise the scroll rect's own momentum would move the content along with the snap.
        mScrollRect!.StopMovement();
        var (gone, target) = (mCurSnapData.mCurSnapVal, mCurSnapData.mTargetSnapVal);
        var next = Mathf.SmoothDamp(gone, target, ref mSmoothDumpVel, mSmoothDumpRate, float.PositiveInfinity, Time.DeltaTime);
        mCurSnapData.mCurSnapVal = next;
        var isThere = immediate || MathF.Abs(target - next) < mSnapFinishThreshold;
        if (isThere)
        {
            next = target;
            mCurSnapData.mSnapStatus = SnapStatus.SnapMoveFinish;
        }
        // Only the difference to the last step is added: with 30 of 40 gone, an immediate finish
        // moves the remaining 10. The result is kept within the edges.
        mContainerTrans!.AnchoredPosition = GetContainerVaildPos(mContainerTrans.AnchoredPosition + mCurSnapData.mSnapNeedMoveDir * (next - gone));
        if (isThere && GetShownItemByRowColumn(CurSnapNearestItemRowColumn.mRow, CurSnapNearestItemRowColumn.mColumn) is { } nearest)
            mOnSnapItemFinished?.Invoke(this, nearest);
    }

    void UpdateNearestSnapItem()
    {
        if (mItemGroupList.Count == 0 || !IsContainerTransCanMove())
            return;
        var moved = GetContainerMovedDistance();
        // A resting grid is searched only while extra checks are left, each of which uses one up.
        // ForceSnapUpdateCheck provides one after a layout change.
        if (moved == mLastSnapCheckPos)
        {
            if (mLeftSnapUpdateExtraCount < 1)
                return;
            mLeftSnapUpdateExtraCount--;
        }
        mLastSnapCheckPos = moved;
        var nearest = FindNearestItem(SnapPoint(moved));
        if (nearest == CurSnapNearestItemRowColumn)
            return;
        CurSnapNearestItemRowColumn = nearest;
        if (nearest != RowColumnPair.None)
            mOnSnapNearestChanged?.Invoke(this);
    }

    RowColumnPair FindNearestItem(Vector2 point)
    {
        // This cell is only near the point, as snap pivots and spacing shift the points, so its
        // neighbours are compared too, nine cells at most. On a tie the first one found wins,
        // which is the lower row, then the lower column.
        var around = GetCeilItemRowColumnAtGivenAbsPos(point);
        var (nearest, least) = (RowColumnPair.None, float.MaxValue);
        for (var row = Math.Max(around.mRow - 1, 0); row <= around.mRow + 1 && row < mRowCount; row++)
            for (var column = Math.Max(around.mColumn - 1, 0); column <= around.mColumn + 1 && column < mColumnCount; column++)
                if ((SnapPointOf(row, column) - point).SquaredLength is var distance && distance < least)
                    (nearest, least) = (new(row, column), distance);
        return nearest;
    }

    bool CanSnap()
    {
        if (IsHeld || !IsContainerTransCanMove())
            return false;
        var (speed, at) = (mScrollRect!.Velocity, mContainerTrans!.AnchoredPosition);
        var beyond = at - GetContainerVaildPos(at);
        // The larger of both axes counts, for the speed as for the distance beyond an edge.
        return Math.Max(MathF.Abs(speed.X), MathF.Abs(speed.Y)) <= mSnapVecThreshold && Math.Max(MathF.Abs(beyond.X), MathF.Abs(beyond.Y)) <= Overshoot;
    }

    void UpdateCurSnapData()
    {
        ref var data = ref mCurSnapData;
        if (data.mSnapStatus is SnapStatus.SnapMoving or SnapStatus.SnapMoveFinish)
        {
            // A finished snap rests while its cell is still the nearest, and a forced one on its
            // way is not diverted. In other cases the nearest cell becomes the new target.
            if (data.mSnapTarget == CurSnapNearestItemRowColumn || data is { mSnapStatus: SnapStatus.SnapMoving, mIsForceSnapTo: true })
                return;
            data = default;
        }
        if (data.mSnapStatus == SnapStatus.NoTargetSet)
            data.mSnapTarget = CurSnapNearestItemRowColumn;
        // Also true for None, whose row and column of -1 match no cell.
        if (GetShownItemByRowColumn(data.mSnapTarget.mRow, data.mSnapTarget.mColumn) == null)
        {
            ClearSnapData();
            return;
        }
        // The content moves until both points meet.
        var way = SnapPoint(GetContainerMovedDistance()) - SnapPointOf(data.mSnapTarget.mRow, data.mSnapTarget.mColumn);
        // An axis that cannot scroll is left out, or the target distance could never be covered.
        way = Multiply(Way, new(mScrollRect!.Horizontal ? way.X : 0, mScrollRect.Vertical ? way.Y : 0));
        (data.mSnapStatus, data.mTargetSnapVal, data.mCurSnapVal) = (SnapStatus.SnapMoving, way.Length, 0);
        // A cell already in place has length 0, and dividing by it would give no valid direction.
        data.mSnapNeedMoveDir = way.Length > 0 ? way / way.Length : default;
    }

    /// <summary>
    /// In a view 300 high with items leading down, a pivot of 0.25 from the bottom is 0.75 from the
    /// top, so at a scroll of 100 the point is at 325.
    /// </summary>
    Vector2 SnapPoint(Vector2 moved) => moved + Multiply(Part(mViewPortSnapPivot), new(ViewPortWidth, ViewPortHeight));

    Vector2 SnapPointOf(int row, int column) => GetItemAbsPos(row, column) + Multiply(Part(mItemSnapPivot), mItemSize);

    /// <summary>Seen from the first item's corner.</summary>
    Vector2 Part(Vector2 pivot) => new(Way.X > 0 ? pivot.X : 1 - pivot.X, Way.Y > 0 ? pivot.Y : 1 - pivot.Y);
}
