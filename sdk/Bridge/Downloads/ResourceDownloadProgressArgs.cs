/*
 * Reports sizes of a download; 50 of 200 gives Progress 0.25.
 */
namespace Halvor.Plugins.DownloadResources;

public readonly record struct ResourceDownloadProgressArgs(ulong CurrentSize, ulong TotalSize)
{
    public float Progress => TotalSize == 0 ? 0 : (float)CurrentSize / TotalSize;
}
