namespace VeltEngine;

/// <summary>Engine work that ends in a later frame. Its members belong to the main thread.</summary>
public class AsyncOperation
{
    Action<AsyncOperation>? completed;

    public bool IsDone { get; private set; }
    public float Progress { get; internal set; }
    public int Priority { get; set; }

    /// <summary>A handler added after the end is called at once.</summary>
    public event Action<AsyncOperation>? Completed
    {
        add
        {
            if (IsDone)
                value?.Invoke(this);
            else
                completed += value;
        }
        remove => completed -= value;
    }

    internal void Complete()
    {
        if (IsDone)
            return;
        Progress = 1;
        IsDone = true;
        foreach (var handler in Delegate.EnumerateInvocationList(completed))
        {
            try
            {
                handler(this);
            }
            catch (Exception e)
            {
                EngineConsole.LogException(e);
            }
        }
        completed = null;
    }
}
