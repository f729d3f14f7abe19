namespace VeltEngine;

/// <summary>A job is over when it was scheduled; callers treat the handle as if it were not.</summary>
public readonly record struct JobHandle
{
    public bool IsCompleted => true;
    public void Complete() { }
    public static JobHandle Combine(params ReadOnlySpan<JobHandle> handles) => default;
}
