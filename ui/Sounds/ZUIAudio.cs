/*
 * Plays sounds on occasions such as clicks, hovering, enabling and disabling. Init gathers the
 * occasions of the element's own sounds in a bit mask, and Listen attaches to those controls on
 * the object whose occasion is in it. Their events come back to PlayByTrigger, which goes through
 * the own sounds and then the added ones. Play remembers the ids of what it started so that Stop
 * can end them. UnInit detaches and empties all but the own sounds.
 */
using Sonvex;
using Orvex.ZAdare;
using Orvex.ZGame;
using VeltEngine.EventSystems;

namespace Orvex.ZUi;

/// <summary>Lets one hear what is done with an element: its own sounds, and behind them those that scripts add.</summary>
public sealed class ZUIAudio : VeltBehaviour, IWidget
{
    public const string DEFAULT_NAME = "ZAdare";
    public const string SHORT_NAME = "Audio";

    const string ClickSound = "sys_general_click", ToggleSound = "sys_general_toggle";
    const float StopFade = 0.2f;
    /// <summary>
    /// Not a limit but the count from which ended sounds are sorted out; the list grows past 8
    /// while more than that still play.
    /// </summary>
    const int MostRemembered = 8;

    public List<UIAudioData> audioDatas = [];

    readonly List<(string Event, UIAudioTrigger Trigger)> audiosStringData_ = [];

    /// <summary>The newest sounds that may still play.</summary>
    readonly List<uint> eventIds_ = [];

    /// <summary>Takes the listeners away from the controls again.</summary>
    Action? endListening;
    /// <summary>
    /// True from Init to UnInit, so that a second call of either does nothing.
    /// </summary>
    bool initDirty_;

    /// <summary>Occasions that have a sound.</summary>
    UIAudioTrigger triggerInt;

    public string DefaultName => DEFAULT_NAME;
    public string ShortName => SHORT_NAME;

    public void Play() => PlayByTrigger(UIAudioTrigger.None);

    public void PlayByTrigger(UIAudioTrigger trigger)
    {
        if ((triggerInt & trigger) == 0)
            return;
        foreach (var own in audioDatas)
        {
            if (own.trigger != trigger)
                continue;
            if (!own.data.IsValid)
            {
                // An own sound without a valid event decides the matter: after it neither the
                // later own sounds nor the added ones are played.
                Play(trigger switch { UIAudioTrigger.onTogClickPlay => ToggleSound, UIAudioTrigger.OnBtnClickPlay => ClickSound, _ => "" });
                return;
            }
            Play(own.data.Name);
        }
        foreach (var (sound, occasion) in audiosStringData_)
            if (occasion == trigger)
                Play(sound);
    }

    /// <param name="trigger">The number of the occasion's bit.</param>
    /// <param name="clear">It replaces those that were added before for this occasion.</param>
    public void AddAudioEvent(string eventString, int trigger, bool clear = true)
    {
        // A number of 3 gives 1 << 3 = 8. Callers pass the position of the bit, not the enum's
        // value.
        var occasion = (UIAudioTrigger)(1 << trigger);
        if (clear)
            ClearAudioEvent(occasion);
        audiosStringData_.Add((eventString, occasion));
        // The bit must be in the mask before Listen, since Hear passes over occasions that are
        // not.
        triggerInt |= occasion;
        Listen();
    }

    /// <summary>
    /// The occasion's bit stays in the mask, because an own sound may use it too. If nothing is
    /// left for it, PlayByTrigger just finds nothing to play.
    /// </summary>
    public void ClearAudioEvent(UIAudioTrigger trigger) => audiosStringData_.RemoveAll(added => added.Trigger == trigger);

    /// <summary>Ends what this element has begun.</summary>
    public void Stop()
    {
        foreach (var id in eventIds_)
            ZAdareMgr.Instance.StopPlayingEvent(id, StopFade);
        eventIds_.Clear();
    }

    public void Init()
    {
        if (initDirty_)
            return;
        initDirty_ = true;
        // Bits are added to the mask, so occasions that scripts named before Init are kept.
        foreach (var own in audioDatas)
            triggerInt |= own.trigger;
        Listen();
        PlayByTrigger(UIAudioTrigger.OnInitPlay);
    }

    public void UnInit()
    {
        if (!initDirty_)
            return;
        initDirty_ = false;
        StopListening();
        // Has to come before ClearAll, which empties the mask and would silence this last sound.
        PlayByTrigger(UIAudioTrigger.OnResetPlay);
        ClearAll();
    }

    public void ClearAll()
    {
        audiosStringData_.Clear();
        // The ids are forgotten, not stopped: what still plays goes on, and Stop can no longer
        // reach it.
        eventIds_.Clear();
        triggerInt = 0;
    }

    protected override void Awake() => Init();

    protected override void OnEnable()
    {
        // A button that was closed has forgotten who listens.
        Listen();
        PlayByTrigger(UIAudioTrigger.OnEnablePlay);
    }

    protected override void OnDisable() => PlayByTrigger(UIAudioTrigger.OnDisablePlay);

    protected override void OnDestroy() => UnInit();

    /// <summary>To whatever control is on the object.</summary>
    void Listen()
    {
        // Old listeners go first, so that calling this again from Init, OnEnable or AddAudioEvent
        // does not make one click sound twice.
        StopListening();
        if (GetComponent<ZButton>() is { } button)
        {
            Hear(UIAudioTrigger.OnBtnClickPlay, button.OnClickAudioEvent);
            Hear(UIAudioTrigger.OnBtnMouseOnPlay, button.OnPointEnterAudioEvent);
        }
        if (GetComponent<ZToggle>() is { } toggle)
        {
            Hear(UIAudioTrigger.onTogClickPlay, toggle.OnPointClickAudioEvent);
            Hear(UIAudioTrigger.onTogMouseOnPlay, toggle.OnPointEnterAudioEvent);
        }
        if (GetComponent<ZUiSwitch>() is { } control)
            Hear(control);
        if (GetComponent<ZSdftDropdown>() is { } dropdown)
            Hear(UIAudioTrigger.onDropdownClickPlay, dropdown.OnClickAudioEvent);
        if (GetComponent<ZLoopScrollRectItem>() is { } item)
            Hear(UIAudioTrigger.onScrollItem, item.OnSelectedAudioEvent);
        if (GetComponent<LoopViewItemBase>() is { } viewItem)
            Hear(UIAudioTrigger.onLoopItemClick, viewItem.OnClickAudioEvent);
        if (GetComponent<ZEventTriggerListener>() is { } trigger)
            Hear(UIAudioTrigger.onEventTrigger, trigger.OnClickAudioEvent);
    }

    void StopListening()
    {
        // Holds one removal for each listener that was attached; null when no occasion was wanted.
        endListening?.Invoke();
        endListening = null;
    }

    bool IsWanted(UIAudioTrigger occasion) => (triggerInt & occasion) != 0;

    void Hear(UIAudioTrigger occasion, ZVeltEvent e)
    {
        if (!IsWanted(occasion))
            return;
        void play() => PlayByTrigger(occasion);
        e.AddListener(play);
        // Removal works because both uses of play give equal delegates, with the same method and
        // the same captured values.
        endListening += () => e.RemoveListener(play);
    }

    void Hear(UIAudioTrigger occasion, ZUiPointEvent e)
    {
        if (!IsWanted(occasion))
            return;
        void play(Scenode node, PointerEventData d) => PlayByTrigger(occasion);
        e.AddListener(play);
        endListening += () => e.RemoveListener(play);
    }

    void Hear(UIAudioTrigger occasion, ZVeltEventBool e)
    {
        if (!IsWanted(occasion))
            return;
        void play(bool isSelected)
        {
            // Losing the selection makes no sound.
            if (isSelected)
                PlayByTrigger(occasion);
        }
        e.AddListener(play);
        endListening += () => e.RemoveListener(play);
    }

    void Hear(ZUiSwitch control)
    {
        // One of the two bits is enough to listen. The state is read when the click arrives, and
        // PlayByTrigger drops the one that has no sound: with only the off bit set, a click that
        // finds the switch on stays silent.
        if (!IsWanted(UIAudioTrigger.onSwitchOnPlay | UIAudioTrigger.onSwitchOffPlay))
            return;
        void play(Scenode node, PointerEventData d) => PlayByTrigger(control.IsOn ? UIAudioTrigger.onSwitchOnPlay : UIAudioTrigger.onSwitchOffPlay);
        control.AddClickListener(play);
        endListening += () => control.RemoveClickListener(play);
    }

    void Play(string sound)
    {
        // An id of 0 means there is nothing to remember.
        if (ZAdareMgr.Instance.Play(sound, Scenode) is not (not 0 and var id))
            return;
        // An id whose position can no longer be asked for counts as ended.
        if (eventIds_.Count >= MostRemembered)
            eventIds_.RemoveAll(static id => SoundEngine.GetPosition(id, out _) != Result.Success);
        eventIds_.Add(id);
    }
}
