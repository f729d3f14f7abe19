namespace Quilmet.ZNet;

public static partial class ZNetExtensions
{
    /// <summary>For sockets and timers in the hands of other threads: they may be closed on the network thread only.</summary>
    public static void DelayDispose(this ZNetLooper looper, IDisposable disposable) => looper.AddLoopEvent(new(EventType.Dispose, data: disposable));

    /// <summary>Gives the message back on the network thread, after everything that was posted for it.</summary>
    public static void DelayRecycle(this IZNetLooper looper, ISequencedMessage message) =>
        ((ZNetLooper)looper).AddLoopEvent(new(EventType.Dispose, data: message));
}
