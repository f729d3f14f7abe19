/*
 * Opens an HTTP listener on a loopback port that the system picks, with another port after a
 * failure.
 */
using System.Net;
using System.Net.Sockets;

namespace Shared;

static class WebListener
{
    /// <summary>Listens where nobody else does.</summary>
    public static HttpListener Start(out string address)
    {
        // Twenty failures are retried; the next one reaches the caller.
        for (var tries = 0; ; tries++)
        {
            var listener = new HttpListener();
            listener.Prefixes.Add(address = $"http://127.0.0.1:{FreePort()}/");
            try
            {
                listener.Start();
                return listener;
            }
            catch (HttpListenerException) when (tries < 20)
            {
                // Somebody took the port meanwhile.
            }
        }
    }

    /// <summary>
    /// Port 0 lets the system choose; the port is released on return, so somebody else may take it.
    /// </summary>
    public static int FreePort()
    {
        using var listener = new TcpListener(IPAddress.Loopback, 0);
        listener.Start();
        return ((IPEndPoint)listener.LocalEndpoint).Port;
    }
}
