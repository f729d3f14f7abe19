using Orvex.ZAdare;
using VeltEngine;
using VeltEngine.Events;

namespace Orvex.ZUi;

/// <summary>Lets one hear what is done with an element: its own sounds, and behind them those that scripts add.</summary>
public sealed class ZUIAudio : VeltBehaviour, IWidget
{
    public const string DEFAULT_NAME = "ZAdare";
    public const string SHORT_NAME = "Audio";

    const string ClickSound = "sys_general_click", ToggleSound = "sys_general_toggle";
    const float StopFade = 0.2f;

    public List<UIAudioData> audioDatas = [];

    readonly List<(string Event, UIAudioTrigger Trigger)> audiosStringData_ = [];
    readonly List<uint> eventIds_ = [];
    readonly VeltAction onClick, onPointEnter;
    bool initDirty_;

    /// <summary>Occasions that have a sound.</summary>
    UIAudioTrigger triggerInt;

    public ZUIAudio() => (onClick, onPointEnter) = (() => PlayByTrigger(UIAudioTrigger.OnBtnClickPlay), () => PlayByTrigger(UIAudioTrigger.OnBtnMouseOnPlay));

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
        var occasion = (UIAudioTrigger)(1 << trigger);
        if (clear)
            ClearAudioEvent(occasion);
        audiosStringData_.Add((eventString, occasion));
        triggerInt |= occasion;
        Listen();
    }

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
        PlayByTrigger(UIAudioTrigger.OnResetPlay);
        ClearAll();
    }

    public void ClearAll()
    {
        audiosStringData_.Clear();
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

    void Listen()
    {
        StopListening();
        if (GetComponent<ZButton>() is not { } button)
            return;
        if ((triggerInt & UIAudioTrigger.OnBtnClickPlay) != 0)
            button.OnClickAudioEvent.AddListener(onClick);
        if ((triggerInt & UIAudioTrigger.OnBtnMouseOnPlay) != 0)
            button.OnPointEnterAudioEvent.AddListener(onPointEnter);
    }

    void StopListening()
    {
        if (GetComponent<ZButton>() is not { } button)
            return;
        button.OnClickAudioEvent.RemoveListener(onClick);
        button.OnPointEnterAudioEvent.RemoveListener(onPointEnter);
    }

    void Play(string sound)
    {
        if (ZAdareMgr.Instance.Play(sound, Scenode) is not 0 and var id)
            eventIds_.Add(id);
    }
}
