namespace Halvor.Plugins.Corvane;

/// <summary>Sign-in with the chat program, and what it shows of the player. A plugin may do without.</summary>
public interface ICorvaneDiscord
{
    void CorvaneDiscordStartLogin(string detail, string state, Action<bool>? callback);
    void CorvaneDiscordAutoSilentLogin();
    void CorvaneDiscordUpdateActivity(string detail, string state, Action<bool>? callback);
    bool CorvaneDiscordHasToken();
}
