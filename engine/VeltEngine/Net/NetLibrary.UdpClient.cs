/*
 * Flat functions for UDP clients, each passing its call to the NetUdpClient that NetObject.Find
 * gives for the handle. They follow the TCP functions, but have no callbacks for connecting or for
 * the end of the stream, and no shutdown.
 */
namespace VeltEngine.Net;

public static unsafe partial class NetLibrary
{
    /// <summary>
    /// Without a looper the result is 0 and no client is made.
    /// </summary>
    public static nint udpclient_create(nint l) => NetObject.Find<NetLooper>(l) is { } looper ? new NetUdpClient(looper).Handle : 0;
    public static void udpclient_connect(nint c, string ip, int port) => NetObject.Find<NetUdpClient>(c)?.Connect(ip, port);
    public static void udpclient_start(nint c) => NetObject.Find<NetUdpClient>(c)?.Start();
    /// <summary>
    /// Wraps the caller's bytes without copying them here; checked makes a length above
    /// int.MaxValue throw instead of turning negative.
    /// </summary>
    public static void udpclient_send(nint c, byte* p, uint n) => NetObject.Find<NetUdpClient>(c)?.Send(new(p, checked((int)n)));
    public static void udpclient_close(nint c) => NetObject.Find<NetUdpClient>(c)?.Close();
    public static void udpclient_release(nint c) => NetObject.Find<NetUdpClient>(c)?.Release();
    public static void udpclient_setonclose(nint c, Action<nint>? cb) => NetObject.Find<NetUdpClient>(c)?.OnClose = cb;
    public static void udpclient_setondata(nint c, DataCallback? cb) => NetObject.Find<NetUdpClient>(c)?.OnData = cb;
    public static void udpclient_setonerror(nint c, ErrorCallback? cb) => NetObject.Find<NetUdpClient>(c)?.OnError = cb;
    /// <summary>
    /// Called with a null address when the client is not found, so that port still gets a value.
    /// </summary>
    public static void udpclient_getremoteaddr(nint c, byte* text256, out int port) => NetSocket.WriteAddress(NetObject.Find<NetUdpClient>(c)?.Remote, text256, out port);
    public static void udpclient_getlocaladdr(nint c, byte* text256, out int port) => NetSocket.WriteAddress(NetObject.Find<NetUdpClient>(c)?.Local, text256, out port);
    public static void udpclient_setuserdata(nint c, nint data) => NetObject.Find<NetUdpClient>(c)?.UserData = data;
    public static nint udpclient_getuserdata(nint c) => NetObject.Find<NetUdpClient>(c)?.UserData ?? 0;
}
