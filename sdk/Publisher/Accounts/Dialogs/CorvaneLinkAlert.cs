/*
 * Adds an e-mail address and a password to the account that is signed in. Start lets both the
 * button and a submit in the second password field run SubmitTap, and the code cell asks for a
 * mail to the address that stands in the field at the moment of the tap. SubmitTap checks the
 * input and sends it; on success it saves address and user, tells the game and closes the dialogs
 * after a pause, while a failure leaves this one open for another try.
 */
using Orvex;
using VeltEngine;
using VeltEngine.UI;

namespace COM.Corvane.PC;

/// <summary>Gives the account an address and a password of its own.</summary>
public sealed class CorvaneLinkAlert : CorvaneUIElement
{
    const float ReadSeconds = 2;

    [SerializeField] CorvaneEmailCell emailCell = null!;
    [SerializeField] CorvaneCodeCell codeCell = null!;
    [SerializeField] CorvanePasswordCell passwordCell_1 = null!;
    [SerializeField] CorvanePasswordCell passwordCell_2 = null!;
    [SerializeField] Button submitButton = null!;
    [SerializeField] Button back = null!;

    protected override void Start()
    {
        Title("link_corvane");
        emailCell.SetPlaceholder(CorvaneLangueUtil.GetLangStr("please_input_new_email"));
        passwordCell_1.SetPlaceholder(CorvaneLangueUtil.GetLangStr("please_input_new_password"));
        passwordCell_2.SetPlaceholder(CorvaneLangueUtil.GetLangStr("please_input_new_password_again"));
        Set(submitButton, "link_corvane", SubmitTap);
        passwordCell_2.OnSubmit(SubmitTap);
        Set(back, null, CorvaneUIManager.Dismiss);
        codeCell.SetTapCallback(() => codeCell.SendVerifyCode(CorvaneSendCodeType.NewEmailCode, emailCell.GetText()));
    }

    void SubmitTap()
    {
        var (email, code, password, again) = (emailCell.GetText(), codeCell.GetText(), passwordCell_1.GetText(), passwordCell_2.GetText());
        // Check shows the first condition that fails, so the order picks the message: if
        // IsPassword refuses either password the player sees 3112, and 3114 is left for two
        // acceptable ones that differ.
        if (!CorvaneInput.Check((CorvaneStringUtil.IsEmail(email), CorvaneInput.BadEmail), (CorvaneStringUtil.IsVerifyCode(code), CorvaneInput.BadCode),
            (CorvaneStringUtil.IsPassword(password) && CorvaneStringUtil.IsPassword(again), CorvaneInput.BadPassword), (password == again, CorvaneInput.Different)))
            return;
        CorvaneUIManager.ShowLoading();
        CorvaneHttp.LinkCorvaneAccount(email, password, code, user =>
        {
            CorvaneStringUtil.SaveString(CorvaneStringUtil.EmailKey, email);
            CorvaneUIManager.DismissLoading();
            CorvaneUIManager.ShowToastLanKey("operate_success");
            CorvanePCImpl.SdkEvent("bind_corvane_email", false);
            // Saved at once: the player may leave before he has read that it worked.
            CorvaneHttp.SaveToLocalAndCallback(user, null, CorvaneCloseType.None, false);
            CorvaneHttp.GetPcCallback()?.OnCorvanePCBindCorvaneAccountSuccess(email);
            CorvaneRequest.Delay(ReadSeconds, () =>
            {
                // The dialog may be gone when the two seconds are over; without this test the late
                // call would close whatever the player has opened since.
                if (this)
                    CorvaneUIManager.DismissAll();
            });
        }, CorvaneInput.Fail);
    }
}
