using Cysharp.Text;
using DAraz.Logger;

namespace Tessan.Providers;

/// <summary>Writes each entry as one line of the console, on the calling thread.</summary>
public sealed class VeltDebugLogProcessor(IConsoleLog console) : IAsyncLogProcessor
{
    public void Post(ITessanEntry entry)
    {
        try
        {
            var info = entry.LogInfo;
            var line = Format(entry, info);
            if (info.LogLevel == ELogLevel.LogProduct || !info.WithStackTrace)
                console.WriteLine(line);
            else
                console.WriteError(line);
        }
        finally
        {
            entry.ReleaseRef();
        }
    }

    static string Format(ITessanEntry entry, in LogInfo info)
    {
        var builder = ZString.CreateStringBuilder();
        try
        {
            builder.Append(info.Timestamp, "yyyy-MM-dd HH:mm:ss zzz");
            if (entry.FormatUtf8(ref builder) && info.Exception != null)
                builder.AppendLine();
            if (info.Exception != null)
                builder.Append(Describe(info.Exception));
            return builder.ToString();
        }
        finally
        {
            builder.Dispose();
        }
    }

    static string Describe(Exception e)
    {
        try
        {
            return e.ToString();
        }
        catch (Exception failure)
        {
            return $"{e.GetType()} [{failure.GetType().Name}]";
        }
    }

    public void Dispose()
    {
    }
}
