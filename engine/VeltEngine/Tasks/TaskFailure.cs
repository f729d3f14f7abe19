using System.Runtime.ExceptionServices;

namespace VeltEngine;

/// <summary>The exception of a failed task. One that nobody ever looks at is reported when it is collected.</summary>
sealed class TaskFailure
{
    readonly ExceptionDispatchInfo? origin;

    public TaskFailure(Exception exception)
    {
        Exception = exception;
        if (IsCancellation)
            GC.SuppressFinalize(this);
        else
            origin = ExceptionDispatchInfo.Capture(exception);
    }

    ~TaskFailure() => MainThread.Report(Exception);

    public Exception Exception { get; }
    public bool IsCancellation => Exception is OperationCanceledException;
    public VeltTaskStatus Status => IsCancellation ? VeltTaskStatus.Canceled : VeltTaskStatus.Faulted;

    /// <summary>Throws the very object the task failed with.</summary>
    public void Throw()
    {
        GC.SuppressFinalize(this);
        // A plain throw starts the trace anew: callers cancel with one shared object, whose trace would grow with every await.
        if (origin == null)
            throw Exception;
        origin.Throw();
    }
}
