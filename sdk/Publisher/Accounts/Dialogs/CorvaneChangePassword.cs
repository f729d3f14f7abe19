using Orvex;
using VeltEngine;
using VeltEngine.Sdft;
using VeltEngine.UI;

namespace COM.Corvane.PC;

public sealed class CorvaneChangePassword : CorvaneUIElement
{
    [SerializeField] SdfText emailTxt = null!;
    [SerializeField] CorvaneCodeCell codeCell = null!;
    [SerializeField] CorvanePasswordCell passwordCell = null!;
    [SerializeField] CorvanePasswordCell passwordCell2 = null!;
    [SerializeField] Button submitBt = null!;
    [SerializeField] Button close = null!;

    protected override void Start()
    {
        Title("change_password");
        emailTxt.text = CorvanePC.GetCurrentUser()?.email ?? "";
        passwordCell2.SetPlaceholder(CorvaneLangueUtil.GetLangStr("please_input_new_password_again"));
        Set(submitBt, "confirm", SubmitTap);
        passwordCell2.OnSubmit(SubmitTap);
        Set(close, null, CorvaneUIManager.Dismiss);
        codeCell.SetTapCallback(() => codeCell.SendVerifyCode(CorvaneSendCodeType.TokenCode, ""));
    }

    void SubmitTap()
    {
        var (code, password, again) = (codeCell.GetText(), passwordCell.GetText(), passwordCell2.GetText());
        if (!CorvaneInput.Check((CorvaneStringUtil.IsVerifyCode(code), CorvaneInput.BadCode),
            (CorvaneStringUtil.IsPassword(password) && CorvaneStringUtil.IsPassword(again), CorvaneInput.BadPassword), (password == again, CorvaneInput.Different)))
            return;
        CorvaneUIManager.ShowLoading();
        CorvaneHttp.ResetPassword(code, password, user =>
        {
            CorvaneUIManager.DismissLoading();
            CorvaneHttp.SaveToLocalAndCallback(user, null, CorvaneCloseType.None, false);
            CorvaneUIManager.ShowToastLanKey("operate_success");
            CleanInput();
        }, CorvaneInput.Fail);
    }

    void CleanInput()
    {
        codeCell.SetText("");
        codeCell.StopTimer();
        passwordCell.SetText("");
        passwordCell2.SetText("");
    }
}
