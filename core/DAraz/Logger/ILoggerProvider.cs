using Tessan;

namespace DAraz.Logger;

/// <summary>A place that log entries go to. It releases each one that it took.</summary>
public interface ILoggerProvider : IDisposable
{
    ELogLevel WatchLevel { get; }

    void Post(ITessanEntry entry);
}
