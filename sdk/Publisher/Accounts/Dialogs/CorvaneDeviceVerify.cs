using Orvex;
using VeltEngine;
using VeltEngine.Sdft;
using VeltEngine.UI;

namespace COM.Corvane.PC;

/// <summary>Who signs in on a device for the first time has to show that the address is his.</summary>
public sealed class CorvaneDeviceVerify : CorvaneUIElement
{
    [SerializeField] SdfText hintTxt = null!;
    [SerializeField] SdfText emailTxt = null!;
    [SerializeField] CorvaneCodeCell codeCell = null!;
    [SerializeField] Button submitBt = null!;
    [SerializeField] Button close = null!;

    protected override void Start()
    {
        Title("confirm_login");
        Set(close, null, CorvaneUIManager.Dismiss);
        CorvaneStringUtil.ClearUser();
        if (Given<CorvaneUserModel>("user") is { } user)
        {
            emailTxt.text = user.email ?? "";
            CorvaneStringUtil.SaveString(CorvaneStringUtil.PendingTokenKey, user.accountToken);
        }
        else
        {
            emailTxt.text = "";
            CorvaneUIManager.ShowToast("Device verify token is null");
            CorvaneDeviceUtil.Print("device verify token is null");
        }
        hintTxt.text = CorvaneLangueUtil.GetLangStr("please_complete_verify");
        Set(submitBt, "confirm_login", SubmitTap);
        codeCell.OnSubmit(SubmitTap);
        codeCell.SetTapCallback(() => codeCell.SendVerifyCode(CorvaneSendCodeType.TokenCode, ""));
    }

    /// <summary>Given up, its token must not speak for anybody.</summary>
    protected override void OnDestroy() => CorvaneStringUtil.RemoveKey(CorvaneStringUtil.PendingTokenKey);

    void SubmitTap()
    {
        if (!CorvaneInput.Check((CorvaneStringUtil.IsVerifyCode(codeCell.GetText()), CorvaneInput.BadCode)))
            return;
        CorvaneUIManager.ShowLoading();
        CorvaneHttp.ConfirmNewDevice(codeCell.GetText(), user =>
        {
            CorvaneUIManager.DismissAll();
            CorvaneHttp.SaveToLocalAndCallback(user, (CorvaneLoginType?)Given<CorvaneUserModel>("user")?.currentLoginType, CorvaneCloseType.CloseAll, true);
        }, CorvaneInput.Fail);
    }
}
