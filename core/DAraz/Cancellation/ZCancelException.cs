namespace DAraz;

/// <summary>
/// The one exception of all cancellations. Raise it with a throw statement, never through a task's own SetException:
/// a stored exception gains stack trace at every await, and this one lives for ever.
/// </summary>
public sealed class ZCancelException : OperationCanceledException
{
    public static readonly ZCancelException Instance = new();

    ZCancelException() { }
}
