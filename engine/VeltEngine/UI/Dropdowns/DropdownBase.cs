using VeltEngine.Events;
using VeltEngine.EventSystems;

namespace VeltEngine.UI;

/// <summary>
/// One of several texts, chosen from a list that opens on a click. The list is a copy of the template, whose child "layout"
/// holds one line to copy.
/// </summary>
public abstract partial class DropdownBase<TText> : Selectable, IPointerClickHandler, ISubmitHandler, ICancelHandler where TText : Graphic, ITextView
{
    [SerializeField] List<OptionData> options_ = [];
    [SerializeField] int value_;
    [SerializeField] RectTransform? template_;
    [SerializeField] TText? captionText_;
    [SerializeField] TText? itemText_;

    public List<OptionData> Options
    {
        get => options_;
        set
        {
            options_ = value;
            ShowCaption();
        }
    }

    /// <summary>Number of the chosen option.</summary>
    public int Value { get => value_; set => Set(value, true); }
    public void SetValueWithoutNotify(int v) => Set(v, false);

    public RectTransform? Template { get => template_; set => template_ = value; }

    public TText? CaptionText
    {
        get => captionText_;
        set
        {
            captionText_ = value;
            ShowCaption();
        }
    }

    /// <summary>The text of the template's line.</summary>
    public TText? ItemText { get => itemText_; set => itemText_ = value; }

    public VeltEvent<int> OnValueChanged { get; set; } = new();

    /// <summary>After options were added or taken away.</summary>
    public void ShowCaption()
    {
        if (captionText_)
            captionText_!.text = (uint)value_ < (uint)options_.Count ? options_[value_].Text : "";
    }

    public virtual void OnPointerClick(PointerEventData d)
    {
        if (d.Button == PointerButton.Left)
            Show();
    }

    public virtual void OnSubmit(BaseEventData d) => Show();

    public virtual void OnCancel(BaseEventData d)
    {
        if (list)
            Hide();
    }

    protected override void Awake()
    {
        if (template_)
            template_!.Scenode.SetActive(false);
        ShowCaption();
    }

    private protected override void Switched(bool on)
    {
        base.Switched(on);
        if (!on)
            Close();
    }

    void Set(int v, bool notify)
    {
        v = Math.Clamp(v, 0, Math.Max(0, options_.Count - 1));
        if (value_ == v)
            return;
        value_ = v;
        ShowCaption();
        if (notify)
            OnValueChanged.Invoke(v);
    }
}
