/*
 * Carries a result or failure that is there already, or a pooled state that delivers one later.
 * With a state, calls pass on the version noted when the handle was made; the state compares it
 * with its own and throws if the result was taken since, so an old handle cannot read the state's
 * next task.
 */
using System.Runtime.CompilerServices;

namespace VeltEngine;

/// <summary>A <see cref="VeltTask"/> with a result.</summary>
[AsyncMethodBuilder(typeof(VeltTaskBuilder<>))]
public readonly struct VeltTask<T>
{
    readonly TaskState<T>? state;
    readonly TaskFailure? failure;
    readonly int version;
    readonly T result;

    internal VeltTask(TaskState<T> state) => (this.state, version, result) = (state, state.Version, default!);
    VeltTask(T result, TaskFailure? failure) => (this.result, this.failure) = (result, failure);

    /// <inheritdoc cref="VeltTask.Status"/>
    public VeltTaskStatus Status => state?.GetStatus(version) ?? failure?.Status ?? VeltTaskStatus.Succeeded;
    /// <inheritdoc cref="VeltTask.IsReadyMade"/>
    public bool IsReadyMade => state == null;

    /// <summary>
    /// Shares state and version with this task, so just one of the two can be awaited.
    /// </summary>
    internal VeltTask WithoutResult => new(state, version, failure);

    public static VeltTask<T> FromResult(T v) => new(v, null);
    public static VeltTask<T> FromException(Exception e) => new(default!, new TaskFailure(e));

    /// <summary>
    /// Uses up this task's one await. If it fails, next is not called and the returned task fails
    /// too.
    /// </summary>
    public async VeltTask ContinueWith(Action<T> next) => next(await this);

    /// <inheritdoc cref="VeltTask.Forget"/>
    public void Forget(Action<Exception>? onError = null) => WithoutResult.Forget(onError);

    public async Task<T> AsTask() => await this;

    public VeltAwaiter<T> GetAwaiter() => new(this);

    internal void OnCompleted(Action next)
    {
        if (state == null)
            next();
        else
            state.OnCompleted(next, version);
    }

    internal T TakeResult()
    {
        if (state != null)
            return state.TakeResult(version);
        failure?.Throw();
        return result;
    }
}
