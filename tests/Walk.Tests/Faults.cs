/*
 * Collects log messages of every kind but Log from construction until Dispose, under a lock, since
 * they may come from several threads.
 */
using VeltEngine;

namespace Walk.Tests;

/// <summary>Everything that the log gets besides mere news.</summary>
sealed class Faults : IDisposable
{
    const int TraceLines = 15;

    readonly List<string> texts = [];

    public Faults() => Application.LogReceivedThreaded += Note;

    public void Dispose() => Application.LogReceivedThreaded -= Note;

    public void AssertNone()
    {
        lock (texts)
            Assert.True(texts.Count == 0, string.Join('\n', texts));
    }

    void Note(LogKind kind, string message, string trace)
    {
        // The message comes first, then at most 15 lines of its trace.
        if (kind != LogKind.Log)
            lock (texts)
                texts.Add(string.Join('\n', trace.Split('\n').Take(TraceLines).Prepend(message)));
    }
}
