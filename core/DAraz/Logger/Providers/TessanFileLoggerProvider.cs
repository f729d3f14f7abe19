using DAraz.Logger;

namespace Tessan.Providers;

/// <summary>A file as a sink, which others may read and write meanwhile.</summary>
public sealed class TessanFileLoggerProvider(string filePath, FileMode mode, ELogLevel watchLevel) : ILoggerProvider
{
    readonly AsyncStreamLineMessageWriter streamWriter =
        new(new FileStream(filePath, mode, FileAccess.Write, FileShare.ReadWrite, bufferSize: 1));

    public ELogLevel WatchLevel => watchLevel;

    public void Post(ITessanEntry entry) => streamWriter.Post(entry);

    public void Dispose() => streamWriter.Dispose();
}
