using VeltEngine;

namespace COM.Corvane.PC;

sealed class CorvanePCImpl
{
    const string Sent = "done";
    const float LogoutSeconds = 1;

    static readonly Lazy<CorvanePCImpl> instance = new(() => new());

    int logouts;

    public static CorvanePCImpl GetInstance() => instance.Value;

    /// <summary>The player has accepted the terms.</summary>
    public void InitSuccess()
    {
        CorvaneAppsflyer.Init();
        CorvaneHttp.GetPcCallback()?.OnCorvanePCInitSuccess();
        SdkEvent("first_init", true);
        SdkEvent("init_success", false);
    }

    /// <summary>Answers in any case: others wait for it.</summary>
    public void Logout()
    {
        CorvaneStringUtil.RemoveSteamModel();
        CorvaneStringUtil.RemovePartnerToken();
        CorvaneStringUtil.RemoveKey(CorvaneStringUtil.PendingTokenKey);
        var wait = 0f;
        if (CorvaneStringUtil.LoadUser() != null)
        {
            SdkEvent("account_logout", false);
            CorvaneUIManager.DismissAll();
            CorvaneStringUtil.ClearUser();
            wait = LogoutSeconds;
        }
        CorvaneAppsflyer.Stop();
        var own = ++logouts;
        DelayAction(wait, () =>
        {
            if (own == logouts)
                CorvaneHttp.GetPcCallback()?.OnCorvanePCLogoutSuccess();
        });
    }

    /// <summary>Somebody has signed in again meanwhile.</summary>
    public void CancelLogout() => logouts++;

    /// <param name="seconds">Of real time.</param>
    public void DelayAction(float seconds, Action? action)
    {
        Run().Forget();

        async VeltTask Run()
        {
            await VeltTask.Delay((int)(seconds * 1000), unscaled: true);
            action?.Invoke();
        }
    }

    /// <param name="onlyFirst">Once for each installation.</param>
    public static void SdkEvent(string name, bool onlyFirst)
    {
        name = "pcsdk_" + name;
        if (onlyFirst && !CorvaneStringUtil.IsEmpty(CorvaneStringUtil.GetString(name)))
            return;
        // What nobody hears yet was not sent.
        if (CorvaneAppsflyer.SendEvent(name, null) && onlyFirst)
            CorvaneStringUtil.SaveString(name, Sent);
    }
}
