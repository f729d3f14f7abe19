namespace VeltEngine;

/// <summary>Work with two halves: reading and decoding on a worker thread, then making engine objects on the main thread.</summary>
abstract class LoadJob(AsyncOperation operation)
{
    readonly int frame = FrameLoop.Frame;
    volatile bool prepared;
    int begun;

    /// <summary>False for work that is all on the main thread: it never waits for a worker.</summary>
    public virtual bool HasPreparation => true;

    public AsyncOperation Operation => operation;

    /// <summary>An operation never ends in the frame that started it.</summary>
    public bool IsReady => (prepared || !HasPreparation) && FrameLoop.Frame > frame;

    /// <summary>On a worker thread.</summary>
    protected virtual void Prepare() { }

    /// <summary>One short piece of work on the main thread; true with the last one.</summary>
    public abstract bool Integrate();

    public void RunPrepare()
    {
        if (Interlocked.Exchange(ref begun, 1) != 0)
            return;
        try
        {
            Prepare();
        }
        catch (Exception e)
        {
            MainThread.Report(e);
        }
        prepared = true;
    }

    /// <summary>Does what no worker has begun yet.</summary>
    public void EndPrepare()
    {
        if (!HasPreparation)
            return;
        RunPrepare();
        SpinWait.SpinUntil(() => prepared);
    }
}
