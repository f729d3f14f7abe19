using DAraz;

namespace Quilmet.ZNet;

// A closed object answers with a callback on the network thread; it can be released only on a later turn.
public static partial class ZNetExtensions
{
    public static ZNetLooper? GetLooper(this ZNativeObject obj) =>
        obj as ZNetLooper ?? ZNativeObject.Find<ZNetLooper>(NativeCalls.looper_getuserdata(obj.LooperHandle));

    public static void CloseAndDelayDispose(this ZTcpClient client) => OnLooper(client, static c => c.Close(DelayDispose));

    public static void CloseAndDelayDispose(this ZUdpClient client) => OnLooper(client, static c => c.Close(DelayDispose));

    public static void CloseAndDelayDispose(this HRTimer timer) => OnLooper(timer, static t => t.Close(DelayDispose));

    public static void DelayDispose<T>(this T obj) where T : ZNativeObject => obj.GetLooper()?.AddLoopEvent(new(EventType.Dispose, data: obj));

    /// <summary>Gives the message back on the network thread, after everything that was posted for it.</summary>
    public static void DelayRecycle(this IZNetLooper looper, ISequencedMessage message) =>
        ((ZNetLooper)looper).AddLoopEvent(new(EventType.Dispose, data: message));

    static async void OnLooper<T>(T obj, Action<T> close) where T : ZNativeObject
    {
        try
        {
            if (obj.GetLooper() is { } looper && !looper.CheckThread())
                await looper.Yield();
            close(obj);
        }
        catch (Exception e)
        {
            ZDebug.LogError(e, e.Message);
        }
    }
}
