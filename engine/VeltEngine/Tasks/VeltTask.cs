using System.Runtime.CompilerServices;

namespace VeltEngine;

/// <summary>
/// Work that ends later, without a result. Whoever awaits it goes on inside the call that completes it.
/// A task is awaited (or forgotten) once; its state is pooled and belongs to the next task afterwards.
/// </summary>
[AsyncMethodBuilder(typeof(VeltTaskBuilder))]
public readonly partial struct VeltTask
{
    readonly TaskState? state;
    readonly TaskFailure? failure;
    readonly int version;

    internal VeltTask(TaskState? state, int version, TaskFailure? failure) => (this.state, this.version, this.failure) = (state, version, failure);

    public static VeltTask Completed => default;
    public static VeltTask FromException(Exception e) => new(null, 0, new TaskFailure(e));

    /// <summary>May be read any number of times before the one await.</summary>
    public VeltTaskStatus Status => state?.GetStatus(version) ?? failure?.Status ?? VeltTaskStatus.Succeeded;

    /// <summary>True when the task was complete, or had failed, as it was made.</summary>
    public bool IsReadyMade => state == null;

    internal bool GoesOnHere => state?.GoesOnHere ?? true;

    public async VeltTask ContinueWith(Action next)
    {
        await this;
        next();
    }

    /// <summary>
    /// Lets the task run unwatched. Failures reach <paramref name="onError"/> on the main thread, or the console without it;
    /// cancellations are no failures.
    /// </summary>
    public void Forget(Action<Exception>? onError = null)
    {
        if (onError != null)
            Watch(this, onError).Forget();
        else if (state != null)
            state.Forget(version);
        else if (failure != null)
            Watch(this, MainThread.Report).Forget();
    }

    public async Task AsTask() => await this;

    public VeltAwaiter GetAwaiter() => new(this);

    internal void OnCompleted(Action next)
    {
        if (state == null)
            next();
        else
            state.OnCompleted(next, version);
    }

    internal void TakeResult()
    {
        if (state != null)
            state.Take(version);
        else
            failure?.Throw();
    }

    static async VeltTask Watch(VeltTask task, Action<Exception> onError)
    {
        try
        {
            await task;
        }
        catch (OperationCanceledException)
        {
        }
        catch (Exception e)
        {
            MainThread.Run(() => onError(e));
        }
    }
}
