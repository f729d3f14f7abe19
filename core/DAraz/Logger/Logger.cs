using DAraz;
using DAraz.Logger;

namespace Tessan;

/// <summary>Hands each entry to the sinks that watch its level. The default sink gets only what no other one takes.</summary>
public sealed class Logger(ILoggerProvider defaultProvider) : IDisposable
{
    // Replaced as a whole, so that threads may log while a sink is added.
    volatile ILoggerProvider[] providers_ = [];

    public void AddProvider(ILoggerProvider provider) => providers_ = [.. providers_, provider];

    public void Log(ITessanEntry entry)
    {
        entry.InitializeRef(1);
        if (!ZDebug.AvoidPrint)
            Post(entry, entry.LogInfo.LogLevel);
        entry.ReleaseRef();
    }

    void Post(ITessanEntry entry, ELogLevel level)
    {
        var taken = false;
        foreach (var provider in providers_)
            taken |= TryPost(provider, entry, level);
        if (!taken)
            TryPost(defaultProvider, entry, level);
    }

    static bool TryPost(ILoggerProvider provider, ITessanEntry entry, ELogLevel level)
    {
        if ((provider.WatchLevel & level) == 0)
            return false;
        entry.IncreaseRef();
        provider.Post(entry);
        return true;
    }

    public void Dispose()
    {
        defaultProvider.Dispose();
        var disposed = providers_;
        providers_ = [];
        foreach (var provider in disposed)
            provider.Dispose();
    }
}
