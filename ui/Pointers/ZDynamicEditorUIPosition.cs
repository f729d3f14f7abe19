/*
 * Lets a part of the screen be dragged about in editor mode and act as a button otherwise. Init
 * has to run first: it fetches the rectangles, works out the way and switches the mode off.
 * ChangeEditorMode turns it on, after which the drag handlers go through Follow, which limits the
 * position and reports it. Listeners come from Lua and stay until ClearAll or UnInit.
 */
using Orvex.ZGame;
using VeltEngine.EventSystems;
using VeltEngine.Lua;

namespace Orvex.ZUi;

/// <summary>A part of the screen that players may put elsewhere, inside an area. While nobody arranges the screen it is a button.</summary>
public sealed class ZDynamicEditorUIPosition : VeltBehaviour, IWidget, IPointerClickHandler, IPointerDownHandler, IBeginDragHandler, IDragHandler, IEndDragHandler
{
    [SerializeField] bool isInEditor_;

    /// <summary>Without any size the area is the parent.</summary>
    [SerializeField] int editorAreaWidth_, editorAreaHeight_;
    [SerializeField] ZUIComp? editorModelShow_, noEditorModelShow_, isOnShow;

    /// <summary>From one end of the way to the other.</summary>
    Vector2 way;
    /// <summary>
    /// Null until Init, or when the transform is no RectTransform, so the methods check before use.
    /// </summary>
    RectTransform? rectTransform_, parentRectTransform_;
    /// <summary>
    /// Created with the first listener; until then invoking does nothing.
    /// </summary>
    ZVeltEvent? onClickEvent_;
    ZVeltEvent<Vector2>? onPositionChangeEvent_, onEndDragEvent_;
    bool isOn_;

    public string DefaultName => "ZDynamicEditorUIPosition";
    public string ShortName => "DynamicEditorUIPosition";

    public RectTransform? Rect => rectTransform_;

    /// <summary>The player arranges this one.</summary>
    public bool IsOn
    {
        get => isOn_;
        set
        {
            isOn_ = value;
            isOnShow.Show(value);
        }
    }

    public void Init()
    {
        (rectTransform_, parentRectTransform_) = (Transform as RectTransform, Transform.Parent as RectTransform);
        RefreshEditorArea();
        // Set directly, because ChangeEditorMode ignores a mode that is already set and would then
        // leave both looks as they were. ShowMode brings them in line.
        isInEditor_ = false;
        ShowMode();
        IsOn = false;
    }

    public void UnInit() => ClearAll();

    public void ClearAll()
    {
        onClickEvent_?.RemoveAllListeners();
        onPositionChangeEvent_?.RemoveAllListeners();
        onEndDragEvent_?.RemoveAllListeners();
    }

    public void SetEditorArea(int width, int height)
    {
        (editorAreaWidth_, editorAreaHeight_) = (width, height);
        RefreshEditorArea();
    }

    /// <summary>
    /// The way is stored, so this must run again when the size or scale of the part or its parent
    /// changes.
    /// </summary>
    public void RefreshEditorArea()
    {
        // The parent counts just when both numbers are 0; with one of them set, both are taken as
        // they are.
        var area = parentRectTransform_ is { } parent && (editorAreaWidth_, editorAreaHeight_) == (0, 0) ? SizeOf(parent) : new Vector2(editorAreaWidth_, editorAreaHeight_);
        // In an area 1920 wide a part 200 wide has a way of 1720, so its X may run from -860 to
        // 860.
        way = rectTransform_ is { } own ? area - SizeOf(own) : area;

        static Vector2 SizeOf(RectTransform rect) => new(rect.SizeDelta.X * rect.LocalScale.X, rect.SizeDelta.Y * rect.LocalScale.Y);
    }

    public void ChangeEditorMode(bool isEditor)
    {
        if (isEditor == isInEditor_)
            return;
        isInEditor_ = isEditor;
        ShowMode();
    }

    /// <inheritdoc cref="ZButton.AddListener"/>
    public void AddListener(LuaFunction? func, bool clear = true) => (onClickEvent_ ??= new()).AddListener(func, clear);

    /// <inheritdoc cref="ZButton.AddListener"/>
    public void AddPositionChangeListener(LuaFunction? func, bool clear = true) => (onPositionChangeEvent_ ??= new()).AddListener(func, clear);

    /// <inheritdoc cref="ZButton.AddListener"/>
    public void AddEndDragListener(LuaFunction? func, bool clear = true) => (onEndDragEvent_ ??= new()).AddListener(func, clear);

    /// <summary>
    /// Neither limits the position nor tells the listeners.
    /// </summary>
    public void SetPosition(float x, float y)
    {
        if (rectTransform_ is { } rect)
            rect.AnchoredPosition = new(x, y);
    }

    public Vector2 GetPosition() => rectTransform_?.AnchoredPosition ?? default;

    /// <summary>From -1 to 1 inside the area.</summary>
    public Vector2 GetPositionPercentage()
    {
        // Doubled because the position counts from the middle and has half the way on each side:
        // 430 on a way of 1720 gives 0.5. An axis without any way gives 0 instead of a division by
        // zero.
        var at = GetPosition() * 2;
        return new(way.X != 0 ? at.X / way.X : 0, way.Y != 0 ? at.Y / way.Y : 0);
    }

    /// <summary>Both lie over each other, or touch.</summary>
    public bool CheckIsStaggered(RectTransform? other)
    {
        if (!other || rectTransform_ is not { } own)
            return false;
        // Widths of 100 and 60 reach 80, so middles 80 apart still touch. Anchored positions are
        // compared directly, so both parts need the same parent and the same anchors.
        var (between, reach) = (own.AnchoredPosition - other!.AnchoredPosition, (own.SizeDelta + other.SizeDelta) / 2);
        return Math.Abs(between.X) <= reach.X && Math.Abs(between.Y) <= reach.Y;
    }

    public void OnPointerClick(PointerEventData d)
    {
        if (!isInEditor_)
            onClickEvent_?.Invoke();
    }

    public void OnPointerDown(PointerEventData d)
    {
        // Dragging does not depend on this. It stays on until a caller or Init turns it off.
        if (isInEditor_)
            IsOn = true;
    }

    public void OnBeginDrag(PointerEventData d) => Follow(d);

    public void OnDrag(PointerEventData d) => Follow(d);

    public void OnEndDrag(PointerEventData d)
    {
        // Follows once more, so that listeners get the position at the release.
        Follow(d);
        onEndDragEvent_?.Invoke(GetPosition());
    }

    void ShowMode()
    {
        editorModelShow_.Show(isInEditor_);
        noEditorModelShow_.Show(!isInEditor_);
    }

    void Follow(PointerEventData d)
    {
        // When the screen position cannot be converted, the part stays where it is and nobody is
        // told.
        if (!isInEditor_ || rectTransform_ is not { } rect || parentRectTransform_ is not { } parent || !RectUtility.ScreenToLocal(parent, d.Position, d.PressCamera, out var local))
            return;
        // The pointer's own place becomes the position, without the distance at which the part was
        // grabbed.
        rect.AnchoredPosition = new(Keep(local.X, way.X / 2), Keep(local.Y, way.Y / 2));
        onPositionChangeEvent_?.Invoke(rect.AnchoredPosition);

        // Does not throw for a negative half, as Math.Clamp would; that occurs when the part is
        // larger than its area.
        static float Keep(float at, float half) => at < -half ? -half : at > half ? half : at;
    }
}
