using COM.Corvane.SDK;
using DAraz;
using Orvex;
using VeltEngine;

namespace Halvor.Plugins;

partial class CorvanePlugin
{
    public string InstallChannel => "1";

    /// <summary>Pages open in the player's browser, which does not tell when they are closed.</summary>
    public event Action? OnWebViewClosed { add { } remove { } }

    public void OpenWebView(string url, bool appendUserData, WebViewOrientation orientation = WebViewOrientation.Auto, bool isFullScreen = false)
    {
        ZDebug.LogProduct($"[CorvanePlugin]OpenWebView - URL:{url} AppendUserData:{appendUserData} Orientation:{orientation} IsFullScreen:{isFullScreen}");
        Application.OpenUrl(url);
    }

    /// <summary>Its pages ask the player themselves.</summary>
    public string AppendUserInfoToURL(string url) => url;

    public void OpenCustomerService(string serverID, string characterName, string characterID, string sceneID) => CorvaneSDK.OpenAIHelp("WelCome");

    /// <summary>The global edition has none on desktops.</summary>
    public void UnlockAchievement(string achievementId) { }

    // The publisher's library has no way to the chat program so far.
    public void CorvaneDiscordStartLogin(string detail, string state, Action<bool>? callback) { }
    public void CorvaneDiscordAutoSilentLogin() { }
    public void CorvaneDiscordUpdateActivity(string detail, string state, Action<bool>? callback) { }
    public bool CorvaneDiscordHasToken() => false;
}
