using DAraz;
using Halvor.Plugins;
using Halvor.Plugins.WebView;
using VeltEngine;

namespace Orvex.SDK;

/// <summary>Shows web pages: in the publisher's own view, in the player's browser, or as a screen of the game.</summary>
public static partial class ZWebView
{
    public const string CAPABILITY = "WebView";

    static Action? onClosedhandler;
    static bool isSubscriptedOnClosedEvent;

    static IWebView? Plugin => (IWebView?)Plugins.GetPlugin(CAPABILITY);

    /// <param name="onClosed">Runs once, unless another page is opened before.</param>
    /// <param name="orientation">A <see cref="WebViewOrientation"/>.</param>
    public static void OpenWebView(string url, bool appendUserData, Action? onClosed, int orientation, bool isFullScreen)
    {
        if (Plugin is not { } plugin)
        {
            ZDebug.LogError("[ZWebView]OpenWebView - Plugin is null");
            isSubscriptedOnClosedEvent = false;
            return;
        }
        if (!isSubscriptedOnClosedEvent)
            plugin.OnWebViewClosed += OnClosed;
        isSubscriptedOnClosedEvent = true;
        onClosedhandler = onClosed;
        plugin.OpenWebView(url, appendUserData, (WebViewOrientation)orientation, isFullScreen);
    }

    public static void OpenURL(string url, bool appendUserData)
    {
        if (appendUserData)
        {
            if (AppendUserInfoToURL(url.Trim()) is { Length: > 0 } known)
                url = known;
            else
                ZDebug.LogError("[ZWebView]OpenURL - userInfoUrl is null or empty");
        }
        Application.OpenUrl(url);
    }

    public static string? AppendUserInfoToURL(string url)
    {
        if (Plugin is { } plugin)
            return plugin.AppendUserInfoToURL(url);
        ZDebug.LogError("[ZWebView]AppendUserInfoToURL - Plugin is null");
        return null;
    }

    static void OnClosed()
    {
        var handler = onClosedhandler;
        onClosedhandler = null;
        handler?.Invoke();
    }
}
