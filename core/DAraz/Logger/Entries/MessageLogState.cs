using Cysharp.Text;

namespace Tessan.Entries;

public readonly record struct MessageLogState(string? Message) : ILogState
{
    public string? Source => Message;

    public bool Append(ref Utf16ValueStringBuilder builder)
    {
        builder.Append(Message.AsSpan());
        return Message != null;
    }

    public ITessanEntry CreateLogEntry(in LogInfo logInfo) => LogEntry<MessageLogState>.Create(logInfo, this);
}
