using VeltEngine;
using VeltEngine.Sdft;
using VeltEngine.UI;

namespace COM.Corvane.PC;

public sealed class CorvanePasswordCell : CorvaneUIBase
{
    [SerializeField] SdfInputField passwordField = null!;
    [SerializeField] Image rightIcon = null!;
    [SerializeField] Button hint = null!;
    [SerializeField] Sprite right = null!;
    [SerializeField] Sprite alert = null!;

    public string GetText() => passwordField.text.Trim();

    public void SetText(string text) => passwordField.text = text;

    public void SetPlaceholder(string text) => ((SdfText)passwordField.Placeholder!).text = text;

    /// <summary>The player confirms his input.</summary>
    public void OnSubmit(Action action) => passwordField.OnSubmit.AddListener(_ => action());

    protected override void Awake()
    {
        SetPlaceholder(CorvaneLangueUtil.GetLangStr("please_input_password"));
        passwordField.OnValueChanged.AddListener(_ => InputChanged());
        hint.OnClick.AddListener(HintTap);
        InputChanged();
    }

    void InputChanged() => rightIcon.Sprite = CorvaneStringUtil.IsPassword(passwordField.text) ? right : alert;

    void HintTap()
    {
        if (!CorvaneStringUtil.IsPassword(passwordField.text))
            CorvaneUIManager.ShowToastLanKey("please_set_password");
    }
}
