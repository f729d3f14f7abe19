namespace VeltEngine.Platform.Desktop;

/// <summary>Free space, counted in blocks of one byte.</summary>
sealed class StatFs(string path)
{
    public long getBlockSizeLong() => 1;
    public long getAvailableBlocksLong() => new DriveInfo(path).AvailableFreeSpace;
}
