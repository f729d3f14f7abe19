using VeltEngine.EventSystems;

namespace Orvex.ZUi;

/// <summary>
/// A list whose cells may be of different kinds and sizes. A script gives it the cell of an item when that comes near the view;
/// a scroll rect on the same object moves it.
/// </summary>
public sealed partial class ZLoopListView : LoopViewBase, IBeginDragHandler, IDragHandler, IEndDragHandler
{
    [SerializeField] List<ItemTmpletConfData> mItemTmpletDataList = [];
    [SerializeField] ListItemArrangeType mArrangeType;

    /// <summary>The place and size of all items are known, not only of those that are shown.</summary>
    [SerializeField] bool mSupportScrollBar = true;

    /// <summary>A horizontal content is so much longer.</summary>
    [SerializeField] float mLeftOffset, mRightOffset;

    [SerializeField] float mItemDefaultWithPaddingSize = 20;

    /// <summary>How far beyond the view cells stay and come, at the start and at the end.</summary>
    [SerializeField] float mDistanceForRecycle0 = 300, mDistanceForNew0 = 200, mDistanceForRecycle1 = 300, mDistanceForNew1 = 200;
    [SerializeField] float mSnapMoveDefaultMaxAbsVec = 3400;
    [SerializeField] bool mNeedReplaceScrollbarEventHandler = true;

    public Action<ZLoopListView>? OnListViewStart;
    public Action? mOnBeginDragAction, mOnDragingAction, mOnEndDragAction;

    readonly Vector3[] mViewPortRectLocalCorners = new Vector3[4];
    Func<ZLoopListView, int, ZLoopListViewItem?>? mOnGetItemByIndex;
    ItemPosMgr mItemPosMgr = new(0);
    PointerEventData? mPointerEventData;
    bool mListViewInited;

    public ListItemArrangeType ArrangeType { get => mArrangeType; set => mArrangeType = value; }
    public bool IsVertList => mArrangeType is ListItemArrangeType.TopToBottom or ListItemArrangeType.BottomToTop;
    public bool SupportScrollBar { get => mSupportScrollBar; set => mSupportScrollBar = value; }
    public float LeftOffset { get => mLeftOffset; set => mLeftOffset = value; }
    public float RightOffset { get => mRightOffset; set => mRightOffset = value; }
    public List<ItemTmpletConfData> ItemTmpletDataList => mItemTmpletDataList;

    /// <summary>The cells that exist, in order and without a gap.</summary>
    public List<ZLoopListViewItem> ItemList { get; } = [];

    /// <summary>Bottom left, top left, top right, bottom right.</summary>
    public Vector3[] ViewPortRectLocalCorners
    {
        get
        {
            mViewPortRectTransform!.GetLocalCorners(mViewPortRectLocalCorners);
            return mViewPortRectLocalCorners;
        }
    }

    /// <param name="itemTotalCount">Less than 0 for a list that ends where the script gives no more cells.</param>
    /// <param name="onGetItemByIndex">Gives the cell of an item, which it takes with <see cref="NewListViewItem"/>.</param>
    public void InitListView(int itemTotalCount, Func<ZLoopListView, int, ZLoopListViewItem?> onGetItemByIndex, LoopListViewInitParam? initParam = null)
    {
        if (initParam != null)
            Copy(initParam);
        if (!FindScrollRect())
            return;
        if (mDistanceForRecycle0 <= mDistanceForNew0)
            EngineConsole.LogError("mDistanceForRecycle0 should be bigger than mDistanceForNew0");
        if (mDistanceForRecycle1 <= mDistanceForNew1)
            EngineConsole.LogError("mDistanceForRecycle1 should be bigger than mDistanceForNew1");
        mItemPosMgr = new ItemPosMgr(mItemDefaultWithPaddingSize);
        (mScrollRect!.Vertical, mScrollRect.Horizontal) = (IsVertList, !IsVertList);
        TakeOverBars(mNeedReplaceScrollbarEventHandler && mSupportScrollBar);
        Adjust(mViewPortRectTransform!, pivotOnly: true);
        Adjust(mContainerTrans!);
        InitItemPool();
        mOnGetItemByIndex = onGetItemByIndex;
        if (mListViewInited)
            EngineConsole.LogError("ZLoopListView.InitListView method can be called only once.");
        mListViewInited = true;
        ResetListView(true);
        ClearSnapData();
        ExpectItems(itemTotalCount);
        mCurReadyMinItemIndex = mCurReadyMaxItemIndex = 0;
        UpdateContentSize();
    }

    /// <summary>Until it starts anew. Cells that wait go on to do so.</summary>
    public void UnInitListView()
    {
        ClearAllShownItems();
        mListViewInited = false;
        mOnGetItemByIndex = null;
        (OnListViewStart, mOnSnapItemFinished, mOnSnapNearestChanged) = (null, null, null);
        mOnBeginDragAction = mOnDragingAction = mOnEndDragAction = null;
        ForgetSelection();
    }

    public void ResetListView(bool resetPos)
    {
        if (resetPos)
            mContainerTrans!.AnchoredPosition = default;
        ForceSnapUpdateCheck();
    }

    /// <param name="resetPos">Goes back to the first item; otherwise the list stays where it is.</param>
    public void SetListItemCount(int itemCount, bool resetPos = true)
    {
        if (!resetPos && itemCount == ItemTotalCount)
            return;
        ClearSnapData();
        ExpectItems(itemCount);
        if (itemCount == 0)
        {
            mNeedCheckNextMinItem = mNeedCheckNextMaxItem = false;
            mCurReadyMinItemIndex = mCurReadyMaxItemIndex = 0;
            ClearAllShownItems();
            UpdateContentSize();
            return;
        }
        if (itemCount > 0)
            mCurReadyMaxItemIndex = Math.Min(mCurReadyMaxItemIndex, itemCount - 1);
        if (resetPos || ItemList.Count == 0)
            MovePanelToItemIndex(0, 0);
        else if (itemCount > 0 && ItemList[^1].ItemIndex >= itemCount)
            MovePanelToItemIndex(itemCount - 1, 0);
        else
        {
            UpdateContentSize();
            UpdateAllShownItemsPos();
        }
    }

    public void OnBeginDrag(PointerEventData d)
    {
        if (!BeginDrag(d))
            return;
        CacheDragPointerEventData(d);
        mOnBeginDragAction?.Invoke();
    }

    public void OnDrag(PointerEventData d)
    {
        if (d.Button != PointerButton.Left)
            return;
        CacheDragPointerEventData(d);
        mOnDragingAction?.Invoke();
    }

    public void OnEndDrag(PointerEventData d)
    {
        if (!EndDrag(d))
            return;
        mOnEndDragAction?.Invoke();
    }

    protected override void Start() => OnListViewStart?.Invoke(this);

    protected override void Update()
    {
        if (!mListViewInited)
            return;
        RestoreVelocity();
        if (mSupportScrollBar)
            mItemPosMgr.Update(false);
        UpdateSnapMove(false, false);
        UpdateListView(mDistanceForRecycle0, mDistanceForRecycle1, mDistanceForNew0, mDistanceForNew1);
        ClearAllTmpRecycledItem();
        mLastFrameContainerPos = mContainerTrans!.AnchoredPosition;
    }

    private protected override void ResetPivotState()
    {
        if (!mContainerTrans)
            return;
        Adjust(mViewPortRectTransform!, pivotOnly: true);
        Adjust(mContainerTrans!);
        foreach (var item in ItemList)
            AdjustItem(item.CachedRectTransform);
        ResetPoolItemAnchor();
    }

    void ExpectItems(int count)
    {
        ItemTotalCount = count;
        if (count < 0)
            mSupportScrollBar = false;
        mItemPosMgr.SetItemMaxCount(mSupportScrollBar ? count : 0);
        mNeedCheckNextMinItem = mNeedCheckNextMaxItem = true;
        isFlat = false;
        mLeftSnapUpdateExtraCount = 1;
    }

    void Copy(LoopListViewInitParam from)
    {
        (mDistanceForRecycle0, mDistanceForNew0) = (from.mDistanceForRecycle0, from.mDistanceForNew0);
        (mDistanceForRecycle1, mDistanceForNew1) = (from.mDistanceForRecycle1, from.mDistanceForNew1);
        (mSmoothDumpRate, mSnapFinishThreshold, mSnapVecThreshold) = (from.mSmoothDumpRate, from.mSnapFinishThreshold, from.mSnapVecThreshold);
        mItemDefaultWithPaddingSize = from.mItemDefaultWithPaddingSize;
    }

    /// <summary>To take the drag up again after the content was moved under the pointer.</summary>
    void CacheDragPointerEventData(PointerEventData d)
    {
        mPointerEventData ??= new(EventSystem.Current);
        (mPointerEventData.Button, mPointerEventData.Position) = (d.Button, d.Position);
        (mPointerEventData.CurrentRaycast, mPointerEventData.PressRaycast) = (d.CurrentRaycast, d.PressRaycast);
    }
}
