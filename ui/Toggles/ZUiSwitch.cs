/*
 * Keeps an on/off state, shows it with an optional animation and optional parts, and tells
 * listeners when it changes. Awake finds the trigger on the same object and Init subscribes invoke
 * to it; a click then goes through invoke to the IsOn setter, which updates the view and raises
 * the value event, and the click event follows. The two methods without notification change view
 * and state but raise nothing. UnInit keeps isOn_, so the next Init shows the state that was left.
 */
using Orvex.ZGame;
using VeltEngine.Events;
using VeltEngine.EventSystems;
using VeltEngine.Lua;

namespace Orvex.ZUi;

/// <summary>Goes over from on to off, with an animation for each way, at every click that the listener on its object hears.</summary>
public sealed class ZUiSwitch : UIBehaviour, IWidget
{
    public const string DEFAULT_NAME = "ZUiSwitch";
    public const string SHORT_NAME = "Switch";

    /// <summary>Shown while it is on, or off.</summary>
    public ZWidget? on_, off_;

    [SerializeField] bool isOn_;
    [SerializeField] bool isDisabled_;
    [SerializeField] ZMotweenProviderContainer? tweenContainer_;
    [SerializeField] ZUIComp? onUIComp_, offUIComp_;

    readonly ZUiPointEvent onClicked = new();
    readonly VeltAction<Scenode, PointerEventData> onInit_;
    ZEventTriggerListener? trigger_;
    ZVeltEvent<bool>? onValueChanged_;
    bool initDirty_;

    public ZUiSwitch() => onInit_ = invoke;

    public string DefaultName => DEFAULT_NAME;
    public string ShortName => SHORT_NAME;

    /// <summary>Clicks do nothing.</summary>
    public bool IsDisabled { get => isDisabled_; set => isDisabled_ = value; }

    public bool IsOn
    {
        get => isOn_;
        set
        {
            if (isOn_ == value)
                return;
            // Stored before the view and the listeners run, so a listener that reads IsOn gets the
            // new value.
            isOn_ = value;
            setSwitchUI(value, isInstant: false);
            onValueChanged_?.Invoke(value);
        }
    }

    public void Init()
    {
        if (initDirty_)
            return;
        initDirty_ = true;
        if (trigger_)
            trigger_!.onClick.AddListener(onInit_);
        setSwitchUI(isOn_, isInstant: true);
    }

    public void UnInit()
    {
        if (!initDirty_)
            return;
        initDirty_ = false;
        isDisabled_ = false;
        ClearAll();
        onClicked.RemoveAllListeners();
        if (trigger_)
            trigger_!.onClick.RemoveAllListeners();
    }

    /// <summary>
    /// Click listeners stay, since they are dropped as a group in UnInit.
    /// </summary>
    public void ClearAll() => RemoveAllListeners();

    /// <param name="func">Gets whether it is on.</param>
    /// <param name="clear">It replaces those that were added before.</param>
    public void AddListener(LuaFunction? func, bool clear = true) => (onValueChanged_ ??= new()).AddListener(func, clear);

    public void AddListener(VeltAction<bool> func) => (onValueChanged_ ??= new()).AddListener(func);

    /// <summary>Called after a click has changed the switch.</summary>
    public void AddClickListener(VeltAction<Scenode, PointerEventData> func) => onClicked.AddListener(func);

    public void RemoveClickListener(VeltAction<Scenode, PointerEventData> func) => onClicked.RemoveListener(func);

    public void RemoveAllListeners() => onValueChanged_?.RemoveAllListeners();

    public void SetIsOnWithoutNotify(bool value)
    {
        // Has to come before the assignment, as the old isOn_ decides: from off to on the
        // animation plays, from on to on it jumps to its end.
        setSwitchUI(value, isInstant: value == isOn_);
        isOn_ = value;
    }

    public void SetStateWithoutNotifyInstant(bool value)
    {
        setSwitchUI(value, isInstant: true);
        isOn_ = value;
    }

    protected override void Awake()
    {
        // Looked up before Init, which subscribes only to a trigger that is there and does nothing
        // on a second call.
        trigger_ = GetComponent<ZEventTriggerListener>();
        Init();
    }

    protected override void OnDestroy() => UnInit();

    void invoke(Scenode node, PointerEventData d)
    {
        // Holds back clicks only: code that sets IsOn still changes a disabled switch.
        if (isDisabled_)
            return;
        IsOn = !isOn_;
        onClicked.Invoke(node, d);
    }

    void setSwitchUI(bool value, bool isInstant)
    {
        if (tweenContainer_)
        {
            // An animation still under way is completed first, so the new one does not start from
            // a half-way pose.
            if (tweenContainer_!.IsPlaying(tweenContainer_.CurPlayType))
                tweenContainer_.Complete();
            tweenContainer_.Restart(value ? MotweenAnimType.Open : MotweenAnimType.Close);
            // Started and completed in one go, which gives the end pose without the movement.
            if (isInstant)
                tweenContainer_.Complete();
        }
        // The parts change at once, not when the animation ends, and each of them may be missing.
        if (on_)
            on_!.SetVisible(value, isCtrlEle: true);
        if (off_)
            off_!.SetVisible(!value, isCtrlEle: true);
        if (onUIComp_)
            onUIComp_!.SetVisible(value, force: false);
        if (offUIComp_)
            offUIComp_!.SetVisible(!value, force: false);
    }
}
