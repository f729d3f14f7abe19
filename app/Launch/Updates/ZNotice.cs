using Halvor.Plugins;
using Halvor.Plugins.Notices;

namespace Orvex.SDK;

/// <summary>Announcements of the publisher: for scripts, and one before the game starts.</summary>
public static partial class ZNotice
{
    public delegate void NoticeCallback(int code, string? message, string? requestId, Notice[]? notices);

    public const string CAPABILITY = "Notice";

    static bool isSubscribed;

    /// <summary>Hears every result, with the number of the request that it belongs to.</summary>
    public static NoticeCallback? callback { get; set; }

    static INotice? Plugin => (INotice?)Plugins.GetPlugin(CAPABILITY);

    /// <returns>The request's number; null when there are no announcements.</returns>
    public static string? LoadNotice(NoticeCallback onLoaded) => Listen(onLoaded)?.LoadNotice();

    /// <inheritdoc cref="LoadNotice(NoticeCallback)"/>
    public static string? LoadNotice(int noticeType, NoticeCallback onLoaded) => Listen(onLoaded)?.LoadNotice((NoticeType)noticeType);

    static INotice? Listen(NoticeCallback onLoaded)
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
