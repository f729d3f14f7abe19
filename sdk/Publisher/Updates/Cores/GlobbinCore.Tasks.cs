using Orvex;

namespace Halvor.Plugins.Updates;

partial class GlobbinCore
{
    /// <summary>Tasks that were stopped may still hold their files for a moment.</summary>
    Task ending = Task.CompletedTask;

    ulong Begin(List<int>? files, bool isForced)
    {
        var task = new CoreTask(++lastTask, files, isForced);
        tasks.Add(task);
        Run(task);
        return task.Id;
    }

    void Run(CoreTask task)
    {
        var running = task.Running = CancellationTokenSource.CreateLinkedTokenSource(end.Token);
        var (offered, there, before) = (list!, loaded, ending);
        task.Working = Task.Run(async () =>
        {
            await before;
            await Work(task, offered, there, running);
        });
    }

    /// <summary>What has arrived stays.</summary>
    void Stop(CoreTask task)
    {
        if (task.Running == null)
            return;
        task.Running.Cancel();
        task.Running = null;
        ending = Task.WhenAll(ending, task.Working);
    }

    async Task Work(CoreTask task, SignedList offered, long[] there, CancellationTokenSource running)
    {
        var stop = running.Token;
        try
        {
            task.Left ??= FindDamaged(offered);
            if (!task.IsForced)
                task.Left.RemoveAll(file => there[file] == SizeIn(offered, file));
            task.Total = task.Done + task.Left.Sum(file => SizeIn(offered, file));
            task.Begin();
            await Parallel.ForEachAsync(task.Left.ToArray(), new ParallelOptions { MaxDegreeOfParallelism = settings.MostTasks, CancellationToken = stop }, async (file, stop) =>
            {
                if (file == ListFile)
                    await BringList(task, stop);
                else
                    await Bring(task, offered, file, stop);
                lock (task)
                {
                    task.Left.Remove(file);
                    task.Done += SizeIn(offered, file);
                }
            });
            notices.Add(() => Finish(task, running, 0));
        }
        catch (OperationCanceledException) when (stop.IsCancellationRequested)
        {
            // It was paused or removed.
        }
        catch (Exception e)
        {
            notices.Add(() => Finish(task, running, UpdateFault.CodeOf(e)));
        }
    }

    List<int> FindDamaged(SignedList offered)
    {
        var found = new List<int>();
        if (!offered.IsIn(settings.Folder))
            found.Add(ListFile);
        for (var i = 0; i < offered.Files.Count; i++)
            if (!folder.Has(offered.Files[i], true))
                found.Add(i + 1);
        return found;
    }

    async Task Bring(CoreTask task, SignedList offered, int file, CancellationToken stop)
    {
        var entry = offered.Files[file - 1];
        folder.Place(entry, await folder.Bring(entry, task.Count, stop));
        notices.Add(() =>
        {
            // Another list may have come meanwhile.
            if (list == offered)
                loaded[file] = entry.Size;
            tell.OnDownloadBatchReturn(tell.Receiver, task.Id, (ulong)file, true, 0, (uint)GlobbinBatchDownloadType.PBT_FileTask, "");
        });
    }

    /// <summary>Whoever asks for the list wants the server's newest.</summary>
    async Task BringList(CoreTask task, CancellationToken stop)
    {
        var newest = await ReadList(stop);
        folder.Place(newest);
        task.Count(newest.Bytes.Length);
        var there = Scan(newest, false);
        notices.Add(() => (list, loaded) = (newest, there));
    }

    void Finish(CoreTask task, CancellationTokenSource running, uint code)
    {
        // Meanwhile it may have been paused.
        if (task.Running != running || !tasks.Contains(task))
            return;
        var isSuccess = code == 0;
        if (isSuccess && task.Total > 0)
            tell.OnDownloadBatchProgress(tell.Receiver, task.Id, (ulong)task.Total, (ulong)task.Total);
        task.Running = null;
        if (task.IsRestore)
            tell.OnRestoreReturn(tell.Receiver, isSuccess, code);
        tell.OnDownloadBatchReturn(tell.Receiver, task.Id, None, isSuccess, code, (uint)GlobbinBatchDownloadType.PBT_BatchTask, "");
    }

    static long SizeIn(SignedList list, int file) => file == ListFile ? list.Bytes.Length : list.Files[file - 1].Size;
}
