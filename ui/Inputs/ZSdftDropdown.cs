/*
 * Extends the base dropdown with script events for hiding and click sounds, and with a way to
 * close the open list from anywhere. Show records the dropdown in opened_ and Hide records the
 * frame in closedFrame_; both are static, so CloseOpened can answer for whichever dropdown was
 * opened last. Options that scripts add are tracked by isAddOption_, which decides whether
 * ClearAll empties the list.
 */
using Orvex.ZGame;
using VeltEngine.EventSystems;
using VeltEngine.Lua;
using VeltEngine.Sdft;

namespace Orvex.ZUi;

public sealed partial class ZSdftDropdown : ZDropdownBase<SdfText>
{
    public const string DEFAULT_NAME = "ZSdftDropdown";
    public const string SHORT_NAME = "SdftDropdown";

    /// <summary>
    /// Hide does not reset this, so IsOpen has to be asked before it is used.
    /// </summary>
    static ZSdftDropdown? opened_;
    static int closedFrame_;

    /// <summary>Only clicks open the list.</summary>
    [SerializeField] bool ignoreSubmitEvent_;

    bool initDirty_;
    bool isAddOption_;
    ZVeltEvent? onHideEvent_, onClickAudioEvent_;

    /// <summary>For the key that leads back: it closes the open list, and did so already if that had the keys.</summary>
    public static bool CloseOpened()
    {
        if (opened_ is { IsOpen: true })
            opened_.Hide();
        // True if a list was closed in this frame, by the call above or earlier by the dropdown
        // itself. The caller can then leave the same key press alone.
        return closedFrame_ == Time.FrameCount;
    }

    public override string DefaultName => DEFAULT_NAME;
    public override string ShortName => SHORT_NAME;

    public ZVeltEvent OnHideEvent => onHideEvent_ ??= new();

    /// <inheritdoc cref="ZButton.OnClickAudioEvent"/>
    public ZVeltEvent OnClickAudioEvent => onClickAudioEvent_ ??= new();

    public override void Init() => initDirty_ = true;

    public override void UnInit()
    {
        if (!initDirty_)
            return;
        initDirty_ = false;
        ClearAll();
        // Click sounds outlast ClearAll and RemoveAllListeners; they end only here.
        onClickAudioEvent_?.RemoveAllListeners();
    }

    /// <summary>When scripts have added options, all go.</summary>
    public override void ClearAll()
    {
        RemoveAllListeners();
        // Options that only the template brought are left, together with the chosen value.
        if (!isAddOption_)
            return;
        isAddOption_ = false;
        Options.Clear();
        SetValueWithoutNotify(0);
        ShowCaption();
    }

    /// <inheritdoc cref="ZButton.AddListener"/>
    public void AddOnClickListener(LuaFunction? func, bool clear = true) => OnClickEvent.AddListener(func, clear);

    /// <inheritdoc cref="ZButton.AddListener"/>
    public void AddHideListener(LuaFunction? func, bool clear = true) => OnHideEvent.AddListener(func, clear);

    public override void RemoveAllListeners()
    {
        base.RemoveAllListeners();
        onHideEvent_?.RemoveAllListeners();
    }

    public override void AddOptions(string[]? options)
    {
        base.AddOptions(options);
        // Once set, this stays set: a later call with null or an empty array adds nothing but must
        // not hide that options were added before.
        isAddOption_ |= options is { Length: > 0 };
    }

    /// <summary>While the list is open, a guide may point at one of its lines.</summary>
    public void AddZUiSteerIdByIndex(int index, int steerId) => Lines?.GetChild(index).GetComponent<ZUiSteer>()?.OnAddSteerId(steerId);

    public void SetIsIgnoreSubmitEvent(bool isIgnore) => ignoreSubmitEvent_ = isIgnore;

    public override void OnPointerClick(PointerEventData d)
    {
        base.OnPointerClick(d);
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
        // No lines means that the list did not open, so opened_ keeps its former value.
        if (Lines is not { } lines)
            return;
        opened_ = this;
        // The chosen line is shown as on without its callback, since showing the list is not a
        // choice. The check guards against a value beyond the last line.
        if (Value < lines.ChildCount)
            lines.GetChild(Value).GetComponent<ZToggle>()?.SetIsOnWithoutCallBack(true);
    }

    public override void Hide()
    {
        // Noted before the listeners run, so that one of them calling CloseOpened already gets
        // true.
        closedFrame_ = Time.FrameCount;
        base.Hide();
        onHideEvent_?.Invoke();
    }
}
