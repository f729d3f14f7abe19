using VeltEngine.EventSystems;
using VeltEngine.UI;

namespace Orvex.ZUi;

/// <summary>What <see cref="ZLoopListView"/> and <see cref="ZLoopGridView"/> have in common: a scroll rect beside them moves the content, and they make the cells for it.</summary>
public abstract partial class LoopViewBase : VeltBehaviour
{
    /// <summary>The cell that is nearest to a point of the view comes to rest there.</summary>
    [SerializeField] bool mItemSnapEnable;

    /// <summary>That point, and the point of the cell that comes there, in parts of their sizes from the lower left.</summary>
    [SerializeField] private protected Vector2 mViewPortSnapPivot, mItemSnapPivot;

    /// <summary>Seconds that the way there takes.</summary>
    [SerializeField] private protected float mSmoothDumpRate = 0.3f;
    [SerializeField] private protected float mSnapFinishThreshold = 0.1f;

    /// <summary>Faster contents go on.</summary>
    [SerializeField] private protected float mSnapVecThreshold = 145;

    /// <summary>The cells are laid out around the middle.</summary>
    public bool mIsCenter;

    /// <summary>Of the bars that move this view.</summary>
    readonly List<ClickEventListener> bars = [];

    private protected ScrollRect? mScrollRect;
    private protected RectTransform? mContainerTrans, mViewPortRectTransform;

    public ScrollRect? ScrollRect => mScrollRect;
    public RectTransform? ContainerTrans => mContainerTrans;
    public float ViewPortWidth => mViewPortRectTransform!.Rect.Width;
    public float ViewPortHeight => mViewPortRectTransform!.Rect.Height;
    public int ItemTotalCount { get; private protected set; }
    public bool IsDraging { get; private set; }
    public bool ItemSnapEnable { get => mItemSnapEnable; set => mItemSnapEnable = value; }

    public bool IsCenter
    {
        get => mIsCenter;
        set
        {
            mIsCenter = value;
            ResetPivotState();
        }
    }

    public abstract void ClearSnapData();

    /// <summary>Looks again for the cell that is nearest, though nothing moved.</summary>
    public abstract void ForceSnapUpdateCheck();

    /// <summary>Nobody tells of the end of its drag then.</summary>
    protected override void OnDisable() => IsDraging = false;

    private protected abstract void ResetPivotState();

    /// <summary>Finds what the view works with.</summary>
    private protected bool FindScrollRect()
    {
        mScrollRect = GetComponent<ScrollRect>();
        if (!mScrollRect)
        {
            EngineConsole.LogError($"{GetType().Name} Init Failed! ScrollRect component not found!", this);
            return false;
        }
        mContainerTrans = mScrollRect!.Content;
        mViewPortRectTransform = mScrollRect.Viewport ? mScrollRect.Viewport : (RectTransform)mScrollRect.Transform;
        if (mScrollRect.HorizontalBar && mScrollRect.HorizontalBarVisibility == ScrollbarVisibility.AutoHideAndExpandViewport)
            EngineConsole.LogError("ScrollRect.horizontalScrollbarVisibility cannot be set to AutoHideAndExpandViewport", this);
        if (mScrollRect.VerticalBar && mScrollRect.VerticalBarVisibility == ScrollbarVisibility.AutoHideAndExpandViewport)
            EngineConsole.LogError("ScrollRect.verticalScrollbarVisibility cannot be set to AutoHideAndExpandViewport", this);
        return true;
    }

    /// <summary>From now on a bar moves the content only while it is held: what it is told comes back from it less exact.</summary>
    private protected void TakeOverBars(bool isReplaced)
    {
        bars.Clear();
        if (mScrollRect!.Vertical)
            TakeOver(mScrollRect.VerticalBar, value => mScrollRect.VerticalNormalizedPosition = value, isReplaced);
        if (mScrollRect.Horizontal)
            TakeOver(mScrollRect.HorizontalBar, value => mScrollRect.HorizontalNormalizedPosition = value, isReplaced);
    }

    void TakeOver(Scrollbar? bar, Action<float> move, bool isReplaced)
    {
        if (!bar)
            return;
        var press = ClickEventListener.Get(bar!.Scenode);
        bars.Add(press);
        press.SetPointerUpHandler(_ => ForceSnapUpdateCheck());
        press.SetPointerDownHandler(_ =>
        {
            ClearSnapData();
            // A press beside the handle has moved it already.
            if (isReplaced)
                move(bar.Value);
        });
        if (!isReplaced)
            return;
        bar.OnValueChanged.RemoveAllListeners();
        bar.OnValueChanged.AddListener(value =>
        {
            if (press.IsPressd)
                move(value);
        });
    }

    private protected bool IsHeld => IsDraging || bars.Exists(bar => bar.IsPressd);

    private protected bool BeginDrag(PointerEventData d)
    {
        if (d.Button != PointerButton.Left)
            return false;
        IsDraging = true;
        ClearSnapData();
        return true;
    }

    private protected bool EndDrag(PointerEventData d)
    {
        if (d.Button != PointerButton.Left)
            return false;
        IsDraging = false;
        ForceSnapUpdateCheck();
        return true;
    }
}
