/*
 * Holds the field's state and moves it in and out of focus. Edits go to edit first; Changed then
 * copies them to the serialized text_, refreshes the view and raises OnValueChanged. Focus
 * remembers the text and starts typing, Leave ends it and raises OnEndEdit, and both Submit and
 * Cancel go through Leave. A composition is kept apart from text_ until it arrives as typed text.
 */
using VeltEngine.Events;
using VeltEngine.EventSystems;

namespace VeltEngine.UI;

/// <summary>A text that the player types. It takes keys from being selected until it is submitted, cancelled or left.</summary>
public abstract partial class InputFieldBase<TText> : Selectable, IUpdateSelectedHandler, ISubmitHandler, IBeginDragHandler, IDragHandler where TText : Graphic, ITextView
{
    [SerializeField] string text_ = "";
    [SerializeField] Graphic? placeholder_;
    [SerializeField] TText? textComponent_;
    [SerializeField] int characterLimit_;
    [SerializeField] LineType lineType_;
    [SerializeField] bool hidesText_ = false;
    readonly TextEdit edit = new();
    string composition = "", textBefore = "";
    /// <summary>
    /// Set by Select and read by Submit, to learn whether a submit handler asked to go on typing.
    /// </summary>
    bool typesOn;

    public virtual string text
    {
        get => text_;
        set
        {
            // Text from code is cleaned like typed text, but passes neither the character limit
            // nor OnValidate. An equal text raises no event.
            value = Clean(value ?? "");
            if (value == text_)
                return;
            edit.Reset(value);
            Changed();
        }
    }

    /// <summary>Shows while there is no text.</summary>
    public Graphic? Placeholder
    {
        // A reference that tests as false comes out as null, so callers need only one check.
        get => placeholder_ ? placeholder_ : null;
        set
        {
            placeholder_ = value;
            Show();
        }
    }

    public TText? TextComponent
    {
        get => textComponent_ ? textComponent_ : null;
        set
        {
            textComponent_ = value;
            Show();
        }
    }

    /// <summary>Most UTF-16 units that can be typed; 0 for any number.</summary>
    public int CharacterLimit { get => characterLimit_; set => characterLimit_ = Math.Max(0, value); }

    public LineType LineType
    {
        get => lineType_;
        set
        {
            lineType_ = value;
            Show();
        }
    }

    /// <summary>Takes what is typed.</summary>
    public bool IsFocused { get; private set; }

    public VeltEvent<string> OnValueChanged { get; set; } = new();
    public VeltEvent<string> OnSubmit { get; set; } = new();
    public VeltEvent<string> OnEndEdit { get; set; } = new();
    /// <summary>Tells what had been typed; the text is then that from before.</summary>
    public VeltEvent<string> OnEscCancel { get; set; } = new();
    public ValidateInput? OnValidate { get; set; }

    /// <summary>Whoever hears of a submit may let the player type on.</summary>
    public override void Select()
    {
        base.Select();
        typesOn = true;
        Focus();
    }

    public override void OnSelect(BaseEventData d)
    {
        base.OnSelect(d);
        Focus();
    }

    public override void OnDeselect(BaseEventData d)
    {
        Leave();
        base.OnDeselect(d);
    }

    /// <summary>After a submit the field is still selected: the next confirmation types on.</summary>
    void ISubmitHandler.OnSubmit(BaseEventData d) => Focus();

    public override void OnPointerDown(PointerEventData d)
    {
        base.OnPointerDown(d);
        if (d.Button != PointerButton.Left)
            return;
        // Focus selects the whole text, so it must come before MoveTo, which then sets the caret
        // to the click. It can also refuse, hence the second look at IsFocused.
        Focus();
        if (IsFocused && PlaceAt(d) is { } place)
            MoveTo(place, Input.GetKey(KeyCode.LeftShift) || Input.GetKey(KeyCode.RightShift));
    }

    public virtual void OnBeginDrag(PointerEventData d) { }

    /// <summary>
    /// Only the caret follows the pointer; the anchor stays where the press left it, and the
    /// selection spans the two.
    /// </summary>
    public virtual void OnDrag(PointerEventData d)
    {
        if (IsFocused && d.Button == PointerButton.Left && PlaceAt(d) is { } place)
            MoveTo(place, selects: true);
    }

    protected override void Awake()
    {
        // Brings the serialized text into edit, with the caret at its end, and raises no
        // OnValueChanged.
        edit.Reset(text_);
        Show();
    }

    private protected override void Switched(bool on)
    {
        base.Switched(on);
        if (!on)
            Leave();
    }

    void Focus()
    {
        if (IsFocused || !IsActive() || !IsInteractable())
            return;
        IsFocused = true;
        // Cancel returns to this text, so each new focus starts a new point of return.
        textBefore = text_;
        edit.Select(0, text_.Length);
        Input.IsTyping = true;
        Show();
    }

    void Leave()
    {
        // Submitting, deselecting and switching off can follow each other; this lets OnEndEdit
        // come once per focus.
        if (!IsFocused)
            return;
        IsFocused = false;
        composition = "";
        Input.IsTyping = false;
        // With the caret at 0, Show scrolls a long text back to its beginning.
        edit.MoveTo(0, selects: false);
        Show();
        OnEndEdit.Invoke(text_);
    }

    void Submit()
    {
        // Cleared before the event, so that only a Select called by a handler counts. Leave still
        // runs in that case: OnEndEdit is raised, and Focus then selects the text and remembers it
        // anew.
        typesOn = false;
        OnSubmit.Invoke(text_);
        Leave();
        if (typesOn)
            Focus();
    }

    void Cancel()
    {
        // Handlers must hear of the typed text before it is replaced. The restored text raises
        // OnValueChanged if it differs, and Leave then reports it through OnEndEdit.
        OnEscCancel.Invoke(text_);
        text = textBefore;
        Leave();
    }

    void MoveTo(int place, bool selects)
    {
        edit.MoveTo(place, selects);
        Show();
    }

    void Changed()
    {
        // Show reads text_, so the copy comes first; handlers come last and find text and view up
        // to date.
        text_ = edit.Text;
        Show();
        OnValueChanged.Invoke(text_);
    }

    /// <summary>
    /// In a single line "a\r\nb" becomes "a b"; the other line types keep the \n.
    /// </summary>
    string Clean(string s) => s.Replace("\r", "").Replace('\n', lineType_ == LineType.SingleLine ? ' ' : '\n');
}
