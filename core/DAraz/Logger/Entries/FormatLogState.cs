using Cysharp.Text;

namespace Tessan.Entries;

public readonly record struct FormatLogState<T1>(string Format, T1 Arg1) : ILogState
{
    public string Source => Format;

    public bool Append(ref Utf16ValueStringBuilder builder)
    {
        builder.AppendFormat(Format, Arg1);
        return true;
    }

    public ITessanEntry CreateLogEntry(in LogInfo logInfo) => LogEntry<FormatLogState<T1>>.Create(logInfo, this);
}

public readonly record struct FormatLogState<T1, T2>(string Format, T1 Arg1, T2 Arg2) : ILogState
{
    public string Source => Format;

    public bool Append(ref Utf16ValueStringBuilder builder)
    {
        builder.AppendFormat(Format, Arg1, Arg2);
        return true;
    }

    public ITessanEntry CreateLogEntry(in LogInfo logInfo) => LogEntry<FormatLogState<T1, T2>>.Create(logInfo, this);
}

public readonly record struct FormatLogState<T1, T2, T3>(string Format, T1 Arg1, T2 Arg2, T3 Arg3) : ILogState
{
    public string Source => Format;

    public bool Append(ref Utf16ValueStringBuilder builder)
    {
        builder.AppendFormat(Format, Arg1, Arg2, Arg3);
        return true;
    }

    public ITessanEntry CreateLogEntry(in LogInfo logInfo) => LogEntry<FormatLogState<T1, T2, T3>>.Create(logInfo, this);
}

public readonly record struct FormatLogState<T1, T2, T3, T4>(string Format, T1 Arg1, T2 Arg2, T3 Arg3, T4 Arg4) : ILogState
{
    public string Source => Format;

    public bool Append(ref Utf16ValueStringBuilder builder)
    {
        builder.AppendFormat(Format, Arg1, Arg2, Arg3, Arg4);
        return true;
    }

    public ITessanEntry CreateLogEntry(in LogInfo logInfo) => LogEntry<FormatLogState<T1, T2, T3, T4>>.Create(logInfo, this);
}

public readonly record struct FormatLogState<T1, T2, T3, T4, T5>(string Format, T1 Arg1, T2 Arg2, T3 Arg3, T4 Arg4, T5 Arg5) : ILogState
{
    public string Source => Format;

    public bool Append(ref Utf16ValueStringBuilder builder)
    {
        builder.AppendFormat(Format, Arg1, Arg2, Arg3, Arg4, Arg5);
        return true;
    }

    public ITessanEntry CreateLogEntry(in LogInfo logInfo) => LogEntry<FormatLogState<T1, T2, T3, T4, T5>>.Create(logInfo, this);
}
