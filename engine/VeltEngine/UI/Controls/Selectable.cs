/*
 * Turns pointer, selection and group events into one visible state for controls such as Button,
 * Slider and Toggle. The handlers only keep flags and call ShowState; State then derives a single
 * state from the flags, and DoStateTransition shows it by animation, tint or sprite. Overrides of
 * the handlers must call the base, or the flags go out of step with what happened.
 */
using VeltEngine.EventSystems;

namespace VeltEngine.UI;

/// <summary>Something to point at and press; it shows its state by a tint or another sprite.</summary>
public class Selectable : UIBehaviour, IPointerDownHandler, IPointerUpHandler, IPointerEnterHandler, IPointerExitHandler, ISelectHandler, IDeselectHandler
{
    [SerializeField] bool interactable_ = true;
    [SerializeField] Graphic? targetGraphic_;
    [SerializeField] Transition transition_ = Transition.ColorTint;
    [SerializeField] ColorBlock colors_ = ColorBlock.Default;
    [SerializeField] SpriteState spriteState_;
    [SerializeField] int navigation_;
    /// <summary>
    /// groupsAllow caches the answer of the canvas groups above; it is read again on switching on
    /// and in OnCanvasGroupChanged.
    /// </summary>
    bool isOver, isPressed, isSelected, groupsAllow = true;

    public bool Interactable
    {
        get => interactable_;
        set
        {
            if (interactable_ == value)
                return;
            interactable_ = value;
            ShowState(false);
        }
    }

    /// <summary>Also looks at the groups above.</summary>
    public virtual bool IsInteractable() => interactable_ && groupsAllow;

    public Graphic? TargetGraphic
    {
        // With no graphic set, the one on this object is looked up at each read, so one added
        // later is found.
        get => targetGraphic_ ? targetGraphic_ : GetComponent<Graphic>();
        set
        {
            targetGraphic_ = value;
            ShowState(true);
        }
    }

    public Transition Transition { get => transition_; set => transition_ = value; }
    public SpriteState SpriteState { get => spriteState_; set => spriteState_ = value; }
    /// <summary>Kept for content; there is no way through the controls by keys.</summary>
    public int Navigation { get => navigation_; set => navigation_ = value; }

    public ColorBlock Colors
    {
        get => colors_;
        set
        {
            colors_ = value;
            ShowState(true);
        }
    }

    /// <summary>
    /// The first match wins: disabled, pressed, selected, highlighted. A selected control with the
    /// pointer over it therefore shows Selected, and pressing it shows Pressed.
    /// </summary>
    internal SelectionState State => !IsInteractable() ? SelectionState.Disabled
        : isPressed ? SelectionState.Pressed : isSelected ? SelectionState.Selected : isOver ? SelectionState.Highlighted : SelectionState.Normal;

    protected virtual void DoStateTransition(SelectionState s, bool instant)
    {
        // The animation state has the name of the enum member, such as "Pressed". This comes
        // before the graphic check, so a control without a graphic can still animate.
        if (transition_ == Transition.Animation)
            GetComponent<Animator>()?.Play(s.ToString());
        if (TargetGraphic is not { } graphic)
            return;
        if (transition_ == Transition.ColorTint)
            graphic.CrossFadeColor(TintOf(s) * colors_.Multiplier, instant ? 0 : colors_.FadeDuration, true, true);
        else if (transition_ == Transition.SpriteSwap && graphic is Image image)
            image.OverrideSprite = SpriteOf(s);
    }

    public virtual void OnPointerDown(PointerEventData d)
    {
        if (d.Button != PointerButton.Left)
            return;
        // Stays set when the pointer leaves, so the control looks pressed until the left button's
        // up event or until it is switched on or off.
        isPressed = true;
        ShowState(false);
    }

    public virtual void OnPointerUp(PointerEventData d)
    {
        if (d.Button != PointerButton.Left)
            return;
        isPressed = false;
        ShowState(false);
    }

    public virtual void OnPointerEnter(PointerEventData d)
    {
        isOver = true;
        ShowState(false);
    }

    public virtual void OnPointerExit(PointerEventData d)
    {
        isOver = false;
        ShowState(false);
    }

    /// <summary>Gives it the keys.</summary>
    public virtual void Select() => EventSystem.Current?.SetSelected(Scenode);

    public virtual void OnSelect(BaseEventData d)
    {
        isSelected = true;
        ShowState(false);
    }

    public virtual void OnDeselect(BaseEventData d)
    {
        isSelected = false;
        ShowState(false);
    }

    protected override void OnCanvasGroupChanged()
    {
        var allowed = CanvasGroup.Over(Transform).Interactable;
        // A change in the groups that leaves the answer the same must not start another fade.
        if (allowed == groupsAllow)
            return;
        groupsAllow = allowed;
        ShowState(false);
    }

    private protected override void Switched(bool on)
    {
        base.Switched(on);
        // Events that would clear these flags may not come while the control is off, so it starts
        // afresh each time.
        isOver = isPressed = isSelected = false;
        if (!on)
            return;
        // Has to be read before ShowState, since State depends on it. Going instantly avoids a
        // fade from an old look.
        groupsAllow = CanvasGroup.Over(Transform).Interactable;
        ShowState(true);
    }

    void ShowState(bool instant)
    {
        // While the control is off only the flags and settings change; Switched shows the result
        // once it is on again.
        if (IsActiveAndEnabled)
            DoStateTransition(State, instant);
    }

    Color TintOf(SelectionState s) => s switch
    {
        SelectionState.Highlighted => colors_.Highlighted,
        SelectionState.Pressed => colors_.Pressed,
        SelectionState.Selected => colors_.Selected,
        SelectionState.Disabled => colors_.Disabled,
        _ => colors_.Normal,
    };

    /// <summary>
    /// Normal has no entry and gives null, so no replacement sprite is set in that state.
    /// </summary>
    Sprite? SpriteOf(SelectionState s) => s switch
    {
        SelectionState.Highlighted => spriteState_.Highlighted,
        SelectionState.Pressed => spriteState_.Pressed,
        SelectionState.Selected => spriteState_.Selected,
        SelectionState.Disabled => spriteState_.Disabled,
        _ => null,
    };
}
