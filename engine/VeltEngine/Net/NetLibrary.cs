namespace VeltEngine.Net;

/// <summary>
/// The network loop as flat functions over handles. Callbacks come on the thread that is inside <see cref="looper_run"/>;
/// clients and timers are used there too, except for the questions after their addresses. A handle that is not known does nothing.
/// </summary>
public static partial class NetLibrary
{
    public static nint looper_create() => new NetLooper().Handle;

    /// <summary>The two functions are not needed.</summary>
    public static nint looper_create2(Func<int, nint> alloc, Action<nint> free) => looper_create();

    /// <summary>Returns after <see cref="looper_stop"/>, once everything that was closed by then has answered.</summary>
    public static void looper_run(nint l) => NetObject.Find<NetLooper>(l)?.Run();

    /// <summary>From any thread: makes the loop call back. Several calls may share one callback.</summary>
    public static void looper_fire(nint l) => NetObject.Find<NetLooper>(l)?.Fire();

    /// <summary>From any thread.</summary>
    public static void looper_stop(nint l) => NetObject.Find<NetLooper>(l)?.Stop();

    public static void looper_release(nint l) => NetObject.Find<NetLooper>(l)?.Release();
    public static void looper_setonevents(nint l, Action<nint>? cb) => NetObject.Find<NetLooper>(l)?.OnEvents = cb;
    public static void looper_setonstop(nint l, Action<nint>? cb) => NetObject.Find<NetLooper>(l)?.OnStop = cb;
    public static void looper_setuserdata(nint l, nint data) => NetObject.Find<NetLooper>(l)?.UserData = data;
    public static nint looper_getuserdata(nint l) => NetObject.Find<NetLooper>(l)?.UserData ?? 0;
}
