namespace Quilmet.ZNet;

/// <summary>A continuation on its way to the network thread.</summary>
public sealed class ActionContext
{
    public Action? Action;

    /// <summary>What the action threw.</summary>
    public Exception? Exception;

    internal ActionContext? Next;
    internal int CountFromHereToLast;

    public void SafeInvoke()
    {
        try
        {
            Action?.Invoke();
        }
        catch (Exception e)
        {
            Exception = e;
        }
    }
}
