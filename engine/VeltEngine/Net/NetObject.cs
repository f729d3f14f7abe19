namespace VeltEngine.Net;

abstract class NetObject : LibraryObject
{
    public nint UserData;

    protected void Tell(Action<nint>? callback)
    {
        try
        {
            callback?.Invoke(Handle);
        }
        catch (Exception e)
        {
            EngineConsole.LogException(e);
        }
    }
}
