using Halvor.Plugins.Corvane;
using Halvor.Plugins.Login;
using Orvex;
using VeltEngine;

namespace Halvor.Plugins;

/// <summary>The publisher of the global edition.</summary>
public sealed partial class CorvanePlugin : IPlugin, IGameLifeCycle, ILogin, ICorvane
{
    CorvaneAccount? _currentAccount;

    public event EventHandler<LoginEventArgs>? OnLogin;
    public event EventHandler<Login.EventArgs>? OnLogout;

    /// <summary>This publisher never tells.</summary>
    public event EventHandler<Login.EventArgs>? OnAccountUpdated { add { } remove { } }

    public string[] Capabilities => ["Login", "Corvane"];

    public AccountType[] SupportAccountTypes =>
    [
        AccountType.CorvaneVisitor, AccountType.CorvaneApple, AccountType.CorvaneGoogle, AccountType.CorvaneCr, AccountType.CorvaneCr,
        AccountType.CorvaneSteam, AccountType.CorvaneEpic,
    ];

    public Account? CurrentAccount => _currentAccount;
    public int Platform => 4;
    public int SDKType => 6;
    public string InstallChannel => "1";
    public Scenode? UIRoot { get; set; }

    public void OnGameInit() => Send("initWithSDKLanguage", new() { ["initWithSDKLanguage"] = "en" }, OnMessage);

    public void OnGameUpdate(float deltaTime) { }

    public void OnGameFocus(bool isFocus) { }

    public void OnGameTerminal() { }

    public void AutoLogin() => Send("startLogin");

    /// <summary>The publisher's own screen asks how.</summary>
    void ILogin.Login(AccountType loginType, string[] args) => Send("startLogin");

    public void Logout() => Send("logout");

    public void UserCenter() => Send("openAccountCenter");

    public int GetAccountTypeID(AccountType loginType) => (int)loginType;

    /// <summary>The global edition has none on desktops.</summary>
    public void UnlockAchievement(string achievementId) { }

    void SignIn(CorvaneUserModel user)
    {
        _currentAccount = new(user);
        // It does not tell a sign-in that the player asked for from one of its own.
        OnLogin?.Invoke(this, new(true, 0, "", _currentAccount));
    }

    void SignOut()
    {
        _currentAccount = null;
        OnLogout?.Invoke(this, new(0, null));
    }
}
