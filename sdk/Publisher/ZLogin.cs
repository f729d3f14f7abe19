using DAraz;
using Halvor.Plugins;
using Halvor.Plugins.Login;
using Halvor.Plugins.Report;
using VeltEngine;

namespace Orvex.SDK;

/// <summary>
/// Lets scripts sign the player in and out with the publisher. They hear of the results as events. Without a plugin they
/// hear at once that they may go on.
/// </summary>
public static partial class ZLogin
{
    public const string CAPABILITY = "Login";
    const string CustomerService = "CUSTOMER_SERVICE", OnLoginEvent = "ON_LOGIN", OnAutoLoginEvent = "ON_AUTO_LOGIN";

    // Who signs in again has to wait for the end of the sign-out.
    static bool isBusy;
    static bool _isSubscribeEvent;

    static ILogin? Plugin => (ILogin?)Plugins.GetPlugin(CAPABILITY);

    public static Account? CurrentAccount => Plugin?.CurrentAccount;

    public static bool IsGuest => CurrentAccount?.IsGuest ?? false;

    public static int GetSDKType() => Plugin?.SDKType ?? 0;

    public static int GetPlatform() => Plugin?.Platform ?? 0;

    public static int[] GetSupportLoginTypes() => Array.ConvertAll(Plugin?.SupportAccountTypes ?? [], type => (int)type);

    public static void Login(int type, bool qrcode)
    {
        SubscrbeEvent();
        if (Plugin is { } plugin)
            plugin.Login((AccountType)type, qrcode ? ["qrcode"] : []);
        else
            SendEventToLua(OnLoginEvent, 0, "", "", "", 0, 0, 0, 0, null);
    }

    public static void AutoLogin() => AutoLoginAsync().Forget();

    public static void Logout()
    {
        SubscrbeEvent();
        isBusy = Plugin != null;
        if (Plugin is { } plugin)
            plugin.Logout();
        else
            SendEventToLua("ON_LOGOUT", 0, "");
    }

    public static void DeleteAccount() => Plugin?.DeleteAccount();

    public static void UserCenter() => Plugin?.UserCenter();

    public static void SetUIRoot(Scenode root)
    {
        if (Plugin is { } plugin)
            plugin.UIRoot = root;
    }

    public static Scenode? GetUIRoot() => Plugin?.UIRoot;

    public static string? GetAccountExtInfo(string key) => CurrentAccount?.GetExtInfo(key);

    public static void OpenCustomSerivce(string serverID, string characterName, string characterID, string sceneID) =>
        ((ICustomerService?)Plugins.GetPlugin(CustomerService))?.OpenCustomerService(serverID, characterName, characterID, sceneID);

    public static void SubscrbeEvent()
    {
        if (_isSubscribeEvent || Plugin is not { } plugin)
            return;
        plugin.OnLogout += OnLogout;
        plugin.OnLogin += OnLogin;
        plugin.OnAccountUpdated += Plugin_OnAccountUpdated;
        _isSubscribeEvent = true;
    }

    static async VeltTask AutoLoginAsync()
    {
        while (isBusy)
            await VeltTask.NextFrame();
        SubscrbeEvent();
        if (Plugin is not { } plugin)
            SendEventToLua(OnAutoLoginEvent, -1, "", "", "", 0, 0, 0, 0, null);
        else if (plugin.CurrentAccount is { } account)
            SendAccount(plugin, account, OnAutoLoginEvent, 0, "return current account", null);
        else
            plugin.AutoLogin();
    }

    static void OnLogin(object? sender, LoginEventArgs e)
    {
        isBusy = false;
        ZDebug.LogProduct($"[ZLogin]OnLogin - IsSucc:{e.Account != null}");
        var name = e.IsAutoLogin ? OnAutoLoginEvent : OnLoginEvent;
        if (e.Account is not { } account)
        {
            SendEventToLua(name, e.ErrorCode, e.Message);
            return;
        }
        ZReport.ReportEvent(Event.Login);
        SendAccount((ILogin)sender!, account, name, e.ErrorCode, e.Message, account.GetExtInfo("BoundProviders"));
    }

    static void OnLogout(object? sender, Halvor.Plugins.Login.EventArgs e)
    {
        isBusy = false;
        SendEventToLua("ON_LOGOUT", e.ErrorCode, e.Message);
    }

    static void Plugin_OnAccountUpdated(object? sender, Halvor.Plugins.Login.EventArgs e) => SendEventToLua("ON_ACCOUNT_UPDATE", 0, "");

    static void SendAccount(ILogin plugin, Account account, string name, int errorCode, string? message, string? boundProviders) =>
        SendEventToLua(name, errorCode, message, account.OpenID, account.Token, account.ExpirationDate,
            plugin.GetAccountTypeID(account.AccountType), plugin.SDKType, plugin.Platform, boundProviders);
}
