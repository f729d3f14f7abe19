using Halvor.Plugins;
using Halvor.Plugins.Notices;

namespace Orvex.SDK;

/// <summary>Announcements of the publisher: for scripts, and one before the game starts.</summary>
public static partial class ZNotice
{
    public const string CAPABILITY = "Notice";

    static bool isSubscribed;

    /// <summary>Hears every result: code, message, number of the request that it belongs to, and the announcements.</summary>
    public static Action<int, string?, string?, Notice[]?>? callback { get; set; }

    static INotice? Plugin => (INotice?)Plugins.GetPlugin(CAPABILITY);

    /// <returns>The request's number; null when there are no announcements.</returns>
    public static string? LoadNotice(Action<int, string?, string?, Notice[]?> onLoaded) => Listen(onLoaded)?.LoadNotice();

    /// <inheritdoc cref="LoadNotice(Action{int, string?, string?, Notice[]?})"/>
    public static string? LoadNotice(int noticeType, Action<int, string?, string?, Notice[]?> onLoaded) => Listen(onLoaded)?.LoadNotice((NoticeType)noticeType);

    static INotice? Listen(Action<int, string?, string?, Notice[]?> onLoaded)
    {
        if (Plugin is not { } plugin)
            return null;
        callback = onLoaded;
        if (!isSubscribed)
            plugin.OnNoticeLoaded += (_, e) =>
            {
                // The start has asked for its own.
                if (e.RequestID != alertRequest)
                    callback?.Invoke(e.Code, e.Msg, e.RequestID, e.Notices);
            };
        isSubscribed = true;
        return plugin;
    }
}
