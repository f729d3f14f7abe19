namespace VeltEngine.Events;

/// <summary>Calls its listeners in the order they were added. One that throws is reported, the others still hear.</summary>
public class VeltEvent : VeltEventBase
{
    VeltAction? listeners;

    public void AddListener(VeltAction a) => listeners += a;
    public void RemoveListener(VeltAction a) => listeners -= a;
    public override void RemoveAllListeners() => listeners = null;

    public void Invoke()
    {
        foreach (var listener in Delegate.EnumerateInvocationList(listeners))
            try
            {
                listener();
            }
            catch (Exception e)
            {
                EngineConsole.LogException(e);
            }
    }
}
