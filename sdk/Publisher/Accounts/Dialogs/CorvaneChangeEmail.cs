using Orvex;
using VeltEngine;
using VeltEngine.Sdft;
using VeltEngine.UI;

namespace COM.Corvane.PC;

public sealed class CorvaneChangeEmail : CorvaneUIElement
{
    [SerializeField] SdfText emailTxt = null!;
    [SerializeField] CorvaneCodeCell codeCell = null!;
    [SerializeField] CorvaneEmailCell emailCell = null!;
    [SerializeField] CorvaneCodeCell codeCell2 = null!;
    [SerializeField] Button submitBt = null!;
    [SerializeField] Button close = null!;

    protected override void Start()
    {
        Title("change_email");
        emailTxt.text = CorvanePC.GetCurrentUser()?.email ?? "";
        emailCell.SetPlaceholder(CorvaneLangueUtil.GetLangStr("please_input_new_email"));
        Set(submitBt, "confirm", SubmitTap);
        codeCell2.OnSubmit(SubmitTap);
        Set(close, null, CorvaneUIManager.Dismiss);
        codeCell.SetTapCallback(() => codeCell.SendVerifyCode(CorvaneSendCodeType.TokenCode, ""));
        codeCell2.SetTapCallback(() => codeCell2.SendVerifyCode(CorvaneSendCodeType.NewEmailCode, emailCell.GetText()));
    }

    void SubmitTap()
    {
        var (code, email, newCode) = (codeCell.GetText(), emailCell.GetText(), codeCell2.GetText());
        if (!CorvaneInput.Check((CorvaneStringUtil.IsEmail(email), CorvaneInput.BadEmail), (CorvaneStringUtil.IsVerifyCode(code), CorvaneInput.BadCode),
            (CorvaneStringUtil.IsVerifyCode(newCode), CorvaneInput.BadCode)))
            return;
        CorvaneUIManager.ShowLoading();
        CorvaneHttp.ResetEmail(code, email, newCode, user =>
        {
            CorvaneStringUtil.SaveString(CorvaneStringUtil.EmailKey, email);
            CorvaneUIManager.DismissLoading();
            CorvaneHttp.SaveToLocalAndCallback(user, null, CorvaneCloseType.None, false);
            CorvaneUIManager.ShowToastLanKey("operate_success");
            CleanInput();
        }, CorvaneInput.Fail);
    }

    void CleanInput()
    {
        emailTxt.text = CorvanePC.GetCurrentUser()?.email ?? "";
        emailCell.SetText("");
        foreach (var cell in (ReadOnlySpan<CorvaneCodeCell>)[codeCell, codeCell2])
        {
            cell.SetText("");
            cell.StopTimer();
        }
    }
}
