/*
 * Flat functions for timers on a looper: each finds the NetTimer behind the handle and passes the
 * call on, or skips it when there is none.
 */
namespace VeltEngine.Net;

public static partial class NetLibrary
{
    /// <summary>
    /// Gives 0 when the looper is not found, and no timer is created.
    /// </summary>
    public static nint hrtimer_create(nint l) => NetObject.Find<NetLooper>(l) is { } looper ? new NetTimer(looper).Handle : 0;
    public static void hrtimer_setontimeout(nint t, Action<nint>? cb) => NetObject.Find<NetTimer>(t)?.OnTimeout = cb;

    /// <summary>In milliseconds; without a repeat the timer rings once.</summary>
    public static void hrtimer_start(nint t, long first, long repeat) => NetObject.Find<NetTimer>(t)?.Start(first, repeat);

    public static void hrtimer_stop(nint t) => NetObject.Find<NetTimer>(t)?.Stop();
    public static void hrtimer_setonclose(nint t, Action<nint>? cb) => NetObject.Find<NetTimer>(t)?.OnClose = cb;
    public static void hrtimer_close(nint t) => NetObject.Find<NetTimer>(t)?.Close();
    public static void hrtimer_release(nint t) => NetObject.Find<NetTimer>(t)?.Release();
    public static void hrtimer_setuserdata(nint t, nint data) => NetObject.Find<NetTimer>(t)?.UserData = data;
    /// <summary>
    /// An unknown timer also gives 0, so 0 does not prove that the timer exists.
    /// </summary>
    public static nint hrtimer_getuserdata(nint t) => NetObject.Find<NetTimer>(t)?.UserData ?? 0;
}
