using Orvex.ZGame;
using VeltEngine.EventSystems;
using VeltEngine.Lua;
using VeltEngine.Sdft;
using VeltEngine.UI;

namespace Orvex.ZUi;

/// <summary>One of several texts, chosen from a list, for scripts.</summary>
public sealed partial class ZSdftDropdown : SdfDropdown, IWidget
{
    public const string DEFAULT_NAME = "ZSdftDropdown";
    public const string SHORT_NAME = "SdftDropdown";

    const string ListName = "Dropdown List", LinesName = ListName + "/layout";

    /// <summary>In front of everything, or above the canvas that the dropdown lies on.</summary>
    [SerializeField] ZCanvasOrderLayerType layerType_ = ZCanvasOrderLayerType.Absolute;
    [SerializeField] int relativeNum_ = 1;

    /// <summary>Only clicks open the list.</summary>
    [SerializeField] bool ignoreSubmitEvent_;

    bool initDirty_;
    bool isAddOption_;
    Scenode? blocker_;
    ZVeltEventInt? onValueChangedEvent_;
    ZVeltEvent? onClickEvent_, onHideEvent_, onClickAudioEvent_;

    public string DefaultName => DEFAULT_NAME;
    public string ShortName => SHORT_NAME;

    public ZVeltEvent OnClickEvent => onClickEvent_ ??= new();
    public ZVeltEvent OnHideEvent => onHideEvent_ ??= new();

    /// <inheritdoc cref="ZButton.OnClickAudioEvent"/>
    public ZVeltEvent OnClickAudioEvent => onClickAudioEvent_ ??= new();

    public void Init() => initDirty_ = true;

    public void UnInit()
    {
        if (!initDirty_)
            return;
        initDirty_ = false;
        ClearAll();
        onClickAudioEvent_?.RemoveAllListeners();
    }

    /// <summary>When scripts have added options, all go.</summary>
    public void ClearAll()
    {
        RemoveAllListeners();
        if (!isAddOption_)
            return;
        isAddOption_ = false;
        Options.Clear();
        SetValueWithoutNotify(0);
        ShowCaption();
    }

    /// <param name="func">Gets the number of the chosen option.</param>
    /// <param name="clear">It replaces those that were added before.</param>
    public void AddListener(LuaFunction? func, bool clear = true)
    {
        if (onValueChangedEvent_ == null)
            OnValueChanged.AddListener((onValueChangedEvent_ = new()).VeltAction);
        onValueChangedEvent_.AddListener(func, clear);
    }

    /// <inheritdoc cref="ZButton.AddListener"/>
    public void AddOnClickListener(LuaFunction? func, bool clear = true) => OnClickEvent.AddListener(func, clear);

    /// <inheritdoc cref="ZButton.AddListener"/>
    public void AddHideListener(LuaFunction? func, bool clear = true) => OnHideEvent.AddListener(func, clear);

    public void RemoveAllListeners()
    {
        onValueChangedEvent_?.RemoveAllListeners();
        onValueChangedEvent_ = null;
        OnValueChanged.RemoveAllListeners();
        onClickEvent_?.RemoveAllListeners();
        onHideEvent_?.RemoveAllListeners();
    }

    public void AddOptions(string[]? options)
    {
        if (options is not { Length: > 0 })
            return;
        foreach (var option in options)
            Options.Add(new OptionData { Text = option });
        isAddOption_ = true;
        ShowCaption();
    }

    /// <summary>While the list is open, a guide may point at one of its lines.</summary>
    public void AddZUiSteerIdByIndex(int index, int steerId) => Transform.Find(LinesName)?.GetChild(index).GetComponent<ZUiSteer>()?.OnAddSteerId(steerId);

    public void SetIsIgnoreSubmitEvent(bool isIgnore) => ignoreSubmitEvent_ = isIgnore;

    public override void OnPointerClick(PointerEventData d)
    {
        base.OnPointerClick(d);
        onClickEvent_?.Invoke();
        onClickAudioEvent_?.Invoke();
    }

    public override void OnSubmit(BaseEventData d)
    {
        if (!ignoreSubmitEvent_)
            base.OnSubmit(d);
    }

    public override void Show()
    {
        base.Show();
        if (Transform.Find(LinesName) is { } lines && Value < lines.ChildCount)
            lines.GetChild(Value).GetComponent<ZToggle>()?.SetIsOnWithoutCallBack(true);
        if (layerType_ == ZCanvasOrderLayerType.Relative && Transform.Find(ListName)?.GetComponent<Canvas>() is { } list && GetComponentInParent<Canvas>() is { } below)
        {
            list.SortingOrder = below.SortingOrder + relativeNum_;
            if (blocker_)
                blocker_!.GetComponent<Canvas>()!.SortingOrder = list.SortingOrder - 1;
        }
    }

    public override void Hide()
    {
        base.Hide();
        onHideEvent_?.Invoke();
    }

    protected override Scenode CreateBlocker(Canvas root) => blocker_ = base.CreateBlocker(root);

    protected override void Awake()
    {
        base.Awake();
        Init();
    }

    protected override void OnDestroy() => UnInit();
}
