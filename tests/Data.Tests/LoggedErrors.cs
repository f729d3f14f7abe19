using Cysharp.Text;
using DAraz;
using DAraz.Logger;
using Tessan;

namespace Data.Tests;

/// <summary>Collects what is logged as an error by the current thread.</summary>
sealed class LoggedErrors : ILoggerProvider
{
    [ThreadStatic] static List<string>? texts;

    static bool isAdded;

    public static string[] During(Action action)
    {
        if (!isAdded)
            ZDebug.Logger.AddProvider(new LoggedErrors());
        isAdded = true;
        var outer = texts;
        texts = [];
        try
        {
            action();
            return [.. texts];
        }
        finally
        {
            texts = outer;
        }
    }

    /// <summary>What one sink takes, the console no longer gets.</summary>
    public ELogLevel WatchLevel => texts == null ? ELogLevel.None : ELogLevel.Error;

    public void Post(ITessanEntry entry)
    {
        var builder = ZString.CreateStringBuilder();
        entry.FormatUtf8(ref builder);
        texts?.Add(builder.ToString());
        builder.Dispose();
        entry.ReleaseRef();
    }

    /// <summary>A game that ends takes all sinks along.</summary>
    public void Dispose() => isAdded = false;
}
