/*
 * Asks for the alert notices before the start and sets IsConfirmAlert when nothing is left to
 * confirm: at once without a request number, after a result without notices, or when the player
 * presses the button. alertRequest also lets the listener for scripts pass over this result.
 * DropAlert ends the waiting early, but not while the box is open.
 */
using Halvor.Plugins.Notices;

namespace Orvex.SDK;

// What the player has to confirm before the game starts.
partial class ZNotice
{
    static string? alertRequest;
    static bool isShown;

    /// <summary>The start may go on.</summary>
    public static bool IsConfirmAlert { get; set; }

    public static void ShowAlert()
    {
        if (Plugin is { } plugin)
        {
            // Comes before the request, so that an answer given during LoadNotice is heard too.
            plugin.OnNoticeLoaded += OnAlertLoaded;
            alertRequest = plugin.LoadNotice(NoticeType.Alert);
        }
        if (string.IsNullOrEmpty(alertRequest))
            IsConfirmAlert = true;
    }

    /// <summary>Unless the player is reading it already.</summary>
    internal static void DropAlert()
    {
        if (isShown || IsConfirmAlert)
            return;
        if (Plugin is { } plugin)
            plugin.OnNoticeLoaded -= OnAlertLoaded;
        IsConfirmAlert = true;
    }

    static void OnAlertLoaded(object? sender, NoticeLoadedEventArgs e)
    {
        if (Plugin is { } plugin)
            plugin.OnNoticeLoaded -= OnAlertLoaded;
        // Takes the first notice and ignores further ones; null or an empty array does not match.
        if (e.Notices is not [var alert, ..])
        {
            IsConfirmAlert = true;
            return;
        }
        isShown = true;
        UpdaterUI.ShowConfirmBox(alert.Title ?? "", alert.Content ?? "", LoadLanguageConfig().GetValueOrDefault("CONFIRM_BTN", "CONFIRM_BTN"), () =>
        {
            UpdaterUI.CloseDialog();
            (isShown, IsConfirmAlert) = (false, true);
        });
    }
}
