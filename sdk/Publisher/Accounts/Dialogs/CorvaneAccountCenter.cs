using VeltEngine;
using VeltEngine.Sdft;
using VeltEngine.UI;

namespace COM.Corvane.PC;

/// <summary>What the player can do with an e-mail account.</summary>
public sealed class CorvaneAccountCenter : CorvaneUIElement
{
    [SerializeField] SdfText titleTxt = null!;
    [SerializeField] SdfText emailTxt = null!;
    [SerializeField] Button emailBt = null!;
    [SerializeField] Button pwdBt = null!;
    [SerializeField] Button linkedBt = null!;
    [SerializeField] Button paymentBt = null!;
    [SerializeField] Button signOutBt = null!;
    [SerializeField] Button deleteBt = null!;
    [SerializeField] Button close = null!;

    /// <summary>The address may have changed.</summary>
    public override void OnResume()
    {
        base.OnResume();
        emailTxt.text = CorvanePC.GetCurrentUser()?.email ?? "";
    }

    protected override void Start()
    {
        OnResume();
        titleTxt.text = CorvaneLangueUtil.GetLangStr("current_account");
        Set(emailBt, "change_email", () => CorvaneUIManager.ShowUI<CorvaneChangeEmail>());
        Set(pwdBt, "change_password", () => CorvaneUIManager.ShowUI<CorvaneChangePassword>());
        Set(linkedBt, "linked_accounts", () => CorvaneUIManager.ShowUI<CorvaneLinkThirdCenter>());
        Set(paymentBt, "set_payment_title", () => CorvaneUIManager.ShowUI<CorvaneSetPaymentAlert>());
        Set(signOutBt, "sign_out", CorvanePC.Logout);
        Set(deleteBt, "delete_account", AccountDeletion.Ask);
        Set(close, null, CorvaneUIManager.DismissAll);
    }
}
