using System.Collections.Concurrent;
using Cysharp.Text;

namespace Tessan.Entries;

/// <summary>The entry class of all texts, with one cache for each kind.</summary>
public sealed class LogEntry<TState> : TessanEntryBase where TState : struct, ILogState
{
    static readonly ConcurrentQueue<LogEntry<TState>> cache = new();

    TState state;

    LogEntry()
    {
    }

    public static LogEntry<TState> Create(in LogInfo logInfo, in TState state)
    {
        if (!cache.TryDequeue(out var entry))
            entry = new();
        entry.LogInfo = logInfo;
        entry.state = state;
        return entry;
    }

    public override bool FormatUtf8(ref Utf16ValueStringBuilder builder)
    {
        var start = builder.Length;
        try
        {
            return state.Append(ref builder);
        }
        catch (Exception e)
        {
            // Whoever reports an error must not get another one for a format that does not fit.
            builder.Remove(start, builder.Length - start);
            builder.Append(state.Source.AsSpan());
            builder.Append(" [");
            builder.Append(e.GetType().Name);
            builder.Append(']');
            return true;
        }
    }

    public override void Return()
    {
        LogInfo = default;
        state = default;
        cache.Enqueue(this);
    }
}
