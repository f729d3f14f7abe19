using VeltEngine.EventSystems;

namespace Orvex.ZUi;

/// <summary>
/// A grid of equal cells, of which only those near the view exist. A script gives it the cell of an item; a scroll rect on the
/// same object moves it.
/// </summary>
public sealed partial class ZLoopGridView : LoopViewBase, IBeginDragHandler, IDragHandler, IEndDragHandler
{
    /// <summary>The first updates look where the content is though it did not move: it may still get its size.</summary>
    const int FirstChecks = 4;

    public Action<PointerEventData>? mOnBeginDragAction, mOnDragingAction, mOnEndDragAction;

    Func<ZLoopGridView, int, int, int, ZLoopGridViewItem?>? mOnGetItemByRowColumn;
    bool mListViewInited;

    /// <param name="onGetItemByRowColumn">Gets the view, an item, its row and column, and gives the cell, which it takes with <see cref="NewListViewItem"/>.</param>
    public void InitGridView(int itemTotalCount, Func<ZLoopGridView, int, int, int, ZLoopGridViewItem?> onGetItemByRowColumn,
        ZLoopGridViewSettingParam? settingParam = null, ZLoopGridViewInitParam? initParam = null)
    {
        if (mListViewInited)
        {
            EngineConsole.LogError("ZLoopGridView.InitListView method can be called only once.");
            return;
        }
        mListViewInited = true;
        if (itemTotalCount < 0)
            EngineConsole.LogError("itemTotalCount is  < 0");
        UpdateFromSettingParam(settingParam);
        if (initParam != null)
            (mSmoothDumpRate, mSnapFinishThreshold, mSnapVecThreshold) = (initParam.mSmoothDumpRate, initParam.mSnapFinishThreshold, initParam.mSnapVecThreshold);
        if (!FindScrollRect())
            return;
        CheckAdaptiveCount();
        TakeOverBars(isReplaced: true);
        AdjustView();
        InitItemPool();
        mOnGetItemByRowColumn = onGetItemByRowColumn;
        mNeedCheckContentPosLeftCount = FirstChecks;
        ClearSnapData();
        ItemTotalCount = Math.Max(itemTotalCount, 0);
        UpdateAllGridSetting();
        ResetListView(true);
    }

    /// <summary>Until it starts anew. Cells that wait go on to do so.</summary>
    public void UnInitGridView()
    {
        ClearAllShownItems();
        mListViewInited = false;
        mOnGetItemByRowColumn = null;
        (mOnSnapItemFinished, mOnSnapNearestChanged) = (null, null);
        mOnBeginDragAction = mOnDragingAction = mOnEndDragAction = null;
        ForgetSelection();
    }

    public void ResetListView(bool resetPos)
    {
        if (resetPos)
            mContainerTrans!.AnchoredPosition = default;
        ForceSnapUpdateCheck();
    }

    /// <param name="resetPos">Goes back to the first item; otherwise the grid stays where it is.</param>
    public void SetListItemCount(int itemCount, bool resetPos = true)
    {
        if (itemCount < 0 || !resetPos && itemCount == ItemTotalCount)
            return;
        ClearSnapData();
        ItemTotalCount = itemCount;
        UpdateColumnRowCount();
        UpdateContentSize();
        ForceToCheckContentPos();
        if (itemCount == 0)
        {
            ClearAllShownItems();
            return;
        }
        VaildAndSetContainerPos();
        UpdateGridViewContent();
        ClearAllTmpRecycledItem();
        if (resetPos)
            MovePanelToItemByRowColumn(0, 0);
    }

    public void MovePanelToItemByIndex(int itemIndex, float offsetX = 0, float offsetY = 0)
    {
        if (ItemTotalCount == 0)
            return;
        var at = GetRowColumnByItemIndex(Math.Clamp(itemIndex, 0, ItemTotalCount - 1));
        MovePanelToItemByRowColumn(at.mRow, at.mColumn, offsetX, offsetY);
    }

    public void MovePanelToItemByRowColumn(int row, int column, float offsetX = 0, float offsetY = 0)
    {
        mScrollRect!.StopMovement();
        ClearSnapData();
        if (ItemTotalCount == 0)
            return;
        var (at, room, container) = (GetItemPos(row, column), Room, mContainerTrans!.AnchoredPosition);
        if (mScrollRect.Horizontal && room.X > 0)
            container.X = Math.Clamp(offsetX - at.X - mStartPadding.X, -room.X, room.X);
        if (mScrollRect.Vertical && room.Y > 0)
            container.Y = Math.Clamp(offsetY - at.Y - mStartPadding.Y, -room.Y, room.Y);
        mContainerTrans.AnchoredPosition = container;
        VaildAndSetContainerPos();
        ForceToCheckContentPos();
    }

    public void OnBeginDrag(PointerEventData d)
    {
        if (BeginDrag(d))
            mOnBeginDragAction?.Invoke(d);
    }

    public void OnDrag(PointerEventData d)
    {
        if (d.Button == PointerButton.Left)
            mOnDragingAction?.Invoke(d);
    }

    public void OnEndDrag(PointerEventData d)
    {
        if (EndDrag(d))
            mOnEndDragAction?.Invoke(d);
    }

    protected override void Update()
    {
        if (!mListViewInited || !mContainerTrans)
            return;
        UpdateSnapMove(false);
        UpdateGridViewContent();
        ClearAllTmpRecycledItem();
    }
}
