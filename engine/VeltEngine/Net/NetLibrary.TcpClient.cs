/*
 * Flat functions for TCP clients, each of which looks up its handle with NetObject.Find and passes
 * the call on to the NetTcpClient. A client is created on a looper, and the setters store the
 * callbacks and user data on it. When the lookup gives null, setters and actions are skipped and
 * getters give a default.
 */
using System.Net.Sockets;

namespace VeltEngine.Net;

public static unsafe partial class NetLibrary
{
    /// <summary>
    /// Gives 0 and creates no client when the looper is not found.
    /// </summary>
    public static nint tcpclient_create(nint l) => NetObject.Find<NetLooper>(l) is { } looper ? new NetTcpClient(looper).Handle : 0;
    public static void tcpclient_connect(nint c, string ip, int port) => NetObject.Find<NetTcpClient>(c)?.Connect(ip, port);
    public static void tcpclient_start(nint c) => NetObject.Find<NetTcpClient>(c)?.Start();
    /// <summary>
    /// The span covers the caller's memory without a copy. A length above int.MaxValue throws, but
    /// only if the client is found, since otherwise the arguments are not evaluated.
    /// </summary>
    public static void tcpclient_send(nint c, byte* p, uint n) => NetObject.Find<NetTcpClient>(c)?.Send(new(p, checked((int)n)));
    public static void tcpclient_setnodelay(nint c, bool on) => NetObject.Find<NetTcpClient>(c)?.SetNoDelay(on);
    /// <summary>
    /// Mode is the number of the SocketShutdown value: 0 receive, 1 send, 2 both.
    /// </summary>
    public static void tcpclient_shutdown(nint c, int mode) => NetObject.Find<NetTcpClient>(c)?.Shutdown((SocketShutdown)mode);
    public static void tcpclient_setonconnected(nint c, Action<nint>? cb) => NetObject.Find<NetTcpClient>(c)?.OnConnected = cb;
    public static void tcpclient_setonend(nint c, Action<nint>? cb) => NetObject.Find<NetTcpClient>(c)?.OnEnd = cb;
    public static void tcpclient_close(nint c) => NetObject.Find<NetTcpClient>(c)?.Close();
    public static void tcpclient_release(nint c) => NetObject.Find<NetTcpClient>(c)?.Release();
    public static void tcpclient_setonclose(nint c, Action<nint>? cb) => NetObject.Find<NetTcpClient>(c)?.OnClose = cb;
    public static void tcpclient_setondata(nint c, DataCallback? cb) => NetObject.Find<NetTcpClient>(c)?.OnData = cb;
    public static void tcpclient_setonerror(nint c, ErrorCallback? cb) => NetObject.Find<NetTcpClient>(c)?.OnError = cb;
    /// <summary>
    /// WriteAddress runs even without a client, with null as the address, so port is always
    /// assigned.
    /// </summary>
    public static void tcpclient_getremoteaddr(nint c, byte* text256, out int port) => NetSocket.WriteAddress(NetObject.Find<NetTcpClient>(c)?.Remote, text256, out port);
    public static void tcpclient_getlocaladdr(nint c, byte* text256, out int port) => NetSocket.WriteAddress(NetObject.Find<NetTcpClient>(c)?.Local, text256, out port);
    public static void tcpclient_setuserdata(nint c, nint data) => NetObject.Find<NetTcpClient>(c)?.UserData = data;
    /// <summary>
    /// A result of 0 means either no client or user data of 0.
    /// </summary>
    public static nint tcpclient_getuserdata(nint c) => NetObject.Find<NetTcpClient>(c)?.UserData ?? 0;
}
