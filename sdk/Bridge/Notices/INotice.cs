using Orvex;

namespace Halvor.Plugins.Notices;

/// <summary>Announcements of the publisher. Capability "Notice".</summary>
public interface INotice
{
    event EventHandler<NoticeLoadedEventArgs>? OnNoticeLoaded;

    /// <returns>The number that comes back with the result.</returns>
    string? LoadNotice(NoticeType noticeType);

    /// <summary>Notices of all kinds.</summary>
    string? LoadNotice();
}
