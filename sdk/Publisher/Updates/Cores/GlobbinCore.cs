using QMRSMobile;
using Orvex;
using VeltEngine.Platform;

namespace Halvor.Plugins.Updates;

/// <summary>
/// Brings the files of the publisher's list, each by itself. The list is one of them: its number is 0, and the others follow in
/// their order.
/// </summary>
public sealed partial class GlobbinCore : IGlobbinCore
{
    const ulong None = IGlobbinCore.None;
    const int ListFile = 0;

    readonly CoreNotices notices = new();
    readonly CancellationTokenSource end = new();
    readonly List<int> batch = [];
    readonly List<CoreTask> tasks = [];
    GlobbinCallBacks tell = null!;
    GlobbinSettings settings = null!;
    UpdateSource source = null!;
    UpdateFolder folder = null!;
    Traffic traffic = null!;
    SignedList? list;
    long[] loaded = [];
    ulong lastTask;
    int scanned, scannedTold = -1;
    volatile int toScan;

    public double Speed => traffic.Speed;

    public bool Init(GlobbinCallBacks tell, string configuration)
    {
        this.tell = tell;
        if (GlobbinSettings.Read(configuration) is not { } read)
            return false;
        settings = read;
        source = new(settings.Host, $"resources/{settings.Product}");
        traffic = new(settings.MostBytesInSecond);
        folder = new(settings.Folder, Path.Combine(settings.Folder, "globbin_temp"), source, traffic, settings.MostParts, settings.SmallestPart);
        _ = Task.Run(Start);
        return true;
    }

    public ulong FindFile(string path) => list == null ? None : path == SignedList.Name ? ListFile : list.Places.TryGetValue(path, out var at) ? (ulong)at + 1 : None;

    public ulong SizeOf(ulong file) => list == null || file > (ulong)list.Files.Count ? 0 : (ulong)SizeOf((int)file);

    public ulong LoadedOf(ulong file) => file < (ulong)loaded.Length ? (ulong)loaded[file] : 0;

    public void BeginBatch() => batch.Clear();

    public bool AddToBatch(ulong file)
    {
        if (list == null || file > (ulong)list.Files.Count)
            return false;
        batch.Add((int)file);
        return true;
    }

    public ulong DownloadBatch(bool isForced, uint priority) => batch.Count == 0 ? None : Begin([.. batch], isForced);

    public ulong Restore(uint priority) => list == null ? None : Begin(null, true);

    public bool Pause(ulong task)
    {
        if (Find(task) is not { Running: not null } found)
            return false;
        Stop(found);
        return true;
    }

    public bool Resume(ulong task)
    {
        if (Find(task) is not { Running: null } found)
            return false;
        Run(found);
        return true;
    }

    public bool Remove(ulong task)
    {
        if (Find(task) is not { } found)
            return false;
        Stop(found);
        return tasks.Remove(found);
    }

    public void Poll()
    {
        if (toScan > 0 && scanned != scannedTold)
        {
            scannedTold = scanned;
            if (settings.IsThorough)
                tell.OnRestoreProgress(tell.Receiver, (uint)GlobbinRestoreStage.PIS_CheckFilelistMd5, (ulong)scannedTold, (ulong)toScan);
            else
                tell.OnInitProgress(tell.Receiver, (uint)GlobbinInitStage.PIS_UpdateFileList, (ulong)scannedTold, (ulong)toScan);
        }
        notices.Tell();
        // Whoever hears of it may end tasks.
        for (var i = tasks.Count - 1; i >= 0; i--)
            if (i < tasks.Count && tasks[i] is { Running: not null, Total: > 0 } task && task.Arrived is var now && now != task.Told)
            {
                task.Told = now;
                tell.OnDownloadBatchProgress(tell.Receiver, task.Id, (ulong)Math.Clamp(now, 0, task.Total), (ulong)task.Total);
            }
    }

    public void End()
    {
        end.Cancel();
        notices.End();
        foreach (var task in tasks)
            task.Running?.Cancel();
        tasks.Clear();
    }

    long SizeOf(int file) => file == ListFile ? list!.Bytes.Length : list!.Files[file - 1].Size;

    CoreTask? Find(ulong task) => tasks.Find(found => found.Id == task);

    async Task Start()
    {
        try
        {
            var found = await ReadList(end.Token);
            folder.Clean(found);
            toScan = found.Files.Count + 1;
            var there = Scan(found, settings.IsThorough);
            notices.Add(() =>
            {
                toScan = 0;
                (list, loaded) = (found, there);
                tell.OnInitReturn(tell.Receiver, true, 0);
            });
        }
        catch (OperationCanceledException) when (end.IsCancellationRequested)
        {
            // Nobody wants to hear more.
        }
        catch (Exception e)
        {
            notices.Add(() => tell.OnInitReturn(tell.Receiver, false, UpdateFault.CodeOf(e)));
        }
    }

    async Task<SignedList> ReadList(CancellationToken stop) =>
        new SignedList(await source.Read(SignedList.Name, stop) ?? throw UpdateFault.Refused(SignedList.Name, 404)).OrNewerIn(settings.Folder);

    /// <summary>How much of each file is there.</summary>
    long[] Scan(SignedList list, bool isThorough)
    {
        var there = new long[list.Files.Count + 1];
        there[ListFile] = list.IsIn(settings.Folder) ? list.Bytes.Length : 0;
        scanned = 1;
        Parallel.For(0, list.Files.Count, new ParallelOptions { CancellationToken = end.Token }, i =>
        {
            var file = list.Files[i];
            // One that has arrived whole still has to get to its place.
            there[i + 1] = folder.Has(file, isThorough) ? file.Size : Math.Min(folder.ArrivedOf(file), Math.Max(file.Size - 1, 0));
            Interlocked.Increment(ref scanned);
        });
        return there;
    }
}
