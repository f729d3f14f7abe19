/*
 * Carries the answer to LoadNotice, whose returned text RequestID repeats.
 */
namespace Halvor.Plugins.Notices;

public readonly record struct NoticeLoadedEventArgs(int Code, string? Msg, string? RequestID, Notice[]? Notices);
