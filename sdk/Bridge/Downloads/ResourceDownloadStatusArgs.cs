/*
 * Carries a download's new status to handlers of OnSatatusChanged.
 */
namespace Halvor.Plugins.DownloadResources;

public readonly record struct ResourceDownloadStatusArgs(Orvex.ResourceDownloadTaskStatus Status);
