using COM.Corvane.PC;
using COM.Corvane.SDK;
using DAraz;
using Halvor.Plugins.Login;
using Orvex;
using VeltEngine;

namespace Halvor.Plugins;

partial class CorvanePlugin
{
    const int TermsDeclined = -402;

    CorvaneAccount? _currentAccount;

    public event EventHandler<LoginEventArgs>? OnLogin;
    public event EventHandler<Login.EventArgs>? OnLogout;
    public event EventHandler<Login.EventArgs>? OnAccountUpdated;

    public AccountType[] SupportAccountTypes =>
    [
        AccountType.CorvaneVisitor, AccountType.CorvaneApple, AccountType.CorvaneGoogle, AccountType.CorvaneCr, AccountType.CorvaneCr,
        AccountType.CorvaneSteam, AccountType.CorvaneEpic,
    ];

    public Account? CurrentAccount => _currentAccount;
    public int Platform => 4;
    public int SDKType => 6;
    public Scenode? UIRoot { get; set; }

    public void AutoLogin() => CorvaneSDK.StartLogin();

    /// <summary>The publisher's own screen asks how.</summary>
    void ILogin.Login(AccountType loginType, string[] args) => CorvanePC.Enter(this, CorvaneSDK.StartLogin,
        () => OnLogin?.Invoke(this, new(true, TermsDeclined, "The terms were declined.", null)));

    public void Logout() => CorvaneSDK.Logout();

    public void UserCenter() => CorvaneSDK.OpenAccountCenter();

    public int GetAccountTypeID(AccountType loginType) => (int)loginType;

    public void OnCorvaneSDKLoginSuccess(CorvaneUserModel userModel) => SignIn(userModel);
    public void OnCorvanePCLoginSuccess(CorvaneUserModel userModel) => SignIn(userModel);
    public void OnCorvaneSDKLogoutSuccess() => SignOut();
    public void OnCorvanePCLogoutSuccess() => SignOut();
    public void OnCorvaneSDKLoginFail(int code, string? msg) => Refuse(nameof(OnCorvaneSDKLoginFail), code, msg);
    public void OnCorvanePCLoginFail(int code, string? msg) => Refuse(nameof(OnCorvanePCLoginFail), code, msg);

    void SignIn(CorvaneUserModel user)
    {
        CorvanePCImpl.GetInstance().CancelLogout();
        _currentAccount = new(user);
        // It does not tell a sign-in that the player asked for from one of its own.
        OnLogin?.Invoke(this, new(true, 0, "", _currentAccount));
    }

    public void OnCorvanePCUserChanged(CorvaneUserModel userModel)
    {
        _currentAccount = new(userModel);
        OnAccountUpdated?.Invoke(this, new(0, null));
    }

    /// <summary>Who is signed in stays so.</summary>
    void Refuse(string callback, int code, string? msg)
    {
        ZDebug.LogError($"[CorvanePlugin] {callback} code: {code}, msg: {msg}");
        OnLogin?.Invoke(this, new(true, code, msg, null));
    }

    void SignOut()
    {
        _currentAccount = null;
        ForgetRole();
        OnLogout?.Invoke(this, new(0, null));
    }
}
