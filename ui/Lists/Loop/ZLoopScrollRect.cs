using Orvex.ZGame;
using VeltEngine.EventSystems;
using VeltEngine.UI;

namespace Orvex.ZUi;

/// <summary>
/// A list of any length that has cells only for the items near its view. Scripts tell how many items there are, and fill each
/// cell when it gets an index. A line is a row of a vertical list or a column of a horizontal one, with several cells where the
/// content is a grid.
/// </summary>
public abstract partial class ZLoopScrollRect : UIBehaviour, IWidget
{
    /// <summary>Where the cells come from.</summary>
    public ZLoopScrollTmpletSource TmpletSource = new();

    /// <summary>The last item is where the list begins; it grows upwards or to the left.</summary>
    public bool ReverseDirection;

    /// <summary>The list belongs to a dropdown, which keeps the one that it copies filled.</summary>
    [SerializeField] bool isDropDownRect_;
    [SerializeField] RectTransform? content_;
    [SerializeField] RectTransform? viewport_;

    bool initDirty_;
    RectTransform? viewRect_;
    Vector2 contentOrgPos_, contentOrgSize_;
    ZVeltEvent? onUnInitEvent_;
    ZUiLoopScrollRectItemChangedEvent? onAddItemEvent_, onRemoveItemEvent_;

    public abstract string DefaultName { get; }
    public abstract string ShortName { get; }

    public RectTransform? Content => content_;

    /// <summary>What the content is seen through; without one it is the own rectangle.</summary>
    public RectTransform? Viewport
    {
        get => viewport_;
        set
        {
            (viewport_, viewRect_) = (value, null);
            SetDirtyCaching();
        }
    }

    public RectTransform ViewRect => viewRect_ ? viewRect_! : viewRect_ = viewport_ ? viewport_! : SelfRectTransform;
    public RectTransform SelfRectTransform => (RectTransform)Transform;

    /// <summary>A new cell joins the list; it has no index yet. Those that are used again are not told.</summary>
    public ZUiLoopScrollRectItemChangedEvent OnAddItemChangedEvent => onAddItemEvent_ ??= new();

    /// <summary>A cell leaves the list.</summary>
    public ZUiLoopScrollRectItemChangedEvent OnRemoveItemChangedEvent => onRemoveItemEvent_ ??= new();

    public ZVeltEvent OnUnInitEvent => onUnInitEvent_ ??= new();

    public void Init()
    {
        if (initDirty_)
            return;
        initDirty_ = true;
        multiSelected_ = ZList<int>.Rent();
        TmpletSource.Init(OnRemoveItemChangedEvent);
        if (content_)
            (contentOrgPos_, contentOrgSize_) = (content_!.AnchoredPosition, content_.SizeDelta);
        showScrollbarTag_ = false;
    }

    public void UnInit()
    {
        if (!initDirty_)
            return;
        initDirty_ = false;
        ClearCells();
        lastTurnOfFormerLife = turn_;
        ZList<int>.Return(ref multiSelected_);
        Velocity = default;
        TmpletSource.UnInit();
        onUnInitEvent_?.Invoke();
        foreach (var e in (ReadOnlySpan<ZVeltEventBase?>)[onAddItemEvent_, onRemoveItemEvent_, onUnInitEvent_, onDragEvent_, onEndDragEvent_])
            e?.RemoveAllListeners();
        contentConstraintCount_ = 0;
    }

    /// <summary>Whoever listens goes on to do so.</summary>
    public void ClearAll() => ClearCells();

    protected override void Awake() => Init();

    protected override void OnEnable()
    {
        ListenToBars(true);
        CanvasUpdates.RegisterLayout(this);
    }

    protected override void OnDisable()
    {
        CanvasUpdates.Unregister(this);
        ListenToBars(false);
        (dragging_, hasRebuiltLayout_, Velocity) = (false, false, default);
        LayoutRebuilder.MarkForRebuild(SelfRectTransform);
    }

    protected override void OnDestroy() => UnInit();

    protected override void OnRectTransformDimensionsChange() => SetDirty();

    void SetDirty()
    {
        if (IsActive())
            LayoutRebuilder.MarkForRebuild(SelfRectTransform);
    }

    void SetDirtyCaching()
    {
        if (!IsActive())
            return;
        CanvasUpdates.RegisterLayout(this);
        LayoutRebuilder.MarkForRebuild(SelfRectTransform);
    }
}
