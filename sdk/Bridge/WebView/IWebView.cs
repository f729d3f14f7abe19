using Orvex;

namespace Halvor.Plugins.WebView;

/// <summary>Capability "WebView".</summary>
public interface IWebView
{
    /// <param name="appendUserData">The page learns who the player is.</param>
    void OpenWebView(string url, bool appendUserData, WebViewOrientation orientation = WebViewOrientation.Auto, bool isFullScreen = false);

    string? AppendUserInfoToURL(string url);
    event Action? OnWebViewClosed;
}
