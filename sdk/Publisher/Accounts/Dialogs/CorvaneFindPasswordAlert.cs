using Orvex;
using VeltEngine;
using VeltEngine.UI;

namespace COM.Corvane.PC;

/// <summary>A new password for who has forgotten his.</summary>
public sealed class CorvaneFindPasswordAlert : CorvaneUIElement
{
    [SerializeField] CorvaneEmailCell emailCell = null!;
    [SerializeField] CorvaneCodeCell codeCell = null!;
    [SerializeField] CorvanePasswordCell passwordCell_1 = null!;
    [SerializeField] CorvanePasswordCell passwordCell_2 = null!;
    [SerializeField] Button sureButton = null!;
    [SerializeField] Button back = null!;

    protected override void Start()
    {
        Title("find_password");
        if (CorvaneStringUtil.GetString(CorvaneStringUtil.EmailKey) is { Length: > 0 } email)
            emailCell.SetText(email);
        passwordCell_1.SetPlaceholder(CorvaneLangueUtil.GetLangStr("please_input_new_password"));
        passwordCell_2.SetPlaceholder(CorvaneLangueUtil.GetLangStr("please_input_new_password_again"));
        Set(sureButton, "reset", SubmitTap);
        passwordCell_2.OnSubmit(SubmitTap);
        Set(back, null, CorvaneUIManager.Dismiss);
        codeCell.SetTapCallback(() => codeCell.SendVerifyCode(CorvaneSendCodeType.OldEmailCode, emailCell.GetText()));
    }

    void SubmitTap()
    {
        var (email, code, password, again) = (emailCell.GetText(), codeCell.GetText(), passwordCell_1.GetText(), passwordCell_2.GetText());
        if (!CorvaneInput.Check((CorvaneStringUtil.IsEmail(email), CorvaneInput.BadEmail), (CorvaneStringUtil.IsVerifyCode(code), CorvaneInput.BadCode),
            (CorvaneStringUtil.IsPassword(password) && CorvaneStringUtil.IsPassword(again), CorvaneInput.BadPassword), (password == again, CorvaneInput.Different)))
            return;
        CorvaneUIManager.ShowLoading();
        CorvaneHttp.UpdatePassword(email, password, code, () =>
        {
            CorvaneUIManager.DismissLoading();
            CorvaneUIManager.ShowToastLanKey("operate_success");
            ClearInput();
        }, CorvaneInput.Fail);
    }

    void ClearInput()
    {
        passwordCell_1.SetText("");
        passwordCell_2.SetText("");
        codeCell.SetText("");
        codeCell.StopTimer();
    }
}
