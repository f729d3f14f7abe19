using VeltEngine.Lua;
using VeltEngine.UI;

namespace Orvex.ZUi;

/// <summary>
/// A button of a view: it can rest after a click, knows long presses, and tells other parts how it looks. One that looks
/// disabled can still be clicked; only <see cref="Selectable.Interactable"/> prevents that.
/// </summary>
public sealed partial class ZButton : Button, IWidget, IWidgetUpdater
{
    public const string DEFAULT_NAME = "ZButton";
    public const string SHORT_NAME = "Btn";

    public string TemplateName = "";

    /// <summary>Hear of every change of the look, and of every pointer event that leaves it as it is.</summary>
    public Action<ZUIStateChange.NodeState>? OnNodeStateChange;
    /// <inheritdoc cref="OnNodeStateChange"/>
    public Action<int>? OnNodeStateIntChange;
    public ZUIStateChange? StateChangeComp;

    [SerializeField] float clickCD_;
    [SerializeField] float longPressThreshold_;
    [SerializeField] bool isShowCDTips_;
    [SerializeField] bool pressEventLoop_;
    [SerializeField] bool isDisabled_;

    bool initDirty_;
    ZUIStateChange.NodeState currentNodeState;
    ZGraphicsStateTransition? transitionComp_;

    public string DefaultName => DEFAULT_NAME;
    public string ShortName => SHORT_NAME;

    /// <summary>Seconds after a click in which others are ignored.</summary>
    public float ClickCD { get => clickCD_; set => clickCD_ = value; }

    /// <summary>Only a look: it silences the pointer events, but not the click.</summary>
    public bool IsDisabled
    {
        get => isDisabled_;
        set
        {
            isDisabled_ = value;
            switchNodeState(value ? ZUIStateChange.NodeState.Disabled : ZUIStateChange.NodeState.Normal);
        }
    }

    public void Init()
    {
        if (initDirty_)
            return;
        initDirty_ = true;
        if (longPressThreshold_ > 0)
            ZUiRoot.Instance.RegisterUpdater(this);
    }

    public void UnInit()
    {
        if (!initDirty_)
            return;
        initDirty_ = false;
        if (longPressThreshold_ > 0)
            ZUiRoot.Instance.UnregisterUpdater(this);
        ClearAll();
        RemoveAudioListeners();
    }

    public void ClearAll()
    {
        RemoveAllListeners();
        IsDisabled = false;
        EndPress();
        isLongPressed_ = false;
        lastClickTime_ = 0;
    }

    /// <param name="clear">It replaces those that were added before.</param>
    public void AddListener(LuaFunction? func, bool clear = true) => OnClickEvent.AddListener(func, clear);

    /// <inheritdoc cref="AddListener"/>
    public void AddPressListener(LuaFunction? func, bool clear = true) => OnLongPressEvent.AddListener(func, clear);

    protected override void DoStateTransition(VeltEngine.UI.SelectionState s, bool instant)
    {
        base.DoStateTransition(s, instant);
        if (transitionComp_)
            transitionComp_!.DoStateTransition((int)s, instant);
    }

    protected override void Awake()
    {
        transitionComp_ = GetComponent<ZGraphicsStateTransition>();
        Navigation = 0;
        Init();
    }

    protected override void OnEnable() => switchNodeState(ZUIStateChange.NodeState.Normal);

    /// <summary>A press on a button that goes away has no release.</summary>
    protected override void OnDisable()
    {
        EndPress();
        isLongPressed_ = false;
    }

    protected override void OnDestroy() => UnInit();

    void switchNodeState(ZUIStateChange.NodeState state)
    {
        currentNodeState = isDisabled_ ? ZUIStateChange.NodeState.Disabled : state;
        if (StateChangeComp)
            StateChangeComp!.OnUIStateChange(currentNodeState);
        OnNodeStateChange?.Invoke(currentNodeState);
        OnNodeStateIntChange?.Invoke((int)currentNodeState);
    }
}
