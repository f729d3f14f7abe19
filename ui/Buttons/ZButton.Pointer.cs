/*
 * Turns pointer events into the button's own events and looks. OnPointerDown notes the time of the
 * press, UpdateWidget measures it and reports long presses, and OnPointerUp ends it.
 * OnPointerClick then reads isLongPressed_ to decide whether the click counts. Init registers the
 * button for UpdateWidget only where longPressThreshold_ is above 0.
 */
using VeltEngine.EventSystems;
using static Orvex.ZUi.ZUIStateChange.NodeState;

namespace Orvex.ZUi;

partial class ZButton
{
    const int TooSoonTip = 100000;

    /// <summary>0 without a press.</summary>
    float startPressedTime_;
    float lastClickTime_;

    /// <summary>The click at the end of this press does not count.</summary>
    bool isLongPressed_;
    /// <summary>
    /// Set once OnLongHoldOnceEvent has had its turn in this press.
    /// </summary>
    bool invokeLongHoldEvent_;

    static float Now => Time.RealtimeSinceStartup;

    bool isPressed_ => startPressedTime_ > 0;

    public override void OnPointerDown(PointerEventData d)
    {
        if (d.Button != PointerButton.Left || !IsActive() || !IsInteractable())
            return;
        base.OnPointerDown(d);
        startPressedTime_ = Now;
        // The last press may have ended beside the button.
        isLongPressed_ = false;
        if (!isDisabled_)
            onPointDownEvent_?.Invoke(Scenode, d);
        switchNodeState(Pressed);
    }

    public override void OnPointerUp(PointerEventData d)
    {
        // Does not ask whether the button is interactable, so a press that began before it was
        // locked still ends.
        if (d.Button != PointerButton.Left)
            return;
        base.OnPointerUp(d);
        EndPress();
        if (!isDisabled_)
            onPointUpEvent_?.Invoke(Scenode, d);
        switchNodeState(Normal);
    }

    public override void OnPointerEnter(PointerEventData d)
    {
        base.OnPointerEnter(d);
        if (!isDisabled_)
        {
            onPointEnterEvent_?.Invoke();
            onPointEnterAudioEvent_?.Invoke();
        }
        // A held press keeps the pressed look while the pointer leaves and comes back; a disabled
        // button shows Disabled instead.
        switchNodeState(isPressed_ ? Pressed : Highlighted);
    }

    public override void OnPointerExit(PointerEventData d)
    {
        base.OnPointerExit(d);
        if (!isDisabled_)
            onPointExitEvent_?.Invoke();
        switchNodeState(isPressed_ ? Pressed : Normal);
    }

    public override void OnPointerClick(PointerEventData d)
    {
        if (d.Button != PointerButton.Left || !IsActive() || !IsInteractable())
            return;
        base.OnPointerClick(d);
        if (!isLongPressed_)
            invokeClickEvent();
        isLongPressed_ = invokeLongHoldEvent_ = false;
    }

    /// <summary>Counts the time of a press.</summary>
    public bool UpdateWidget(float deltaTime)
    {
        if (longPressThreshold_ <= 0 || !isPressed_ || Now - startPressedTime_ <= longPressThreshold_)
            return false;
        // Starting the time anew repeats the event: with a threshold of 0.5, a press of 1.7
        // seconds calls it about three times. isLongPressed_ stays false here, so the click at the
        // end still counts.
        if (pressEventLoop_)
        {
            startPressedTime_ = Now;
            onLongPressEvent_?.Invoke();
            return false;
        }
        var isNew = !isLongPressed_;
        // Set before the listeners run, since one may disable the button, and OnDisable clears the
        // flag.
        isLongPressed_ = true;
        if (isNew)
        {
            invokeLongHoldEvent_ = false;
            onLongPressEvent_?.Invoke();
        }
        onLongPressUpdateEvent_?.Invoke(deltaTime);
        if (!invokeLongHoldEvent_)
        {
            invokeLongHoldEvent_ = true;
            onLongHoldOnceEvent_?.Invoke();
        }
        return false;
    }

    void invokeClickEvent()
    {
        // An ignored click does not prolong the wait: with clickCD_ at 1 and clicks at 10, 10.6
        // and 11.1, the second is dropped and the third counts.
        if (clickCD_ > 0 && Now - lastClickTime_ < clickCD_)
        {
            if (isShowCDTips_)
                CallLuaBridge.ShowTips(TooSoonTip);
            return;
        }
        lastClickTime_ = Now;
        // The click may close the view, and nobody listens then.
        onClickAudioEvent_?.Invoke();
        onClickEvent_?.Invoke();
    }

    /// <summary>
    /// Leaves isLongPressed_ alone, because the click that closes the press still has to read it.
    /// </summary>
    void EndPress()
    {
        startPressedTime_ = 0;
        invokeLongHoldEvent_ = false;
    }
}
