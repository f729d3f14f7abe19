using Cysharp.Text;

namespace Tessan.Entries;

/// <summary>The text of a log entry, unformatted until a sink wants it.</summary>
public interface ILogState
{
    string? Source { get; }

    /// <returns>Whether there was a text.</returns>
    bool Append(ref Utf16ValueStringBuilder builder);

    ITessanEntry CreateLogEntry(in LogInfo logInfo);
}
