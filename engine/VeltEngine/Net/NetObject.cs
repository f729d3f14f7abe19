/*
 * Gives its subclasses a shared way to make callbacks, in which an exception is logged and does
 * not reach the caller.
 */
namespace VeltEngine.Net;

public abstract class NetObject : IDisposable
{
    public abstract void Dispose();

    private protected static void Tell(Action? callback)
    {
        try
        {
            callback?.Invoke();
        }
        catch (Exception e)
        {
            EngineConsole.LogException(e);
        }
    }
}
