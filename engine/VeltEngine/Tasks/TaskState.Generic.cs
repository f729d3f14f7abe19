namespace VeltEngine;

/// <summary>The state of a task with a result. Tasks without one use an empty tuple.</summary>
class TaskState<T> : TaskState
{
    T result = default!;

    public void Succeed(T value)
    {
        result = value;
        Complete();
    }

    public T TakeResult(int version)
    {
        var value = result;
        Take(version);
        return value;
    }

    protected override void Recycle() => result = default!;
}
