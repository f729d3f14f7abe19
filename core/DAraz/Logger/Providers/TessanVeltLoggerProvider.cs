using DAraz.Logger;

namespace Tessan.Providers;

/// <summary>The console as a sink: errors and what players' logs are to hold.</summary>
public sealed class TessanVeltLoggerProvider(IConsoleLog console) : ILoggerProvider
{
    readonly VeltDebugLogProcessor processor = new(console);

    public ELogLevel WatchLevel => ELogLevel.LogProduct | ELogLevel.Error;

    public void Post(ITessanEntry entry) => processor.Post(entry);

    public void Dispose() => processor.Dispose();
}
