using VeltEngine.EventSystems;
using VeltEngine.UI;
using static Orvex.ZUi.ZUIStateChange.NodeState;

namespace Orvex.ZUi;

/// <summary>A toggle of a view, with parts that show only while it is on or only while it is off.</summary>
public sealed partial class ZToggle : Toggle, IWidget
{
    public const string DEFAULT_NAME = "ZToggle";
    public const string SHORT_NAME = "Tog";

    const int TooSoonTip = 100000;

    /// <summary>Without it a click is heard but changes nothing.</summary>
    public bool IsToggleCanSwitch = true;
    public ZUIStateChange? StateChangeComp;

    [SerializeField] float clickCD_;
    [SerializeField] bool isShowCDTips_;
    [SerializeField] ZWidget?[]? onWidget_, offWidget_;
    [SerializeField] ZUIComp?[]? onUIComp_, offUIComp_;
    [SerializeField] bool isDisabled_;

    bool initDirty_;
    bool originalOn_;

    /// <summary>A toggle that is put away leaves its group for that time.</summary>
    ToggleGroup? originalGroup_;
    float lastClickTime_;
    ZUIStateChange.NodeState currentNodeState;
    bool isPressed_;

    public string DefaultName => DEFAULT_NAME;
    public string ShortName => SHORT_NAME;

    /// <summary>A disabled one ignores clicks.</summary>
    public bool IsDisabled
    {
        get => isDisabled_;
        set
        {
            isDisabled_ = value;
            SwitchNodeState(value ? Disabled : Normal);
        }
    }

    public void Init()
    {
        if (initDirty_)
            return;
        initDirty_ = true;
        // Who takes it up again may have given it another.
        if (originalGroup_ && !Group)
            Group = originalGroup_;
        originalGroup_ = Group;
        (originalOn_, IsToggleCanSwitch, lastClickTime_) = (IsOn, true, 0);
        refreshTogUI(IsOn);
    }

    public void UnInit()
    {
        if (!initDirty_)
            return;
        initDirty_ = false;
        ClearAll();
        RemoveAudioListeners();
        Group = null;
        SetIsOnWithoutNotify(originalOn_);
    }

    public void ClearAll() => RemoveAllListeners();

    public void SetIsOnWithoutCallBack(bool isOn)
    {
        SetIsOnWithoutNotify(isOn);
        refreshTogUI(isOn);
    }

    /// <summary>The part takes the first place among those that show while the toggle is on, or off.</summary>
    public void AddActiveObj(ZUIComp go, bool select)
    {
        ref var parts = ref select ? ref onUIComp_ : ref offUIComp_;
        if (parts is not { Length: > 0 })
            parts = new ZUIComp?[1];
        parts[0] = go;
    }

    public override void OnPointerDown(PointerEventData d)
    {
        isPressed_ = true;
        SwitchNodeState(Pressed);
    }

    public override void OnPointerUp(PointerEventData d)
    {
        base.OnPointerUp(d);
        isPressed_ = false;
        SwitchNodeState(Normal);
    }

    public override void OnPointerEnter(PointerEventData d)
    {
        base.OnPointerEnter(d);
        if (isDisabled_)
            return;
        onPointEnterEvent_?.Invoke();
        onPointEnterAudioEvent_?.Invoke();
        SwitchNodeState(isPressed_ ? Pressed : Highlighted);
    }

    public override void OnPointerExit(PointerEventData d)
    {
        base.OnPointerExit(d);
        SwitchNodeState(isPressed_ ? Pressed : Normal);
    }

    /// <summary>Listeners hear of the click before the toggle changes.</summary>
    public override void OnPointerClick(PointerEventData d)
    {
        if (isDisabled_)
            return;
        var now = Time.RealtimeSinceStartup;
        if (clickCD_ > 0 && now - lastClickTime_ < clickCD_)
        {
            if (isShowCDTips_)
                CallLuaBridge.ShowTips(TooSoonTip);
            return;
        }
        onPointClickEvent_?.Invoke(Scenode, d);
        onPointClickAudioEvent_?.Invoke(Scenode, d);
        if (IsToggleCanSwitch)
            base.OnPointerClick(d);
        lastClickTime_ = now;
    }

    protected override void Awake()
    {
        Navigation = 0;
        OnValueChanged.AddListener(refreshTogUI);
        Init();
    }

    /// <summary>The pointer does not say that it leaves a toggle that goes away.</summary>
    protected override void OnDisable()
    {
        isPressed_ = false;
        SwitchNodeState(Normal);
    }

    protected override void OnDestroy()
    {
        UnInit();
        OnValueChanged.RemoveAllListeners();
    }

    void refreshTogUI(bool isOn)
    {
        Show(onWidget_, isOn);
        Show(offWidget_, !isOn);
        Show(onUIComp_, isOn);
        Show(offUIComp_, !isOn);
        SwitchNodeState(Normal);
    }

    static void Show(ZWidget?[]? parts, bool visible)
    {
        foreach (var part in parts ?? [])
            if (part)
                part!.SetVisible(visible, isCtrlEle: true);
    }

    static void Show(ZUIComp?[]? parts, bool visible)
    {
        foreach (var part in parts ?? [])
            if (part)
                part!.SetVisible(visible, force: false);
    }

    void SwitchNodeState(ZUIStateChange.NodeState state)
    {
        currentNodeState = isDisabled_ ? Disabled : state;
        if (StateChangeComp)
            StateChangeComp!.OnUIStateChange(currentNodeState);
    }
}
