/*
 * Keeps a lower and an upper value and shows them as two handles with a bar between them. A press
 * picks a handle and moves it, a drag goes on with the same one, and the end of the drag tells its
 * listeners and lets the handle go. Moves by pointer and calls of SetData both end in
 * refreshHandleImagePos, which places the images from the two stored values.
 */
using Orvex.ZGame;
using VeltEngine.EventSystems;
using VeltEngine.Lua;

namespace Orvex.ZUi;

/// <summary>A range between 0 and 1 with a handle at each end. Both are placed from the left edge of the slider.</summary>
public sealed partial class ZTwowaySlider : VeltBehaviour, IWidget, IPointerDownHandler, IDragHandler, IEndDragHandler
{
    public const string DEFAULT_NAME = "ZTwowaySlider";
    public const string SHORT_NAME = "TwowaySlider";

    [SerializeField] RectTransform? rectImgMinHandle_, rectImgMaxHandle_, progress_;

    bool initDirty_;
    ZVeltEvent<float, float>? onValueChangedEvent_;
    ZVeltEvent? onDragEnd_;
    float minHandleValue_, maxHandleValue_;
    SelectHandleType isChangeMinHandle_;
    RectTransform? rect_;

    public string DefaultName => DEFAULT_NAME;
    public string ShortName => SHORT_NAME;

    public RectTransform Rect => rect_ ??= (RectTransform)Transform;

    float Width => Rect.SizeDelta.X;

    public void Init() => initDirty_ = true;

    public void UnInit()
    {
        if (!initDirty_)
            return;
        initDirty_ = false;
        ClearAll();
    }

    public void ClearAll() => RemoveAllListeners();

    /// <summary>Nobody is told.</summary>
    public void SetData(float minHandleValue, float maxHandleValue)
    {
        // The upper end is settled first because the lower one is cut to it: SetData(0.7, 0.4)
        // gives 0.4 for both.
        maxHandleValue_ = maxHandleValue < 1 ? maxHandleValue : 1;
        minHandleValue_ = minHandleValue < 0 ? 0 : Math.Min(minHandleValue, maxHandleValue_);
        refreshHandleImagePos();
    }

    public void GetData(out float minValue, out float maxValue) => (minValue, maxValue) = (minHandleValue_, maxHandleValue_);

    /// <param name="func">Gets both ends after every move.</param>
    /// <param name="clear">It replaces those that were added before.</param>
    public void AddListener(LuaFunction? func, bool clear = true) => (onValueChangedEvent_ ??= new()).AddListener(func, clear);

    /// <inheritdoc cref="ZButton.AddListener"/>
    public void AddDragEndListener(LuaFunction? func, bool clear = true) => (onDragEnd_ ??= new()).AddListener(func, clear);

    public void RemoveAllListeners()
    {
        onValueChangedEvent_?.RemoveAllListeners();
        onDragEnd_?.RemoveAllListeners();
    }

    /// <summary>Takes the nearer handle. When both are at the right end only the left one can move.</summary>
    public void OnPointerDown(PointerEventData d)
    {
        if (ShareAt(d) is not { } share)
            return;
        // With ends at 0.2 and 0.8 a press at 0.4 is 0.2 from the left and 0.4 from the right, so
        // the left one moves. A tie goes to the right handle, which is the one that can still move
        // when both are at 0.
        isChangeMinHandle_ = minHandleValue_ == 1 || Math.Abs(share - minHandleValue_) < Math.Abs(share - maxHandleValue_) ? SelectHandleType.Min : SelectHandleType.Max;
        Move(share);
    }

    public void OnDrag(PointerEventData d)
    {
        if (isChangeMinHandle_ != SelectHandleType.None && ShareAt(d) is { } share)
            Move(share);
    }

    public void OnEndDrag(PointerEventData d)
    {
        // A press without a drag does not come here, so these listeners hear of drags only.
        onDragEnd_?.Invoke();
        isChangeMinHandle_ = SelectHandleType.None;
    }

    protected override void Awake()
    {
        Init();
        // A range that was set before Awake is replaced by the full one.
        SetData(0, 1);
    }

    protected override void OnDestroy() => UnInit();

    /// <summary>One handle stops at the other.</summary>
    void Move(float share)
    {
        if (isChangeMinHandle_ == SelectHandleType.Min)
            minHandleValue_ = Math.Min(share, maxHandleValue_);
        else
            maxHandleValue_ = Math.Max(share, minHandleValue_);
        // The new values are stored before listeners hear of them, so GetData agrees with what
        // they get. The images follow last and also show what a listener has set.
        onValueChangedEvent_?.Invoke(minHandleValue_, maxHandleValue_);
        refreshHandleImagePos();
    }

    /// <summary>
    /// Half is added because the local point is counted from the middle: with a width of 200, X =
    /// -50 gives 0.25. Points beyond the edges give 0 or 1; null, when the point cannot be
    /// converted, makes the callers ignore the event.
    /// </summary>
    float? ShareAt(PointerEventData d) =>
        RectUtility.ScreenToLocal(Rect, d.Position, d.PressCamera, out var local) ? Mathf.Clamp01(local.X / Width + 0.5f) : null;

    /// <summary>
    /// Needs all three transforms assigned, already when Awake runs. With a width of 200 and values
    /// 0.25 and 0.75 the handles stand at 50 and 150 and the bar is 100 wide. A later change of
    /// width shows only at the next call.
    /// </summary>
    void refreshHandleImagePos()
    {
        var from = new Vector2(minHandleValue_ * Width, 0);
        rectImgMinHandle_!.AnchoredPosition = from;
        rectImgMaxHandle_!.AnchoredPosition = new(maxHandleValue_ * Width, 0);
        progress_!.SizeDelta = new(Width * (maxHandleValue_ - minHandleValue_), progress_.SizeDelta.Y);
        progress_.AnchoredPosition = from;
    }
}
