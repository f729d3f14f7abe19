/*
 * Carries a download's result; the file's ID and path may be null.
 */
namespace Halvor.Plugins;

public readonly record struct DownloadRecordEventArgs(bool IsSucc, string? FileID, string? FilePath);
