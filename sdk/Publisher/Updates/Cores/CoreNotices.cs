using System.Collections.Concurrent;

namespace Halvor.Plugins.Updates;

/// <summary>What a core has to tell. Its work runs beside the game, but whoever hears of it does so on the main thread.</summary>
sealed class CoreNotices
{
    readonly ConcurrentQueue<Action> waiting = new();
    bool isOver;

    public void Add(Action notice) => waiting.Enqueue(notice);

    /// <summary>What is added meanwhile waits for the next time.</summary>
    public void Tell()
    {
        for (var left = waiting.Count; left > 0 && !isOver && waiting.TryDequeue(out var notice); left--)
            notice();
    }

    public void End() => isOver = true;
}
