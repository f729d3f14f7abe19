/*
 * Chains listeners in one delegate and calls each with the same argument, catching per listener so
 * that one failure does not end the round.
 */
namespace VeltEngine.Events;

public class VeltEvent<T> : VeltEventBase
{
    VeltAction<T>? listeners;

    public void AddListener(VeltAction<T> a) => listeners += a;
    public void RemoveListener(VeltAction<T> a) => listeners -= a;
    public override void RemoveAllListeners() => listeners = null;

    public void Invoke(T a)
    {
        // A null delegate gives an empty round.
        foreach (var listener in Delegate.EnumerateInvocationList(listeners))
            try
            {
                listener(a);
            }
            catch (Exception e)
            {
                EngineConsole.LogException(e);
            }
    }
}
