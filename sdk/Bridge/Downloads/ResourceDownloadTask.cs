/*
 * Holds the state of one download and raises events as it changes. A plugin reports through
 * SetStatus and SetProgress. Pause, Resume and Stop only set the status here, so a plugin has to
 * override them to act on its transfer.
 */
using Orvex;

namespace Halvor.Plugins.DownloadResources;

/// <summary>Files that are being fetched. Plugins derive from it and tell of the progress.</summary>
public class ResourceDownloadTask(string name)
{
    public event EventHandler<ResourceDownloadProgressArgs>? OnProgressChanged;
    public event EventHandler<ResourceDownloadStatusArgs>? OnSatatusChanged;
    /// <summary>
    /// Raised for Stoped and Failed as well as Done; IsCompleted is true for Done only.
    /// </summary>
    public event EventHandler<ResourceDownloadCompletedArgs>? OnCompleted;

    public string Name => name;
    public ResourceDownloadTaskStatus Status { get; private set; } = ResourceDownloadTaskStatus.Initing;
    public ulong TotalSize { get; private set; }
    public ulong CurrentSize { get; private set; }
    public float Progress => new ResourceDownloadProgressArgs(CurrentSize, TotalSize).Progress;

    public virtual void Pause() => SetStatus(ResourceDownloadTaskStatus.Paused, 0);
    public virtual void Resume() => SetStatus(ResourceDownloadTaskStatus.Downloading, 0);
    public virtual void Stop() => SetStatus(ResourceDownloadTaskStatus.Stoped, 0);

    public void SetStatus(ResourceDownloadTaskStatus status, uint code)
    {
        // Stored before the event, so that handlers who read Status see the new value.
        Status = status;
        OnSatatusChanged?.Invoke(this, new(status));
        // Who heard of it may have changed it.
        if (Status is ResourceDownloadTaskStatus.Stoped or ResourceDownloadTaskStatus.Failed or ResourceDownloadTaskStatus.Done)
            OnCompleted?.Invoke(this, new(Status == ResourceDownloadTaskStatus.Done, code));
    }

    public void SetProgress(ulong currentSize, ulong totalSize)
    {
        (CurrentSize, TotalSize) = (currentSize, totalSize);
        // Both sizes are stored by now, so a handler that reads Progress gets a matching pair.
        OnProgressChanged?.Invoke(this, new(currentSize, totalSize));
    }
}
