using VeltEngine;

namespace Halvor.Plugins.Login;

/// <summary>Signs players in with a publisher. Results arrive as events, with the plugin as their sender. Capability "Login".</summary>
public interface ILogin
{
    event EventHandler<LoginEventArgs>? OnLogin;
    event EventHandler<EventArgs>? OnLogout;
    event EventHandler<EventArgs>? OnAccountUpdated;

    AccountType[]? SupportAccountTypes { get; }

    /// <summary>Goes on with the session of the last time, if there is one.</summary>
    void AutoLogin();

    /// <param name="args">"qrcode" to sign in by a code that another device reads.</param>
    void Login(AccountType loginType, string[] args);

    void Logout();
    void DeleteAccount() { }
    void UserCenter() { }

    /// <summary>Null while nobody is signed in.</summary>
    Account? CurrentAccount { get; }

    int GetAccountTypeID(AccountType loginType);
    int Platform { get; }
    int SDKType { get; }

    /// <summary>The plugin's own screens go below it.</summary>
    Scenode? UIRoot { get; set; }
}
