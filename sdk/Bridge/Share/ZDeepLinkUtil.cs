using VeltEngine;

namespace Orvex.SDK;

/// <summary>
/// Hands links that open the game to scripts. Any page can hold such a link: they may open a screen by it, but never buy,
/// sign in or send anything.
/// </summary>
public static class ZDeepLinkUtil
{
    const string Mark = "gamedata=JUMPOPEx";

    static Action<string> tokenLink_ = _ => { };
    static bool isListening;

    /// <summary>A link has come, and no script has taken care of it yet.</summary>
    public static bool NeedDealTokenLink { get; private set; }

    public static void Init()
    {
        DealDeepLink(Application.LaunchUrl);
        if (isListening)
            return;
        Application.DeepLinkActivated += DealDeepLink;
        isListening = true;
    }

    public static void DealDeepLink(string? url)
    {
        if (url == null || !url.Contains(Mark, StringComparison.Ordinal))
            return;
        NeedDealTokenLink = true;
        tokenLink_(url);
    }

    public static void RigistTokenLink(Action<string> handler) => tokenLink_ += handler;
    public static void UnRigistTokenLink(Action<string> handler) => tokenLink_ = tokenLink_ - handler ?? (_ => { });
    public static void MarkTokenLinkDealFalg() => NeedDealTokenLink = false;
}
