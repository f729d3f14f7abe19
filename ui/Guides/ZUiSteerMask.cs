/*
 * Moves a hole in the mask's material over a guide's element and passes clicks on to listeners.
 * SetSteerId registers with SteerMgr, which hands over the element through SetTargetRect once it
 * is known. Update then has Guide(target) measure it and SetHole give the numbers to the shader;
 * the Guide with a scale starts an animation that Update carries on. SetVisible raises
 * OnChangeEvent and turns the measuring on or off.
 */
using Orvex.Utility;
using Orvex.ZGame;
using VeltEngine.Lua;

namespace Orvex.ZUi;

/// <summary>Darkens the screen but for a hole over the element of one guide, and lets clicks there through.</summary>
public sealed class ZUiSteerMask : VeltBehaviour, IWidget
{
    static readonly int holeCenter = Shader.PropertyId("_Center"), holeWidth = Shader.PropertyId("_SliderX"), holeHeight = Shader.PropertyId("_SliderY");

    readonly Vector3[] targetCorners_ = new Vector3[4];
    bool initDirty_, isScaling_, isRefreshTarget_;
    int steerId_;
    Material? material_;
    EventPenetration? eventPenetration_;
    RectTransform? target_;
    ZVeltEvent? onClickEvent_;
    ZVeltEventBool? onChangeEvent_;
    /// <summary>
    /// Opposite corners of the element as last measured, in the space of the mask's parent.
    /// </summary>
    Vector2 low, high;
    /// <summary>
    /// width_ and height_ are half sizes. timer_ runs from 0 to 1 as a share of time_, which is in
    /// seconds.
    /// </summary>
    float timer_, time_, width_, height_, scalewidth_, scaleheight_;

    /// <summary>What the hole is larger than the element, to each side.</summary>
    public float widths, heights;
    public Vector3 lastPos_;

    public string DefaultName => "ZUiSteerMask";
    public string ShortName => "SteerMask";

    public EventPenetration EventPenetration => eventPenetration_ ??= Scenode.GetOrAddComponent<EventPenetration>()!;
    public ZVeltEvent OnClickEvent => onClickEvent_ ??= new();
    public ZVeltEventBool OnChangeEvent => onChangeEvent_ ??= new();
    public bool IsShow { get; private set; }

    public void SetSteerId(int steerId) => SteerMgr.Instance.OnAddSteerMask(steerId_ = steerId, this);

    public void SetTargetRect(RectTransform rect)
    {
        (target_, EventPenetration.PenetrationGo, isRefreshTarget_) = (rect, rect.Scenode, true);
    }

    public void Init()
    {
        if (initDirty_)
            return;
        initDirty_ = true;
        // Without a ZImage there is no material, and both Guide methods return at once.
        material_ = GetComponent<ZImage>()?.material;
        EventPenetration.AddListener(OnClickTarget);
    }

    public void UnInit()
    {
        if (!initDirty_)
            return;
        (initDirty_, isRefreshTarget_, target_) = (false, false, null);
        if (SteerMgr.IsCreated)
            SteerMgr.Instance.OnRomoveSteerMask(steerId_, this);
        RemoveAllListeners();
    }

    public void ClearAll() { }

    public void SetVisible(bool visible)
    {
        // Stands before the check, so measuring is switched even if the visibility stays as it
        // was.
        isRefreshTarget_ = visible;
        if (visible == IsShow)
            return;
        IsShow = visible;
        OnChangeEvent.Invoke(visible);
    }

    /// <inheritdoc cref="ZButton.AddListener"/>
    public void AddOnChangeListener(LuaFunction? func, bool clear = true)
    {
        OnChangeEvent.AddListener(func, clear);
        // Comes after adding, so the new listener hears of it if the mask was showing.
        SetVisible(false);
    }

    /// <inheritdoc cref="ZButton.AddListener"/>
    public void AddListener(LuaFunction? func, bool clear = true) => OnClickEvent.AddListener(func, clear);

    public void OnClickTarget() => OnClickEvent.Invoke();

    public void RemoveAllListeners()
    {
        OnClickEvent.RemoveAllListeners();
        OnChangeEvent.RemoveAllListeners();
    }

    /// <summary>The hole shrinks or grows to the size of the element.</summary>
    public void Guide(RectTransform? target, float scale, float time)
    {
        if (!target_ || !material_)
            return;
        (scalewidth_, scaleheight_) = (width_ * scale, height_ * scale);
        // Starts from the size last measured: with width_ 50, scale 3 and time 0.5 the hole begins
        // at 150 and is at 100 after 0.25 seconds.
        SetHole(scalewidth_, scaleheight_);
        (time_, isScaling_, timer_) = (time, true, 0);
    }

    /// <summary>Measures again when the element lies elsewhere or has another size on the screen.</summary>
    public void Guide(RectTransform target)
    {
        if (!target_ || !material_)
            return;
        target.GetWorldCorners(targetCorners_);
        var (lowest, highest) = (ToParent(targetCorners_[0]), ToParent(targetCorners_[2]));
        // Returns while the element rests, which also keeps the lines below from overwriting the
        // hole while it scales.
        if (lowest == low && highest == high)
            return;
        (low, high, lastPos_) = (lowest, highest, target.Position);
        // Corners (-100, -50) and (100, 50) give the centre (0, 0) and half sizes 100 and 50; with
        // widths at 5 the hole gets 105.
        var center = (low + high) / 2;
        material_!.SetVector(holeCenter, new Vector4(center.X, center.Y));
        (width_, height_) = ((high.X - low.X) / 2, (high.Y - low.Y) / 2);
        SetHole(width_ + widths, height_ + heights);
    }

    protected override void Awake() => Init();

    protected override void OnDestroy() => UnInit();

    protected override void Update()
    {
        if (isScaling_)
        {
            // A time of 0 or less ends the scaling in one step and avoids dividing by it.
            var part = time_ > 0 ? Math.Min(timer_ += Time.DeltaTime / time_, 1) : 1;
            isScaling_ = part < 1;
            SetHole(Mathf.Lerp(scalewidth_, width_, part), Mathf.Lerp(scaleheight_, height_, part));
        }
        if (isRefreshTarget_ && target_)
            Guide(target_!);
    }

    Vector2 ToParent(Vector3 corner)
    {
        // Goes from the world to the screen and from there into the parent's rectangle, so the
        // mask needs a parent that is a RectTransform.
        ZTransformUtility.ScreenPointToLocalPointInRectangle((RectTransform)Transform.Parent!, ZTransformUtility.WorldToScreenPoint(corner, true, null), out var local, null);
        return local;
    }

    void SetHole(float width, float height)
    {
        // Callers must have checked material_; isScaling_ is set just past such a check.
        material_!.SetFloat(holeWidth, width);
        material_.SetFloat(holeHeight, height);
    }
}
