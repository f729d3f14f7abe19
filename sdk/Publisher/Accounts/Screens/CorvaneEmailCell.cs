/*
 * An address field whose icon shows while IsEmail accepts the text; GetText trims, so callers get
 * no outer spaces.
 */
using VeltEngine;
using VeltEngine.Sdft;
using VeltEngine.UI;

namespace COM.Corvane.PC;

public sealed class CorvaneEmailCell : CorvaneUIBase
{
    [SerializeField] SdfInputField inputField = null!;
    [SerializeField] Image rightIcon = null!;

    public string GetText() => inputField.text.Trim();

    public void SetText(string text) => inputField.text = text;

    public void SetPlaceholder(string text) => ((SdfText)inputField.Placeholder!).text = text;

    protected override void Awake()
    {
        // A default text; a dialog that wants another must call SetPlaceholder after this has run.
        SetPlaceholder(CorvaneLangueUtil.GetLangStr("please_input_email"));
        inputField.OnValueChanged.AddListener(_ => InputChanged());
        // Run once by hand, so that the icon is right before the first change.
        InputChanged();
    }

    void InputChanged() => rightIcon.Enabled = CorvaneStringUtil.IsEmail(inputField.text);
}
