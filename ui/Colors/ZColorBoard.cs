/*
 * Turns presses and drags on a colour board into saturation and brightness and tells listeners. A
 * press or drag on the board goes through Place, which moves the handle and calls Tell; a drag of
 * the handle itself arrives through its ChangePos event. Tell reads the colour back from the
 * place, while SetSelectColor goes the other way and stays silent. Init measures the board, joins
 * the handle's events and paints.
 */
using Orvex.ZGame;
using VeltEngine.EventSystems;
using VeltEngine.Lua;

namespace Orvex.ZUi;

/// <summary>Chooses how strong and how bright a colour is: from the left to the right and from below to the top.</summary>
public sealed partial class ZColorBoard : VeltBehaviour, IWidget, IPointerDownHandler, IDragHandler, IPointerUpHandler
{
    [SerializeField] ZColorSelectCircle? colorCircle_;

    bool initDirty_;
    int width = 256, height = 256;
    ZVeltEvent<float, float>? onValueChanged_;
    ZVeltEvent? onValueStartChanged_, onValueEndChanged_;

    public string DefaultName => "ZColorBoard";
    public string ShortName => "ColorBoard";

    public void Init()
    {
        if (initDirty_)
            return;
        initDirty_ = true;
        var rect = (RectTransform)Transform;
        (width, height) = ((int)rect.Rect.Width, (int)rect.Rect.Height);
        if (colorCircle_ is { } handle)
        {
            handle.SetRect(rect);
            handle.SetSize(width, height);
            handle.ChangePos.AddListener(Tell);
            handle.OnStartChangePos.AddListener(TellStart);
        }
        // The size has to be read by now, for the texture is made with it.
        Paint();
    }

    public void UnInit()
    {
        if (!initDirty_)
            return;
        initDirty_ = false;
        colorCircle_?.ChangePos.RemoveAllListeners();
        colorCircle_?.OnStartChangePos.RemoveAllListeners();
        DropPicture();
    }

    public void ClearAll() { }

    /// <inheritdoc cref="ZButton.AddListener"/>
    public void AddListener(LuaFunction? func, bool clear = true) => (onValueChanged_ ??= new()).AddListener(func, clear);

    /// <inheritdoc cref="ZButton.AddListener"/>
    public void AddValueStartChangeListener(LuaFunction? func, bool clear = true) => (onValueStartChanged_ ??= new()).AddListener(func, clear);

    /// <inheritdoc cref="ZButton.AddListener"/>
    public void AddValueEndChangeListener(LuaFunction? func, bool clear = true) => (onValueEndChanged_ ??= new()).AddListener(func, clear);

    /// <summary>Nobody is told.</summary>
    public void SetSelectColorHValue(float h)
    {
        curColorH_ = h;
        Paint();
    }

    /// <inheritdoc cref="SetSelectColorHValue"/>
    public void SetSelectColor(float h, float s, float v)
    {
        SetSelectColorHValue(h);
        // With limits of 20 to 80, an s of 0.5 gives (50 - 20) / 60 = 0.5, the middle of the
        // board. The offset is added to v because the limits contain it and callers leave it out.
        colorCircle_?.SetAnchoredPosition(saturation.ShareOf(s) * width, brightness.ShareOf(v + vOffestValue_ / Percent) * height);
    }

    public void OnPointerDown(PointerEventData d)
    {
        TellStart();
        Place(d);
    }

    public void OnDrag(PointerEventData d) => Place(d);

    public void OnPointerUp(PointerEventData d) => onValueEndChanged_?.Invoke();

    protected override void Awake() => Init();

    protected override void OnDestroy() => UnInit();

    void Place(PointerEventData d)
    {
        if (colorCircle_ is not { } handle)
            return;
        if (RectUtility.ScreenToLocal((RectTransform)Transform, d.Position, d.PressCamera, out var local))
            handle.SetAnchoredPosition(Math.Clamp(local.X, 0, width), Math.Clamp(local.Y, 0, height));
        // Moving the handle by code raises no event, so listeners are told from here. If the
        // screen point can't be converted, they get the handle's old place.
        Tell((Vector2)handle.GetAnchoredPosition());
    }

    void TellStart() => onValueStartChanged_?.Invoke();

    void Tell(Vector2 place)
    {
        GetColorByPosition(place.X, place.Y).ToHsv(out _, out var s, out var v);
        // The offset comes off again, so listeners see the same scale that SetSelectColor takes.
        onValueChanged_?.Invoke(s, v - vOffestValue_ / Percent);
    }
}
