using Orvex.ZGame;
using VeltEngine.EventSystems;
using VeltEngine.Lua;
using VeltEngine.UI;

namespace Orvex.ZUi;

/// <summary>A slider that scripts listen to.</summary>
public sealed class ZSlider : Slider, IWidget, IEndDragHandler
{
    public const string DEFAULT_NAME = "ZSlider";
    public const string SHORT_NAME = "Slider";

    bool initDirty_;
    ZVeltEventFloat? onValueChangedEvent_;
    ZVeltEvent<PointerEventData>? onDragEnd_;

    public string DefaultName => DEFAULT_NAME;
    public string ShortName => SHORT_NAME;

    public void Init() => initDirty_ = true;

    public void UnInit()
    {
        if (!initDirty_)
            return;
        initDirty_ = false;
        ClearAll();
    }

    public void ClearAll() => RemoveAllListeners();

    /// <param name="func">Gets the new value.</param>
    /// <param name="clear">It replaces those that were added before.</param>
    public void AddListener(LuaFunction? func, bool clear = true)
    {
        if (onValueChangedEvent_ == null)
            OnValueChanged.AddListener((onValueChangedEvent_ = new()).VeltAction);
        onValueChangedEvent_.AddListener(func, clear);
    }

    /// <param name="func">Called when the slider is let go, and once more at the end of a drag.</param>
    /// <param name="clear">It replaces those that were added before.</param>
    public void AddDragEndListener(LuaFunction? func, bool clear = true) => (onDragEnd_ ??= new()).AddListener(func, clear);

    public void RemoveAllListeners()
    {
        onValueChangedEvent_?.RemoveAllListeners();
        onDragEnd_?.RemoveAllListeners();
    }

    public override void OnPointerUp(PointerEventData d)
    {
        base.OnPointerUp(d);
        onDragEnd_?.Invoke(d);
    }

    public void OnEndDrag(PointerEventData d) => onDragEnd_?.Invoke(d);

    protected override void Awake()
    {
        base.Awake();
        Navigation = 0;
        Init();
    }

    protected override void OnDestroy()
    {
        UnInit();
        OnValueChanged.RemoveAllListeners();
    }
}
