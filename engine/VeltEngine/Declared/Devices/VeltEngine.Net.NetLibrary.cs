/*
 * Exposes an event loop with TCP clients, UDP clients and timers attached to it, all addressed by
 * native handles. Create a looper first, since the other create calls take one, then set
 * callbacks, and start the client or timer. Callbacks receive handles rather than objects, so user
 * data is the way to find the owner again.
 */
#pragma warning disable
using System.Runtime.InteropServices;
using VeltEngine;
using ZPhysx;
namespace VeltEngine.Net;

public static unsafe class NetLibrary
{
    public static nint looper_create() => throw null!;
    /// <summary>
    /// Takes its own allocation pair: whatever alloc returns is later handed to free, so the two
    /// must match.
    /// </summary>
    public static nint looper_create2(Func<int, nint> alloc, Action<nint> free) => throw null!;
    public static void looper_run(nint l) => throw null!;
    public static void looper_fire(nint l) => throw null!;
    public static void looper_stop(nint l) => throw null!;
    public static void looper_release(nint l) => throw null!;
    public static void looper_setonevents(nint l, Action<nint>? cb) => throw null!;
    public static void looper_setonstop(nint l, Action<nint>? cb) => throw null!;
    /// <summary>
    /// Stores one pointer-sized value with the handle; for a managed object, use something like a
    /// GCHandle, not its address.
    /// </summary>
    public static void looper_setuserdata(nint l, nint data) => throw null!;   // and _getuserdata; the other three families have both too
    public static nint looper_getuserdata(nint l) => throw null!;
    public static nint tcpclient_create(nint l) => throw null!;
    /// <summary>
    /// Takes the address as text and the port separately; set the callbacks before this so that no
    /// early event is missed.
    /// </summary>
    public static void tcpclient_connect(nint c, string ip, int port) => throw null!;
    public static void tcpclient_start(nint c) => throw null!;
    /// <summary>
    /// Length n is in bytes, and the memory at p must stay pinned at least until the call returns.
    /// </summary>
    public static void tcpclient_send(nint c, byte* p, uint n) => throw null!;
    public static void tcpclient_setnodelay(nint c, bool on) => throw null!;
    public static void tcpclient_shutdown(nint c, int mode) => throw null!;
    public static void tcpclient_close(nint c) => throw null!;
    /// <summary>
    /// Closing and releasing are separate calls; do not use the handle after releasing it.
    /// </summary>
    public static void tcpclient_release(nint c) => throw null!;
    public static void tcpclient_setonconnected(nint c, Action<nint>? cb) => throw null!;
    public static void tcpclient_setonclose(nint c, Action<nint>? cb) => throw null!;
    public static void tcpclient_setonend(nint c, Action<nint>? cb) => throw null!;
    public static void tcpclient_setondata(nint c, DataCallback? cb) => throw null!;
    public static void tcpclient_setonerror(nint c, ErrorCallback? cb) => throw null!;
    /// <summary>
    /// The caller supplies the text buffer, 256 bytes going by the parameter name, while the port
    /// comes back through out.
    /// </summary>
    public static void tcpclient_getremoteaddr(nint c, byte* text256, out int port) => throw null!;
    public static void tcpclient_getlocaladdr(nint c, byte* text256, out int port) => throw null!;
    public static nint udpclient_create(nint l) => throw null!;   // and the other calls of tcpclient without setonconnected, setonend, setnodelay, shutdown
    public static nint hrtimer_create(nint l) => throw null!;
    public static void hrtimer_setontimeout(nint t, Action<nint>? cb) => throw null!;
    /// <summary>
    /// The first delay and the repeat interval are separate, so the first timeout can come sooner
    /// or later than the following ones.
    /// </summary>
    public static void hrtimer_start(nint t, long first, long repeat) => throw null!;
    public static void hrtimer_stop(nint t) => throw null!;
    public static void hrtimer_setonclose(nint t, Action<nint>? cb) => throw null!;
    /// <summary>
    /// Stopping, closing and releasing a timer are three distinct calls; hrtimer_setonclose
    /// registers the callback for closing.
    /// </summary>
    public static void hrtimer_close(nint t) => throw null!;
    public static void hrtimer_release(nint t) => throw null!;
}
