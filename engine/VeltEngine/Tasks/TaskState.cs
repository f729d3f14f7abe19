namespace VeltEngine;

/// <summary>What a task that was pending when it was handed out shares with the code that completes it.</summary>
abstract class TaskState
{
    static readonly Action Done = () => { };
    static readonly Action Forgotten = () => { };

    Action? continuation;
    TaskFailure? failure;

    /// <summary>Grows when the result is taken; handles with an older number are spent.</summary>
    public int Version { get; private set; }

    /// <summary>Link of the pool's free list.</summary>
    public TaskState? NextFree;

    // Everything is decided by the one exchange of the continuation: once Done is seen the state belongs to the taker.
    public VeltTaskStatus GetStatus(int version)
    {
        Check(version);
        return Volatile.Read(ref continuation) != Done ? VeltTaskStatus.Pending : failure?.Status ?? VeltTaskStatus.Succeeded;
    }

    public void OnCompleted(Action next, int version)
    {
        Check(version);
        var present = Interlocked.CompareExchange(ref continuation, next, null);
        if (present == Done)
            GoOn(next);
        else if (present != null)
            throw new InvalidOperationException("A task can be awaited only once.");
    }

    /// <summary>Whoever awaits the task once it is complete may go on at once, on this thread.</summary>
    public virtual bool GoesOnHere => true;

    protected virtual void GoOn(Action next) => next();

    /// <summary>Nobody will take the result: it is dropped, a failure is reported.</summary>
    public void Forget(int version)
    {
        Check(version);
        var present = Interlocked.CompareExchange(ref continuation, Forgotten, null);
        if (present == Done)
            Drop();
        else if (present != null)
            throw new InvalidOperationException("A task can be awaited only once.");
    }

    public void Fail(Exception exception)
    {
        failure = new TaskFailure(exception);
        Complete();
    }

    protected void Complete()
    {
        var next = Interlocked.Exchange(ref continuation, Done);
        if (next == Forgotten)
            Drop();
        else
            next?.Invoke();
    }

    /// <summary>Ends the task's use: throws its failure, and gives the state back.</summary>
    public void Take(int version)
    {
        Check(version);
        if (Volatile.Read(ref continuation) != Done)
            throw new InvalidOperationException("The task is not complete yet.");
        var failed = failure;
        Version++;
        failure = null;
        continuation = null;
        Recycle();
        failed?.Throw();
    }

    /// <summary>Clears what the subclass holds and gives the object back to its pool.</summary>
    protected abstract void Recycle();

    void Drop()
    {
        try
        {
            Take(Version);
        }
        catch (OperationCanceledException)
        {
        }
        catch (Exception e)
        {
            MainThread.Report(e);
        }
    }

    void Check(int version)
    {
        if (version != Version)
            throw new InvalidOperationException("The task was awaited already.");
    }
}
