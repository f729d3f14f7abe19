using System.Collections.Concurrent;
using System.Text;
using Cysharp.Text;

namespace Tessan.Providers;

/// <summary>Appends entries to a stream as lines of UTF-8, in batches on a worker. Disposal writes what is still queued.</summary>
public sealed class AsyncStreamLineMessageWriter : IAsyncLogProcessor
{
    static readonly TimeSpan pause = TimeSpan.FromMilliseconds(100);

    readonly Stream stream_;
    readonly StreamBufferWriter buffer_;
    readonly ConcurrentQueue<ITessanEntry> queue_ = new();
    readonly CancellationTokenSource stop = new();
    readonly Task writeLoop_;
    bool isFailing;

    public AsyncStreamLineMessageWriter(Stream stream)
    {
        stream_ = stream;
        buffer_ = new(stream);
        writeLoop_ = Task.Run(WriteLoop);
    }

    public void Post(ITessanEntry entry) => queue_.Enqueue(entry);

    async Task WriteLoop()
    {
        while (!stop.IsCancellationRequested)
        {
            WriteQueued();
            await Task.Delay(pause, stop.Token).ConfigureAwait(ConfigureAwaitOptions.SuppressThrowing);
        }
        WriteQueued();
    }

    void WriteQueued()
    {
        if (queue_.IsEmpty)
            return;
        try
        {
            while (queue_.TryDequeue(out var entry))
                Write(entry);
            buffer_.Flush();
            isFailing = false;
        }
        catch (Exception e)
        {
            // A full disk costs lines, not the log: the next batch tries again.
            if (!isFailing)
                ConsoleLog.Shared.WriteError($"Lines missing in the log file: {e.Message}");
            isFailing = true;
        }
    }

    void Write(ITessanEntry entry)
    {
        var line = ZString.CreateStringBuilder();
        try
        {
            var info = entry.LogInfo;
            line.Append(info.Timestamp, "yyyy-MM-dd-HH-mm-ss");
            line.Append(' ');
            entry.FormatUtf8(ref line);
            if (info.Exception != null)
            {
                line.AppendLine();
                line.AppendLine(info.Exception.Message);
            }
            line.AppendLine();
            Encoding.UTF8.GetBytes(line.AsSpan(), buffer_);
        }
        finally
        {
            line.Dispose();
            entry.ReleaseRef();
        }
    }

    public void Dispose()
    {
        stop.Cancel();
        writeLoop_.Wait();
        stream_.Dispose();
    }
}
