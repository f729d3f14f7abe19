/*
 * Tells whether a download ended in success, and with which code.
 */
namespace Halvor.Plugins.DownloadResources;

public readonly record struct ResourceDownloadCompletedArgs(bool IsCompleted, uint Code);
