/*
 * Lets a player who arrives with an outside identity either create an account for it or tie it to
 * one he has. ShowBindConfirm stores the identity in static fields and asks; CreateCallback signs
 * in with it directly, while BindCallback opens this dialog. Here a password or a provider signs
 * in to the old account, and either way ends in BindToOldUser, which sends the stored identity
 * under the old account's token. Closing the dialog leads back to the question, so ShowBindConfirm
 * has to run before anything else here.
 */
using Orvex;
using VeltEngine;
using VeltEngine.Sdft;
using VeltEngine.UI;

namespace COM.Corvane.PC;

/// <summary>Who comes by a store for the first time chooses: a new account, or one that he has already and signs in to here.</summary>
public sealed class CorvaneLinkOldAccountAlert : CorvaneUIElement
{
    const float BetweenDialogs = 0.5f;

    // Who asks to be let in, until the player has decided.
    static CorvaneLoginType thirdType;
    /// <summary>
    /// Static because the identity must outlive the dialogs: it is set before the question is
    /// shown, read by the static callbacks, and needed again by CloseTap after all dialogs are
    /// dismissed.
    /// </summary>
    static string? thirdId, thirdName;

    [SerializeField] CorvaneEmailCell emailCell = null!;
    [SerializeField] CorvanePasswordCell passwordCell = null!;
    [SerializeField] SdfText titleTxt = null!;
    [SerializeField] Button forgotText = null!;
    [SerializeField] Button loginButton = null!;
    [SerializeField] Button otherText = null!;
    [SerializeField] Button google = null!;
    [SerializeField] Button apple = null!;
    [SerializeField] Button cr = null!;
    [SerializeField] Button close = null!;

    public static void ShowBindConfirm(CorvaneLoginType type, string? id, string? name)
    {
        (thirdType, thirdId, thirdName) = (type, id, name);
        // Neither button is a plain way out: the one in the cancel place starts binding to an old
        // account, the one in the confirm place creates a new one.
        CorvaneUIManager.ShowUI<CorvaneConfirmAlert>(new()
        {
            ["title"] = CorvaneLangueUtil.GetLangStr("bind_title"),
            ["content"] = CorvaneLangueUtil.GetLangStr("bind_content"),
            ["cancel"] = CorvaneLangueUtil.GetLangStr("bind"),
            ["confirm"] = CorvaneLangueUtil.GetLangStr("create_new_account"),
            ["callback"] = (Action)CreateCallback,
            ["callback_cancel"] = (Action)BindCallback,
        });
    }

    protected override void Start()
    {
        // Read before ClearUser runs, so that filling in the address does not depend on what that
        // call leaves in the store.
        if (CorvaneStringUtil.GetString(CorvaneStringUtil.EmailKey) is { Length: > 0 } email)
            emailCell.SetText(email);
        CorvaneStringUtil.ClearUser();
        titleTxt.text = CorvaneLangueUtil.GetLangStr("bind_title");
        Set(forgotText, "find_password", () => CorvaneUIManager.ShowUI<CorvaneFindPasswordAlert>());
        Set(loginButton, "bind", BindTap);
        passwordCell.OnSubmit(BindTap);
        Label(otherText, CorvaneLangueUtil.GetLangStr("other"));
        Set(google, null, () => CorvaneHttp.OpenGoogleLoginUrl(BindToOldUser, CorvaneUIManager.ShowToast));
        Set(apple, null, () => CorvaneHttp.OpenAppleLoginUrl(BindToOldUser, CorvaneUIManager.ShowToast));
        Set(cr, null, () => CorvaneHttp.OpenCrunchyRollLoginUrl(BindToOldUser, CorvaneUIManager.ShowToast));
        Set(close, null, CloseTap);
        CorvanePCImpl.SdkEvent("start_login", false);
    }

    /// <summary>What was not bound by now must not speak for the account.</summary>
    protected override void OnDestroy()
    {
        // Ends the loop that waits for a provider's sign-in, which would otherwise go on after the
        // dialog is gone.
        CorvaneHttp.StopLoop();
        CorvaneStringUtil.RemoveKey(CorvaneStringUtil.PendingTokenKey);
    }

    static void CreateCallback()
    {
        // Copied, so that the answer is booked under the type that was sent, even if
        // ShowBindConfirm has stored another by then.
        var type = thirdType;
        CorvaneUIManager.ShowLoading();
        CorvaneHttp.ThirdLogin(type, thirdId, thirdName, user =>
        {
            CorvaneUIManager.DismissLoading();
            CorvaneStringUtil.SaveString(CorvaneStringUtil.LoginTypeKey, ((int)type).ToString());
            CorvaneHttp.SaveToLocalAndCallback(user, type, CorvaneCloseType.CloseAll, true);
            CorvaneStringUtil.ProcessBindLinked(type, thirdId ?? "", true);
        }, CorvaneInput.Fail);
    }

    static void BindCallback()
    {
        CorvaneUIManager.DismissAll();
        // The old dialogs get half a second to go before the next one is shown; CloseTap does the
        // same on the way back.
        CorvaneRequest.Delay(BetweenDialogs, () => CorvaneUIManager.ShowUI<CorvaneLinkOldAccountAlert>());
    }

    static void CloseTap()
    {
        CorvaneUIManager.DismissAll();
        CorvaneRequest.Delay(BetweenDialogs, () => ShowBindConfirm(thirdType, thirdId, thirdName));
    }

    void BindTap()
    {
        // The password is judged first. An address that IsEmail refuses ends the tap without a
        // request.
        var (email, password) = (emailCell.GetText(), passwordCell.GetText());
        if (!CorvaneStringUtil.IsPassword(password))
            CorvaneUIManager.ShowToastLanKey("please_set_password");
        else if (CorvaneStringUtil.IsEmail(email))
            CorvaneHttp.AccountLogin(email, password, BindToOldUser, CorvaneUIManager.ShowToast);
    }

    /// <summary>Nobody is stored now, so the next request speaks for the account that the player has just signed in to.</summary>
    static void BindToOldUser(CorvaneUserModel? oldUserMd)
    {
        var type = thirdType;
        CorvaneUIManager.ShowLoading();
        // Must be stored before BindOldAccount is called, as that request is to speak for the old
        // account. A null user stores an empty token.
        CorvaneStringUtil.SaveString(CorvaneStringUtil.PendingTokenKey, oldUserMd?.accountToken ?? "");
        CorvaneHttp.BindOldAccount(type, thirdId, thirdName, user =>
        {
            CorvaneUIManager.DismissLoading();
            CorvaneHttp.StopLoop();
            CorvaneHttp.SaveToLocalAndCallback(user, type, CorvaneCloseType.CloseAll, true);
            CorvanePCImpl.SdkEvent("bind_success_" + type, false);
            CorvaneHttp.GetPcCallback()?.OnCorvanePCBindThirdPlatformSuccess((CorvaneBindType)type);
        }, (code, message) =>
        {
            CorvaneHttp.StopLoop();
            // The token goes at once when binding fails, though the dialog stays: a further try
            // signs in again and stores a new one.
            CorvaneStringUtil.RemoveKey(CorvaneStringUtil.PendingTokenKey);
            CorvaneInput.Fail(code, message);
        });
    }
}
