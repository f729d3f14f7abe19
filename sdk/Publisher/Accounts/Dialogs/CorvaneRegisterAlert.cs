/*
 * Creates an e-mail account and signs in with it. Start wires the fields and takes over an address
 * from the dialog that opened this one; the code cell sends a mail to the address typed at the
 * time of the tap. RegisterTap checks all four inputs before it sends them, and on success closes
 * the dialogs, records the login type, reports the registration and then hands the user on as a
 * sign-in.
 */
using Orvex;
using VeltEngine;
using VeltEngine.UI;

namespace COM.Corvane.PC;

public sealed class CorvaneRegisterAlert : CorvaneUIElement
{
    [SerializeField] CorvaneEmailCell emailCell = null!;
    [SerializeField] CorvaneCodeCell codeCell = null!;
    [SerializeField] CorvanePasswordCell passwordCell_1 = null!;
    [SerializeField] CorvanePasswordCell passwordCell_2 = null!;
    [SerializeField] Button registerButton = null!;
    [SerializeField] Button back = null!;

    protected override void Start()
    {
        Title("register_account");
        passwordCell_1.SetPlaceholder(CorvaneLangueUtil.GetLangStr("please_input_new_password"));
        passwordCell_2.SetPlaceholder(CorvaneLangueUtil.GetLangStr("please_input_new_password_again"));
        Set(registerButton, "register_account", RegisterTap);
        passwordCell_2.OnSubmit(RegisterTap);
        Set(back, null, CorvaneUIManager.Dismiss);
        codeCell.SetTapCallback(() => codeCell.SendVerifyCode(CorvaneSendCodeType.NewEmailCode, emailCell.GetText()));
        // The address is optional: null or empty leaves the field as it is.
        if (Given<string>("email") is { Length: > 0 } email)
            emailCell.SetText(email);
    }

    void RegisterTap()
    {
        var (email, code, password, again) = (emailCell.GetText(), codeCell.GetText(), passwordCell_1.GetText(), passwordCell_2.GetText());
        // The order sets which message appears, as the first failure is shown: a bad address hides
        // a bad code, and unequal passwords are reported when both are acceptable by themselves.
        if (!CorvaneInput.Check((CorvaneStringUtil.IsEmail(email), CorvaneInput.BadEmail), (CorvaneStringUtil.IsVerifyCode(code), CorvaneInput.BadCode),
            (CorvaneStringUtil.IsPassword(password) && CorvaneStringUtil.IsPassword(again), CorvaneInput.BadPassword), (password == again, CorvaneInput.Different)))
            return;
        CorvaneUIManager.ShowLoading();
        CorvaneHttp.Register(email, password, code, user =>
        {
            CorvaneUIManager.DismissAll();
            CorvaneStringUtil.SaveString(CorvaneStringUtil.LoginTypeKey, ((int)CorvaneLoginType.CorvaneAccount).ToString());
            // The game hears of the registration first and of the sign-in after it, through the
            // next call.
            CorvaneHttp.GetPcCallback()?.OnCorvanePCEmailRegisterSuccess(email);
            CorvaneHttp.SaveToLocalAndCallback(user, CorvaneLoginType.CorvaneAccount, CorvaneCloseType.CloseAll, true);
            CorvanePCImpl.SdkEvent("corvane_email_register", false);
        }, CorvaneInput.Fail);
    }
}
