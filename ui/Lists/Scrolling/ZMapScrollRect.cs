using Orvex.ZGame;
using VeltEngine.EventSystems;
using VeltEngine.Lua;
using VeltEngine.UI;

namespace Orvex.ZUi;

/// <summary>A large picture that is drawn about behind its view, and that the wheel makes larger and smaller around a point.</summary>
public sealed partial class ZMapScrollRect : UIBehaviour, IWidget, IBeginDragHandler, IDragHandler, IEndDragHandler, IScrollHandler
{
    public const string DEFAULT_NAME = "ZMapScrollRect";
    public const string SHORT_NAME = "ZMapScroll";

    /// <summary>Nothing comes back from a scale of 0.</summary>
    const float SmallestScale = 0.001f;

    /// <summary>Steps of the wheel from the smallest to the largest scale.</summary>
    const int Steps = 10;

    public float maxContentSize = 1;
    public float unitChangeSize = 0.01f;

    [SerializeField] RectTransform? content_;
    [SerializeField] RectTransform? viewRect_;
    [SerializeField] bool isHorizontal_;
    [SerializeField] bool isVertical_;
    [SerializeField] MapScrollMovementType m_MovementType;
    [SerializeField] float elasticity_ = 0.1f;
    [SerializeField] bool inertia_ = true;
    [SerializeField] float decelerationRate_ = 0.135f;
    [SerializeField] float minContentSize_;

    bool initDirty_;
    Vector2 contentOrgPos_;
    Vector3 contentOrgScale_;

    /// <summary>Scripts hear the wheel, and nothing else happens.</summary>
    bool isOverrideScroll_ = true;
    bool isUseMousePosition_ = true, dragging_;

    /// <summary>The point on the screen that stays in its place.</summary>
    Vector2 aimToPos_;
    Vector2 pointerStartLocalCursor_, contentStartPosition_, velocity_;

    /// <summary>Where the drag has last moved the pointer to.</summary>
    Vector2 pointerLocalCursor_;

    /// <summary>The content in the view's own units; a smaller one counts as filling it.</summary>
    Rect contentBounds_;
    ZVeltEvent? onDragEvent_;
    ZVeltEvent<float>? onScrollEvent_, onSizeChangeEvent_;

    public string DefaultName => DEFAULT_NAME;
    public string ShortName => SHORT_NAME;

    public RectTransform rect => (RectTransform)Transform;
    public RectTransform? content { get => content_; set => content_ = value; }
    public RectTransform ViewRect => viewRect_ ? viewRect_! : rect;
    public bool Horizontal { get => isHorizontal_; set => isHorizontal_ = value; }
    public bool Vertical { get => isVertical_; set => isVertical_ = value; }
    public MapScrollMovementType movementType { get => m_MovementType; set => m_MovementType = value; }
    public bool inertia { get => inertia_; set => inertia_ = value; }
    public float decelerationRate { get => decelerationRate_; set => decelerationRate_ = value; }

    public ZVeltEvent OnDragEvent => onDragEvent_ ??= new();

    /// <summary>The wheel, while it is left to scripts.</summary>
    public ZVeltEvent<float> OnScrollEvent => onScrollEvent_ ??= new();

    public override bool IsActive() => base.IsActive() && content_;

    public void Init()
    {
        if (initDirty_)
            return;
        initDirty_ = true;
        if (content_)
            (contentOrgPos_, contentOrgScale_) = (content_!.AnchoredPosition, content_.LocalScale);
    }

    public void UnInit()
    {
        if (!initDirty_)
            return;
        initDirty_ = false;
        ClearAll();
        (isOverrideScroll_, isUseMousePosition_) = (true, true);
        // A content that came later has no size to go back to.
        if (content_ && contentOrgScale_ != default)
            (content_!.AnchoredPosition, content_.LocalScale) = (contentOrgPos_, contentOrgScale_);
    }

    public void ClearAll()
    {
        foreach (var e in (ReadOnlySpan<ZVeltEventBase?>)[onDragEvent_, onScrollEvent_, onSizeChangeEvent_])
            e?.RemoveAllListeners();
        (dragging_, velocity_) = (false, default);
    }

    /// <summary>From now on the wheel changes the size.</summary>
    public void SetContentData(float minSize, float maxSize, float defaultContSize)
    {
        (minContentSize_, maxContentSize, unitChangeSize) = (minSize, maxSize, (maxSize - minSize) / Steps);
        isOverrideScroll_ = false;
        SetContentScale(defaultContSize);
    }

    /// <param name="func">Gets the new scale.</param>
    /// <param name="clear">It replaces those that were added before.</param>
    public void AddSizeChangeListener(LuaFunction? func, bool clear = true) => (onSizeChangeEvent_ ??= new()).AddListener(func, clear);

    /// <param name="aimPos">On the screen; counts while the wheel does not aim at the pointer.</param>
    public void ChangeUseAimPosition(bool isUseMousePosition, Vector3 aimPos) => (isUseMousePosition_, aimToPos_) = (isUseMousePosition, (Vector2)aimPos);

    public void SetContentScale(float contentScale) => content_!.LocalScale = Vector3.One * Math.Max(contentScale, SmallestScale);

    public Vector3 GetContentScale() => content_!.LocalScale;

    public void SetHorizontalOrVertical(bool isHorizontalEnabled, bool isVerticalEnabled) => (isHorizontal_, isVertical_) = (isHorizontalEnabled, isVerticalEnabled);

    public void SetMovementType(int movementType) => m_MovementType = (MapScrollMovementType)movementType;

    public void OnBeginDrag(PointerEventData d)
    {
        if (d.Button != PointerButton.Left || !IsActive())
            return;
        RectUtility.ScreenToLocal(ViewRect, d.Position, d.PressCamera, out pointerLocalCursor_);
        dragging_ = true;
        UpdateBounds();
        StartDrag();
    }

    public void OnDrag(PointerEventData d)
    {
        if (d.Button != PointerButton.Left || !dragging_ || !IsActive())
            return;
        onDragEvent_?.Invoke();
        var last = contentBounds_;
        UpdateBounds();
        // The wheel or a script has moved or sized it meanwhile.
        if (!contentBounds_.Equals(last))
            StartDrag();
        if (!RectUtility.ScreenToLocal(ViewRect, d.Position, d.PressCamera, out var pointer))
            return;
        pointerLocalCursor_ = pointer;
        var to = contentStartPosition_ + pointer - pointerStartLocalCursor_;
        var (offset, view) = (CalculateOffset(to - content_!.AnchoredPosition), ViewRect.Rect);
        to += offset;
        if (m_MovementType == MapScrollMovementType.Elastic)
            to -= new Vector2(ScrollMotion.Rubber(offset.X, view.Width), ScrollMotion.Rubber(offset.Y, view.Height));
        SetContentAnchoredPosition(to);
        UpdateBounds();
    }

    public void OnEndDrag(PointerEventData d)
    {
        if (d.Button == PointerButton.Left)
            dragging_ = false;
    }

    public void OnScroll(PointerEventData d)
    {
        if (isOverrideScroll_)
        {
            onScrollEvent_?.Invoke(d.ScrollDelta.Y);
            return;
        }
        if (!content_)
            return;
        if (isUseMousePosition_)
            aimToPos_ = d.Position;
        if (!RectUtility.ScreenToLocal(rect, aimToPos_, d.PressCamera, out var aim))
            return;
        var (size, at, own) = (content_!.LocalScale.X, content_.AnchoredPosition, rect.Rect);
        SetContentScale(Math.Max(Math.Min(size + d.ScrollDelta.Y * unitChangeSize, maxContentSize), minContentSize_));
        // The point of the content under the aim stays there; the content hangs on the upper left corner.
        var ratio = content_.LocalScale.X / size;
        aim += new Vector2(own.Width, -own.Height) / 2;
        if (isHorizontal_)
            at.X = aim.X - ratio * (aim.X - at.X);
        if (isVertical_)
            at.Y = aim.Y - ratio * (aim.Y - at.Y);
        content_.AnchoredPosition = at;
        onSizeChangeEvent_?.Invoke(content_.LocalScale.X);
    }

    protected override void Awake() => Init();

    protected override void OnDisable() => (dragging_, velocity_) = (false, default);

    protected override void OnDestroy() => UnInit();

    protected override void LateUpdate()
    {
        if (!IsActive() || dragging_ || Time.UnscaledDeltaTime is not (> 0 and var dt))
            return;
        UpdateBounds();
        var offset = CalculateOffset(default);
        if (offset == default && velocity_ == default)
            return;
        var at = content_!.AnchoredPosition;
        var to = ScrollMotion.Step(at, offset, ref velocity_, m_MovementType == MapScrollMovementType.Elastic ? elasticity_ : null, inertia_ ? decelerationRate_ : null, dt);
        if (m_MovementType == MapScrollMovementType.Clamped)
            to += CalculateOffset(to - at);
        SetContentAnchoredPosition(to);
    }

    /// <summary>From where the content and the pointer are now.</summary>
    void StartDrag() => (contentStartPosition_, pointerStartLocalCursor_) = (content_!.AnchoredPosition, pointerLocalCursor_);

    void SetContentAnchoredPosition(Vector2 to)
    {
        var at = content_!.AnchoredPosition;
        content_.AnchoredPosition = new(isHorizontal_ ? to.X : at.X, isVertical_ ? to.Y : at.Y);
    }

    void UpdateBounds() => contentBounds_ = ScrollMotion.AreaOf(content_!, ViewRect);

    Vector2 CalculateOffset(Vector2 delta)
    {
        var offset = ScrollMotion.OffsetOf(new(contentBounds_.X + delta.X, contentBounds_.Y + delta.Y, contentBounds_.Width, contentBounds_.Height), ViewRect.Rect);
        return new(isHorizontal_ ? offset.X : 0, isVertical_ ? offset.Y : 0);
    }
}
