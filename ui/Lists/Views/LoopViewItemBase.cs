using Orvex.ZGame;
using VeltEngine.EventSystems;

namespace Orvex.ZUi;

/// <summary>
/// A cell of a list or grid view, which comes from a pool and goes back there. It knows long presses, shows its state, and
/// tells scripts what is done with it.
/// </summary>
public abstract class LoopViewItemBase : VeltBehaviour, IWidgetUpdater,
    IPointerClickHandler, IPointerDownHandler, IPointerUpHandler, IPointerEnterHandler, IPointerExitHandler
{
    public ZUIStateChange? StateChangeComp;

    /// <summary>Hears the number of each state that is shown.</summary>
    public Action<int>? OnNodeStateChange;

    [SerializeField] float longPressThreshold_;

    /// <summary>A long press tells again and again.</summary>
    [SerializeField] bool pressEventLoop_;

    bool isDisabled_, isPressed_, isPointerEnter_, isLongPressed_, invokeLongHoldEvent_;
    float startPressedTime_;
    RectTransform? mCachedRectTransform;
    ZVeltEvent<bool, bool>? onSelectEvent;
    ZUiPointEvent? onPointClickEvent;
    ZVeltEvent? onRecycleEvent, onLongPressEvent_, onLongHoldOnceEvent_, onClickAudioEvent_;
    ZVeltEvent<float>? onLongPressUpdateEvent_;

    public int ItemIndex { get; set; } = -1;

    /// <summary>Another one at each use.</summary>
    public int ItemId { get; set; } = -1;

    /// <summary>The template and the pool that the cell is from.</summary>
    public string ItemTmpletName { get; set; } = "";

    /// <summary>The update of its view in which the cell came.</summary>
    public int ItemCreatedCheckFrameCount { get; set; }

    // Room for scripts, which no view looks at.
    public bool IsInitHandlerCalled { get; set; }
    public object? UserObjectData { get; set; }
    public int UserIntData1 { get; set; }
    public int UserIntData2 { get; set; }
    public string? UserStringData1 { get; set; }
    public string? UserStringData2 { get; set; }

    public RectTransform CachedRectTransform => mCachedRectTransform ? mCachedRectTransform! : mCachedRectTransform = (RectTransform)Transform;

    public bool IsSelected => CanSelected && View?.IsSelected(ItemIndex) == true;

    /// <summary>Clicks on it count for the selection.</summary>
    public bool CanSelected { get; set; } = true;

    /// <summary>Only a look: clicks go on.</summary>
    public bool IsDisabled
    {
        get => isDisabled_;
        set
        {
            isDisabled_ = value;
            switchNodeState(ZUIStateChange.NodeState.Normal);
        }
    }

    /// <summary>Tells whether it is selected, and whether a click did that.</summary>
    public ZVeltEvent<bool, bool> OnSelectEvent => onSelectEvent ??= new();
    public ZUiPointEvent OnPointClickEvent => onPointClickEvent ??= new();
    public ZVeltEvent OnRecycleEvent => onRecycleEvent ??= new();
    public ZVeltEvent OnLongPressEvent => onLongPressEvent_ ??= new();
    public ZVeltEvent<float> OnLongPressUpdateEvent => onLongPressUpdateEvent_ ??= new();
    public ZVeltEvent OnLongHoldOnceEvent => onLongHoldOnceEvent_ ??= new();

    /// <summary>For sounds, which stay when scripts clear the rest.</summary>
    public ZVeltEvent OnClickAudioEvent => onClickAudioEvent_ ??= new();

    internal LoopViewBase? View { get; set; }

    /// <summary>Before scripts use the cell for something else.</summary>
    public void ClearItemData()
    {
        onSelectEvent?.RemoveAllListeners();
        onPointClickEvent?.RemoveAllListeners();
        onRecycleEvent?.RemoveAllListeners();
        OnNodeStateChange = null;
        CanSelected = true;
        isDisabled_ = isPressed_ = isPointerEnter_ = isLongPressed_ = invokeLongHoldEvent_ = false;
        startPressedTime_ = 0;
    }

    public void RemoveAudioListeners() => onClickAudioEvent_?.RemoveAllListeners();

    public virtual void OnRecycle() => onRecycleEvent?.Invoke();

    public void OnSelected(bool isSelected, bool isClick)
    {
        isSelected &= CanSelected;
        if (!isSelected)
            UnSelectIndex();
        onSelectEvent?.Invoke(isSelected, isSelected && isClick);
    }

    public void OnPointerClickItem() => View?.OnPointerClickItem(ItemIndex, true);

    public void UnSelectIndex() => View?.UnSelectIndex(ItemIndex);

    public void OnPointerDown(PointerEventData d)
    {
        (isPressed_, isLongPressed_, startPressedTime_) = (true, false, Time.RealtimeSinceStartup);
        switchNodeState(ZUIStateChange.NodeState.Pressed);
    }

    public void OnPointerUp(PointerEventData d)
    {
        (isPressed_, invokeLongHoldEvent_, startPressedTime_) = (false, false, 0);
        switchNodeState(isPointerEnter_ ? ZUIStateChange.NodeState.Highlighted : ZUIStateChange.NodeState.Normal);
    }

    public void OnPointerEnter(PointerEventData d)
    {
        isPointerEnter_ = true;
        switchNodeState(isPressed_ ? ZUIStateChange.NodeState.Pressed : ZUIStateChange.NodeState.Highlighted);
    }

    public void OnPointerExit(PointerEventData d)
    {
        isPointerEnter_ = false;
        switchNodeState(isPressed_ ? ZUIStateChange.NodeState.Pressed : ZUIStateChange.NodeState.Normal);
    }

    public void OnPointerClick(PointerEventData d)
    {
        onClickAudioEvent_?.Invoke();
        onPointClickEvent?.Invoke(Scenode, d);
        OnPointerClickItem();
        isLongPressed_ = invokeLongHoldEvent_ = false;
    }

    /// <summary>Counts the time of a press.</summary>
    public bool UpdateWidget(float deltaTime)
    {
        if (longPressThreshold_ <= 0 || !isPressed_ || Time.RealtimeSinceStartup - startPressedTime_ <= longPressThreshold_)
            return false;
        if (pressEventLoop_)
        {
            startPressedTime_ = Time.RealtimeSinceStartup;
            onLongPressEvent_?.Invoke();
            return false;
        }
        if (!isLongPressed_)
        {
            onLongPressEvent_?.Invoke();
            invokeLongHoldEvent_ = false;
        }
        onLongPressUpdateEvent_?.Invoke(deltaTime);
        if (!invokeLongHoldEvent_)
            onLongHoldOnceEvent_?.Invoke();
        isLongPressed_ = invokeLongHoldEvent_ = true;
        return false;
    }

    protected override void OnEnable()
    {
        switchNodeState(ZUIStateChange.NodeState.Normal);
        if (longPressThreshold_ > 0)
            ZUiRoot.Instance.RegisterUpdater(this);
    }

    protected override void OnDisable()
    {
        // No pointer tells of its release on a cell that is gone.
        isPressed_ = isPointerEnter_ = false;
        if (longPressThreshold_ > 0)
            ZUiRoot.Instance.UnregisterUpdater(this);
    }

    protected override void OnDestroy()
    {
        ClearItemData();
        RemoveAudioListeners();
    }

    void switchNodeState(ZUIStateChange.NodeState state)
    {
        if (isDisabled_)
            state = ZUIStateChange.NodeState.Disabled;
        if (StateChangeComp)
            StateChangeComp!.OnUIStateChange(state);
        OnNodeStateChange?.Invoke((int)state);
    }
}
