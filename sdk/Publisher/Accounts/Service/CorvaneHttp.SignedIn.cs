using COM.Corvane.SDK;
using Orvex;

namespace COM.Corvane.PC;

partial class CorvaneHttp
{
    const int NoUser = -404, Suspended = -400, NeedsRelogin = -401, SuspendedStatus = 2;

    /// <summary>The end of every sign-in, and of every change that brings a new record of the user.</summary>
    /// <param name="way">How the player signed in; null keeps what is known.</param>
    public static void SaveToLocalAndCallback(CorvaneUserModel? user, CorvaneLoginType? way, CorvaneCloseType closeType, bool withCallback)
    {
        if (user == null)
        {
            GetPcCallback()?.OnCorvanePCLoginFail(NoUser, "User Model is null.");
            return;
        }
        CorvaneDeviceUtil.Print("SaveLocal: " + PublisherJson.Masked(PublisherJson.Write(user)));
        user.currentLoginType = (int?)way ?? CorvaneStringUtil.LoadUser()?.currentLoginType ?? 0;
        if (user.userStatus == SuspendedStatus)
        {
            Refuse(Suspended, CorvaneLangueUtil.GetLangStr("account_had_suspended_content"));
            return;
        }
        if (user.isNeedRelogin)
        {
            Refuse(NeedsRelogin, "Need Relogin!");
            return;
        }
        if (user.isNeedVerifyCode)
        {
            CorvaneStringUtil.ClearUser();
            CorvaneStringUtil.SaveString(CorvaneStringUtil.PendingTokenKey, user.accountToken);
            CorvaneUIManager.ShowUI<CorvaneDeviceVerify>(new() { ["user"] = user });
            return;
        }
        CorvaneStringUtil.RemoveKey(CorvaneStringUtil.PendingTokenKey);
        CorvaneStringUtil.SaveUser(user);
        if (withCallback)
        {
            CorvaneAppsflyer.SetCustomerUserId(user.userId);
            CorvanePCImpl.GetInstance().CancelLogout();
            GetPcCallback()?.OnCorvanePCLoginSuccess(user);
            CorvanePCImpl.SdkEvent("login_total", false);
            CorvaneStringUtil.ProcessContinueLoginEvent();
            CheckUserVIPType();
        }
        else
            GetPcCallback()?.OnCorvanePCUserChanged(user);
        if (closeType == CorvaneCloseType.CloseAll)
            CorvaneUIManager.DismissAll();
        else if (closeType == CorvaneCloseType.Back)
            CorvaneUIManager.Dismiss();
    }

    static void Refuse(int code, string message)
    {
        CorvaneStringUtil.ClearUser();
        GetPcCallback()?.OnCorvanePCLoginFail(code, message);
    }
}
