/*
 * Keeps one queue per FramePhase for the work that goes on in it. Run first moves what other
 * threads have queued into the plain lists, then calls the continuations, then ends the waits that
 * are due. Those lists have no lock: Add touches them just on the main thread, so Run and Clear
 * belong there as well.
 */
using System.Collections.Concurrent;

namespace VeltEngine;

/// <summary>The continuations and timed waits that go on in one phase of the frame.</summary>
sealed class PhaseQueue
{
    static readonly PhaseQueue[] Queues = [.. Enum.GetValues<FramePhase>().Select(_ => new PhaseQueue())];

    readonly ConcurrentQueue<object> fromOtherThreads = new();
    readonly List<FrameWait> waits = [];
    /// <summary>
    /// Run swaps the two, so a continuation that adds another fills one list while the other is
    /// walked.
    /// </summary>
    List<Action> next = [], running = [];

    /// <summary>
    /// The phase's number is the index, so the values of FramePhase must count from 0 without gaps.
    /// </summary>
    public static PhaseQueue Of(FramePhase phase) => Queues[(int)phase];

    public void Add(Action continuation)
    {
        if (MainThread.IsCurrent)
            next.Add(continuation);
        else
            fromOtherThreads.Enqueue(continuation);
    }

    public void Add(FrameWait wait)
    {
        if (MainThread.IsCurrent)
            waits.Add(wait);
        else
            fromOtherThreads.Enqueue(wait);
    }

    /// <summary>Whatever is added meanwhile stays for the next run.</summary>
    public void Run()
    {
        while (fromOtherThreads.TryDequeue(out var item))
        {
            if (item is Action continuation)
                next.Add(continuation);
            else
                waits.Add((FrameWait)item);
        }
        (next, running) = (running, next);
        var present = waits.Count;
        for (var i = 0; i < running.Count; i++)
            Guard(running[i]);
        running.Clear();
        // A continuation may have called Clear, which leaves fewer waits than were counted.
        EndDueWaits(Math.Min(present, waits.Count));
    }

    public static void Clear()
    {
        foreach (var queue in Queues)
        {
            queue.fromOtherThreads.Clear();
            queue.waits.Clear();
            queue.next.Clear();
        }
    }

    void EndDueWaits(int present)
    {
        // Waits not yet due move to the front in their order. With A, B and C present and B due, A
        // and C land in places 0 and 1, and one entry is removed at 2.
        var kept = 0;
        for (var i = 0; i < present; i++)
        {
            var wait = waits[i];
            if (!wait.IsDue)
                waits[kept++] = wait;
            else
                Guard(wait);
        }
        waits.RemoveRange(kept, present - kept);
    }

    static void Guard(Action continuation)
    {
        try
        {
            continuation();
        }
        catch (Exception e)
        {
            EngineConsole.LogException(e);
        }
    }

    static void Guard(FrameWait wait)
    {
        try
        {
            wait.End();
        }
        catch (Exception e)
        {
            EngineConsole.LogException(e);
        }
    }
}
