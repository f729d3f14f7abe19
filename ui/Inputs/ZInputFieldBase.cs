using System.Text.RegularExpressions;
using Orvex.ZGame;
using VeltEngine.Events;
using VeltEngine.EventSystems;
using VeltEngine.Lua;
using VeltEngine.UI;

namespace Orvex.ZUi;

/// <summary>A text that the player types, for scripts. What would be read as markup elsewhere is taken out of it.</summary>
public abstract class ZInputFieldBase<TText> : InputFieldBase<TText>, IWidget where TText : Graphic, ITextView
{
    [SerializeField] bool richTextFilter_ = true;

    bool initDirty_;

    /// <summary>What the template says.</summary>
    string? originalText_;
    ZVeltEventString? onValueChangedEvent_, onSubmitEvent_, onEndEditEvent_;
    ZVeltEventBool? onSelectEvent_;
    TText? placeholderTextComp_;

    public abstract string DefaultName { get; }
    public abstract string ShortName { get; }

    /// <summary>Created on first use.</summary>
    public ZVeltEventBool OnSelectEvent => onSelectEvent_ ??= new();

    /// <summary>What is taken out.</summary>
    private protected abstract Regex Markup { get; }

    private protected string OriginalText => originalText_ ?? "";

    public void Init()
    {
        if (initDirty_)
            return;
        initDirty_ = true;
        // What was typed before the view was put away goes.
        if (originalText_ == null)
            originalText_ = text;
        else
            text = originalText_;
        placeholderTextComp_ = Placeholder?.GetComponent<TText>();
        if (richTextFilter_)
            Follow(ref onValueChangedEvent_, OnValueChanged).AddListener(RemoveMarkup);
    }

    public void UnInit()
    {
        if (!initDirty_)
            return;
        initDirty_ = false;
        ClearAll();
    }

    public virtual void ClearAll()
    {
        RemoveAllListeners();
        ZSdftInputFieldKeyMgr.Instance.RemoveInputField(this);
    }

    /// <param name="func">Gets the new text after every change.</param>
    /// <param name="clear">It replaces those that were added before.</param>
    public void AddListener(LuaFunction? func, bool clear = true) => Follow(ref onValueChangedEvent_, OnValueChanged).AddListener(func, clear);

    /// <inheritdoc cref="AddListener"/>
    public void AddSubmitListener(LuaFunction? func, bool clear = true) => Follow(ref onSubmitEvent_, OnSubmit).AddListener(func, clear);

    /// <inheritdoc cref="AddListener"/>
    public void AddEndEditListener(LuaFunction? func, bool clear = true) => Follow(ref onEndEditEvent_, OnEndEdit).AddListener(func, clear);

    /// <param name="func">Gets whether the field is selected now.</param>
    /// <param name="clear">It replaces those that were added before.</param>
    public void AddSelectListener(LuaFunction? func, bool clear = true) => OnSelectEvent.AddListener(func, clear);

    /// <summary>Markup is no longer taken out either, until the field starts anew.</summary>
    public virtual void RemoveAllListeners()
    {
        foreach (var e in (ReadOnlySpan<ZVeltEventBase?>)[onValueChangedEvent_, onSubmitEvent_, onEndEditEvent_, onSelectEvent_])
            e?.RemoveAllListeners();
    }

    /// <summary>The length of the text.</summary>
    public int CalculatePlaces() => text.Length;

    public void SetPlaceholderText(string str)
    {
        if (placeholderTextComp_)
            placeholderTextComp_!.text = str;
        else
            ZDebug.LogError("[ZInputField] placeholderTextComp_ not found");
    }

    public override void OnSelect(BaseEventData d)
    {
        base.OnSelect(d);
        onSelectEvent_?.Invoke(true);
    }

    public override void OnDeselect(BaseEventData d)
    {
        base.OnDeselect(d);
        onSelectEvent_?.Invoke(false);
    }

    protected override void Awake()
    {
        base.Awake();
        Init();
    }

    protected override void Update()
    {
        if (IsFocused)
            ZSdftInputFieldKeyMgr.Instance.AddInputField(this);
        else
            ZSdftInputFieldKeyMgr.Instance.RemoveInputField(this);
    }

    protected override void OnDisable() => ZSdftInputFieldKeyMgr.Instance.RemoveInputField(this);

    protected override void OnDestroy() => UnInit();

    /// <summary>Script functions hear of the engine's event from the first time that somebody asks for theirs.</summary>
    private protected static ZVeltEventString Follow(ref ZVeltEventString? own, VeltEvent<string> source)
    {
        if (own != null)
            return own;
        own = new();
        source.AddListener(own.VeltAction);
        return own;
    }

    // A changed text comes here again, so what the rest makes up goes too. Others may have changed it before.
    void RemoveMarkup(string typed) => text = Markup.Replace(text, "");
}
