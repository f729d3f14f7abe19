namespace Halvor.Plugins.Updates;

/// <summary>Files that the resource core brings together.</summary>
/// <param name="files">Null for all that turn out to be damaged.</param>
sealed class CoreTask(ulong id, List<int>? files, bool isForced)
{
    long arrived;

    public ulong Id => id;
    public bool IsForced => isForced;
    public bool IsRestore { get; } = files == null;

    /// <summary>Those that have not arrived.</summary>
    public List<int>? Left { get; set; } = files;

    /// <summary>Ends its work; null while it rests.</summary>
    public CancellationTokenSource? Running { get; set; }

    public Task Working { get; set; } = Task.CompletedTask;

    /// <summary>Bytes of all its files.</summary>
    public long Total { get; set; }

    /// <summary>Bytes of the files that were whole when it last went on.</summary>
    public long Done { get; set; }

    public long Told { get; set; } = -1;

    public long Arrived => Interlocked.Read(ref arrived);

    public void Begin() => Interlocked.Exchange(ref arrived, Done);

    public void Count(long bytes) => Interlocked.Add(ref arrived, bytes);
}
