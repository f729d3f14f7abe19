/*
 * Steps iterators along with the frame: Start runs a routine up to its first yield, Wait files it
 * in the list that fits what it yielded, and the matching Run method advances it later, until the
 * iterator ends, throws or is stopped. A live routine also stands in its owner's Routines, where
 * StopAll finds it. The three waiting lists are static, shared by the routines of all owners and
 * used without a lock.
 */
using System.Collections;

namespace VeltEngine;

/// <summary>
/// A method with waits in it, driven by the frame. It may yield null (one frame), <see cref="WaitForSeconds"/>,
/// <see cref="WaitForFixedUpdate"/>, <see cref="WaitForEndOfFrame"/>, another routine or an engine operation.
/// </summary>
public sealed class Routine
{
    static readonly List<Routine> Updates = [], FixedSteps = [], FrameEnds = [];

    static bool anyEnded;

    readonly IEnumerator steps;
    readonly VeltBehaviour owner;
    object? wait;
    int frame;
    double due;

    Routine(VeltBehaviour owner, IEnumerator steps) => (this.owner, this.steps) = (owner, steps);

    internal bool IsDone { get; private set; }

    /// <summary>
    /// Asked only for the Updates list. The frame check keeps a routine that has just advanced from
    /// running again when RunUpdates repeats its pass.
    /// </summary>
    bool IsReady => FrameLoop.Frame > frame && wait switch
    {
        WaitForSeconds => Time.NowDouble >= due,
        Routine other => other.IsDone,
        AsyncOperation operation => operation.IsDone,
        _ => true,
    };

    internal static Routine Start(VeltBehaviour owner, IEnumerator steps)
    {
        var routine = new Routine(owner, steps);
        if (!owner || !owner.Scenode.ActiveInHierarchy)
        {
            EngineConsole.LogError($"{owner.Name}: a routine cannot start on an inactive object.", owner);
            routine.IsDone = true;
            return routine;
        }
        (owner.Routines ??= []).Add(routine);
        // Comes after the owner's list is made, because a routine that ends in its first step
        // removes itself from that list.
        routine.Advance();
        return routine;
    }

    internal static void StopAll(VeltBehaviour owner)
    {
        while (owner.Routines is { Count: > 0 } routines)
            routines[^1].Stop();
    }

    internal void Stop()
    {
        if (IsDone)
            return;
        // The waiting list still holds the routine; the next Run over it drops the entry.
        IsDone = true;
        owner.Routines!.Remove(this);
    }

    internal static void RunUpdates()
    {
        // Who waits for a routine that ended goes on in the same frame, wherever it stands in the list.
        do
        {
            anyEnded = false;
            Run(Updates);
        }
        while (anyEnded);
    }

    internal static void RunFixedSteps() => Run(FixedSteps);
    internal static void RunFrameEnds() => Run(FrameEnds);

    internal static void Clear()
    {
        Updates.Clear();
        FixedSteps.Clear();
        FrameEnds.Clear();
    }

    static void Run(List<Routine> waiting)
    {
        // Routines that advance add themselves behind this count and wait for a later pass. With
        // three present and only the second not ready, that one moves to slot 0, and slots 1 and 2
        // are removed, so new entries close up behind it.
        var present = waiting.Count;
        var kept = 0;
        for (var i = 0; i < present; i++)
        {
            var routine = waiting[i];
            if (routine.IsDone)
                continue;
            if (waiting == Updates && !routine.IsReady)
                waiting[kept++] = routine;
            else
                routine.Advance();
        }
        waiting.RemoveRange(kept, present - kept);
    }

    void Advance()
    {
        try
        {
            // A step may stop its own routine; what it yielded is then ignored.
            if (steps.MoveNext() && !IsDone)
            {
                Wait(steps.Current);
                return;
            }
        }
        catch (Exception e)
        {
            EngineConsole.LogException(e, owner);
        }
        anyEnded = true;
        Stop();
    }

    void Wait(object? wait)
    {
        this.wait = wait;
        frame = FrameLoop.Frame;
        if (wait is WaitForSeconds time)
            due = Time.NowDouble + time.Seconds;
        (wait switch { WaitForFixedUpdate => FixedSteps, WaitForEndOfFrame => FrameEnds, _ => Updates }).Add(this);
    }
}
