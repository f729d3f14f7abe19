/*
 * Signs the player in by e-mail and password or through one of three providers. Start fills in the
 * last address, clears the stored user and wires the buttons. Each way in ends in an action made
 * by Finish, which records the login type, hands the user on with the order to close all dialogs,
 * and logs the event. LoginTap adds its own loading screen and stores the address before it runs
 * that action.
 */
using Orvex;
using VeltEngine;
using VeltEngine.UI;

namespace COM.Corvane.PC;

/// <summary>Signs in with an e-mail account of the publisher, or by way of an identity provider. Opening it signs out.</summary>
public sealed class CorvaneLoginAlert : CorvaneUIElement
{
    [SerializeField] CorvaneEmailCell emailCell = null!;
    [SerializeField] CorvanePasswordCell passwordCell = null!;
    [SerializeField] Button forgotText = null!;
    [SerializeField] Button loginButton = null!;
    [SerializeField] Button registerButton = null!;
    [SerializeField] Button otherText = null!;
    [SerializeField] Button google = null!;
    [SerializeField] Button apple = null!;
    [SerializeField] Button cr = null!;
    [SerializeField] Button close = null!;

    protected override void Start()
    {
        Title("sign_in");
        Set(close, null, CorvaneUIManager.Dismiss);
        // The saved address is taken before ClearUser, so the field does not depend on what that
        // call keeps.
        if (CorvaneStringUtil.GetString(CorvaneStringUtil.EmailKey) is { Length: > 0 } email)
            emailCell.SetText(email);
        CorvaneStringUtil.ClearUser();
        Set(forgotText, "find_password", () => CorvaneUIManager.ShowUI<CorvaneFindPasswordAlert>());
        Set(loginButton, "sign_in", LoginTap);
        // What was typed here goes along under the key that CorvaneRegisterAlert reads, so the
        // player need not type it twice.
        Set(registerButton, "register_account", () => CorvaneUIManager.ShowUI<CorvaneRegisterAlert>(new() { ["email"] = emailCell.GetText() }));
        Label(otherText, CorvaneLangueUtil.GetLangStr("other"));
        passwordCell.OnSubmit(LoginTap);
        Set(google, null, () => CorvaneHttp.OpenGoogleLoginUrl(Finish(CorvaneLoginType.GoogleAccount, "google"), CorvaneUIManager.ShowToast));
        Set(apple, null, () => CorvaneHttp.OpenAppleLoginUrl(Finish(CorvaneLoginType.AppleAccount, "apple"), CorvaneUIManager.ShowToast));
        Set(cr, null, () => CorvaneHttp.OpenCrunchyRollLoginUrl(Finish(CorvaneLoginType.CRAccount, "cr"), CorvaneUIManager.ShowToast));
        CorvanePCImpl.SdkEvent("start_login", false);
    }

    /// <summary>
    /// Closing the dialog also ends the wait for a provider's answer.
    /// </summary>
    protected override void OnDestroy() => CorvaneHttp.StopLoop();

    void LoginTap()
    {
        var (email, password) = (emailCell.GetText(), passwordCell.GetText());
        if (!CorvaneStringUtil.IsPassword(password))
        {
            CorvaneUIManager.ShowToastLanKey("please_set_password");
            return;
        }
        if (!CorvaneStringUtil.IsEmail(email))
            return;
        CorvaneUIManager.ShowLoading();
        CorvaneHttp.AccountLogin(email, password, user =>
        {
            CorvaneUIManager.DismissLoading();
            // Stored after success, so that a mistyped address that the server refused is not
            // offered next time.
            CorvaneStringUtil.SaveString(CorvaneStringUtil.EmailKey, email);
            Finish(CorvaneLoginType.CorvaneAccount, "email")(user);
        }, CorvaneInput.Fail);
    }

    /// <summary>
    /// Returns the handler instead of running it, so that way and name are fixed when the button is
    /// wired and the user is filled in later. For Google the handler logs login_success_google. It
    /// is static and touches no field, so it works even if the dialog is gone.
    /// </summary>
    static Action<CorvaneUserModel?> Finish(CorvaneLoginType way, string name) => user =>
    {
        CorvaneStringUtil.SaveString(CorvaneStringUtil.LoginTypeKey, ((int)way).ToString());
        CorvaneHttp.SaveToLocalAndCallback(user, way, CorvaneCloseType.CloseAll, true);
        CorvanePCImpl.SdkEvent("login_success_" + name, false);
    };
}
