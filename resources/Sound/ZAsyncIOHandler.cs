using System.Collections.Concurrent;
using Sonvex;
using ZResource;

namespace ZAdareIO;

/// <summary>
/// Collects what the sound engine wants to read, and several times a second reads it file by file in the background. Many
/// sounds lie in one package, which is opened once.
/// </summary>
public sealed unsafe partial class ZAsyncIOHandler : IAsyncIOHandler
{
    const int PathLength = 256;

    // States of a transfer, kept in its user data.
    const nint Queued = 0, Reading = 1, Cancelled = 2;

    // Guards both tables and the counts of the files.
    readonly Lock lock_ = new();
    readonly Dictionary<string, HoldingFile> _files = [];
    readonly Dictionary<nint, SubFileInfo> openSounds = [];
    nint lastSound;

    readonly ConcurrentQueue<ReadRequest> _readQueue = new();
    readonly ConcurrentBag<ReadBatch> spareBatches = [];
    readonly List<ReadBatch> batches = new(4);
    CancellationToken _cancellation;

    internal int OpenFiles
    {
        get
        {
            lock (lock_)
                return _files.Count;
        }
    }

    public nint OpenStream(ReadOnlySpan<char> name, out uint size)
    {
        size = 0;
        if (_cancellation.IsCancellationRequested)
            return 0;
        try
        {
            Span<char> path = stackalloc char[PathLength];
            var length = ZFileWrapper.TryGetFullPath(IO.TypeOf(name), name, out var offset, out var len, path);
            if (length < 1)
                return 0;
            lock (lock_)
            {
                if (!_files.GetAlternateLookup<ReadOnlySpan<char>>().TryGetValue(path[..length], out var file))
                    file = new(path[..length].ToString());
                file.RefCount++;
                _files[file.Path] = file;
                openSounds.Add(++lastSound, new(file, offset, len));
                size = (uint)len;
                return lastSound;
            }
        }
        catch (Exception e)
        {
            ZDebug.LogError(e, $"[ZAdareIO] GetFullPath for {name} error");
            return 0;
        }
    }

    public void CloseStream(nint stream)
    {
        SubFileInfo? sound;
        lock (lock_)
            openSounds.Remove(stream, out sound);
        if (sound != null)
            Release(sound.File);
    }

    public void BeginTransfer(nint stream, AsyncIOTransferInfo* transfer)
    {
        SubFileInfo? sound;
        lock (lock_)
            if (openSounds.TryGetValue(stream, out sound))
                sound.File.RefCount++;
        if (sound == null)
        {
            IO.InvokeAsyncCallback(transfer, Result.Fail);
            return;
        }
        transfer->pUserData = Queued;
        _readQueue.Enqueue(new(transfer, sound));
        // Nobody looks into the queue any more once the sound engine stops.
        if (_cancellation.IsCancellationRequested)
            Terminate();
    }

    /// <summary>A transfer that is being read already ends as usual.</summary>
    public void CancelTransfer(nint stream, AsyncIOTransferInfo* transfer, out bool cancelAll)
    {
        cancelAll = false;
        Interlocked.CompareExchange(ref transfer->pUserData, Cancelled, Queued);
    }

    /// <summary>Starts the reads that wait, one job for each file.</summary>
    public void Submit(CancellationToken token)
    {
        if (token.IsCancellationRequested)
            Terminate();
        while (_readQueue.TryDequeue(out var request))
            BatchOf(request.Sound.File).Add(request);
        foreach (var batch in batches)
            ThreadPool.UnsafeQueueUserWorkItem(batch, false);
        batches.Clear();
    }

    /// <summary>Fails all transfers that wait.</summary>
    public void Terminate()
    {
        while (_readQueue.TryDequeue(out var request))
            Finish(request, Result.Fail);
    }

    internal static bool TryBegin(AsyncIOTransferInfo* transfer) =>
        Interlocked.CompareExchange(ref transfer->pUserData, Reading, Queued) == Queued;

    internal void Finish(in ReadRequest request, Result result)
    {
        IO.InvokeAsyncCallback(request.Transfer, result);
        Release(request.Sound.File);
    }

    internal void Return(ReadBatch batch) => spareBatches.Add(batch);

    ReadBatch BatchOf(HoldingFile file)
    {
        foreach (var batch in batches)
            if (batch.File == file)
                return batch;
        var added = spareBatches.TryTake(out var spare) ? spare : new(this);
        batches.Add(added);
        return added;
    }

    void Release(HoldingFile file)
    {
        lock (lock_)
        {
            if (--file.RefCount > 0)
                return;
            _files.Remove(file.Path);
        }
        file.Handle.Dispose();
    }
}
