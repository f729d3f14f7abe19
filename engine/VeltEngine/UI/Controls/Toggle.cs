/*
 * Keeps an on/off value and settles it with an optional group. Clicks, submits and IsOn end in
 * Set, which may be refused by the group, switches the others off and then raises OnValueChanged.
 * The toggle is in its group's list only while running, so Switched adds and removes it.
 */
using VeltEngine.Events;
using VeltEngine.EventSystems;

namespace VeltEngine.UI;

/// <summary>On or off. In a group at most one is on.</summary>
public class Toggle : Selectable, IPointerClickHandler, ISubmitHandler
{
    [SerializeField] bool isOn_;
    [SerializeField] ToggleGroup? group_;

    public bool IsOn { get => isOn_; set => Set(value, true); }
    public void SetIsOnWithoutNotify(bool on) => Set(on, false);

    public ToggleGroup? Group
    {
        get => group_ ? group_ : null;
        set
        {
            // Must come before the assignment, since Group reads the field and the old group would
            // keep this toggle.
            if (IsRunning)
                Group?.Remove(this);
            group_ = value;
            if (IsRunning)
                Group?.Add(this);
        }
    }

    public VeltEvent<bool> OnValueChanged { get; set; } = new();

    public virtual void OnPointerClick(PointerEventData d)
    {
        if (d.Button == PointerButton.Left)
            Click();
    }

    public virtual void OnSubmit(BaseEventData d) => Click();

    void Click()
    {
        if (IsActive() && IsInteractable())
            IsOn = !isOn_;
    }

    void Set(bool on, bool notify)
    {
        // Nothing happens if the value is the same, or if a running toggle's group refuses to let
        // its last one go off.
        if (isOn_ == on || !on && IsRunning && Group is { } last && !last.MayGoOff(this))
            return;
        // Stored before the others go off, so their listeners already see this one on.
        isOn_ = on;
        if (on && IsRunning)
            Group?.SwitchOthersOff(this, notify);
        if (notify)
            OnValueChanged.Invoke(isOn_);
    }

    /// <summary>Without asking the group, which is what calls this.</summary>
    internal void GoOff(bool notify)
    {
        // Asking MayGoOff is needless here, as another toggle is taking over.
        isOn_ = false;
        if (notify)
            OnValueChanged.Invoke(false);
    }

    private protected override void Switched(bool on)
    {
        base.Switched(on);
        if (on)
            Group?.Add(this);
        else
            Group?.Remove(this);
    }
}
