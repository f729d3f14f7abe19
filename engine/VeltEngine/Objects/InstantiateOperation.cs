/*
 * Queues copies and spreads them over frames. The constructor notes the frame and joins the queue,
 * and RunWaiting finishes operations from its head while time is left. Finish may also be called
 * earlier by hand; the entry stays in the queue and does nothing when its turn comes.
 */
namespace VeltEngine;

/// <summary>A copy that is made in a later frame, a few in each.</summary>
public sealed class InstantiateOperation : AsyncOperation
{
    const double MillisecondsPerFrame = 4;

    static readonly Queue<InstantiateOperation> Waiting = new();

    readonly Scenode original;
    readonly Transform? parent;
    readonly Vector3? position;
    readonly Quaternion? rotation;
    readonly int frame = FrameLoop.Frame;

    internal InstantiateOperation(Scenode original, Transform? parent, Vector3? position, Quaternion? rotation)
    {
        (this.original, this.parent, this.position, this.rotation) = (original, parent, position, rotation);
        Waiting.Enqueue(this);
    }

    /// <summary>Null until done, and when the original or the parent was destroyed meanwhile.</summary>
    public Scenode? Result { get; private set; }

    /// <summary>Makes the copy now.</summary>
    public void Finish()
    {
        if (IsDone)
            return;
        try
        {
            // No parent given is a plain null and is fine; one that was given must still be alive.
            if (original && (parent is null || parent))
                Result = Copy();
        }
        finally
        {
            // A copy that throws still ends the operation, with Result null, and the exception
            // goes on to the caller.
            Complete();
        }
    }

    internal static void RunWaiting()
    {
        if (Waiting.Count == 0)
            return;
        var start = Time.RealtimeSinceStartupDouble;
        // The queue is in order of creation, so the first operation of the current frame ends the
        // run. Time is checked between copies: one begun at 3.9 ms is completed, and the next
        // waits unless the host waits for loads.
        while (Waiting.TryPeek(out var next) && next.frame != FrameLoop.Frame && (EngineHost.WaitsForLoads || (Time.RealtimeSinceStartupDouble - start) * 1000 < MillisecondsPerFrame))
        {
            Waiting.Dequeue();
            try
            {
                next.Finish();
            }
            catch (Exception e)
            {
                EngineConsole.LogException(e, next.original);
            }
        }
    }

    internal static void Clear() => Waiting.Clear();

    Scenode Copy()
    {
        if (position == null && rotation == null)
            return VeltObject.Instantiate(original, parent);
        // A position or rotation that was not given is read from the original now, not when the
        // operation was made.
        return VeltObject.Instantiate(original, position ?? original.Transform.Position, rotation ?? original.Transform.Rotation, parent);
    }
}
