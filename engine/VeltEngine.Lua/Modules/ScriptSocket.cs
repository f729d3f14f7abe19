/*
 * Wraps a blocking TcpClient for scripts. The network calls run inside Try, which turns I/O,
 * socket and invalid-operation exceptions into null and an error text, while others pass through
 * to the caller.
 */
using System.Net.Sockets;

namespace VeltEngine.Lua.Modules;

/// <summary>A TCP client for scripts. Calls return nil and the reason when they fail.</summary>
public sealed class ScriptSocket : IDisposable
{
    const string Timeout = "timeout", Closed = "closed";

    readonly TcpClient client = new();
    int milliseconds;

    public int? connect(string host, int port, out string? error) => Try(out error, () =>
    {
        client.Connect(host, port);
        settimeout(milliseconds / 1000.0);
        return (int?)1;
    });

    /// <summary>Seconds; less than nothing waits as long as it takes.</summary>
    public void settimeout(double? seconds)
    {
        // TcpClient takes 0 as no limit, which null and negative values give. Short times are
        // raised to 1 so that they do not become 0: 0.0004 gives 1, 1.5 gives 1500.
        milliseconds = seconds is >= 0 and var s ? Math.Max(1, (int)(s * 1000)) : 0;
        client.ReceiveTimeout = client.SendTimeout = milliseconds;
    }

    public int? send(byte[] data, out string? error) => Try(out error, () =>
    {
        client.GetStream().Write(data);
        return (int?)data.Length;
    });

    /// <param name="pattern">A number of bytes, "*l" for a line or "*a" for everything.</param>
    public byte[]? receive(object? pattern, out string? error) => Try(out error, () =>
    {
        // Only a boxed long is a count; long.MaxValue marks that there is none.
        var wanted = pattern as long? ?? long.MaxValue;
        var isLine = pattern is null or "*l" or "l";
        var bytes = new List<byte>();
        while (bytes.Count < wanted)
        {
            // Single bytes are read so that what follows the line or the count stays in the stream
            // for the next call.
            var next = client.GetStream().ReadByte();
            // The end of the stream is the normal end for "*a" only; a line or count cut short
            // fails, and its bytes are dropped.
            if (next < 0 && (isLine || wanted != long.MaxValue))
                throw new IOException(Closed);
            if (next < 0 || isLine && next == '\n')
                break;
            if (!isLine || next != '\r')
                bytes.Add((byte)next);
        }
        return bytes.ToArray();
    });

    public void close() => client.Dispose();

    void IDisposable.Dispose() => close();

    /// <summary>
    /// T must be able to hold null: for a plain int, default would be 0 and look like a result,
    /// hence the casts to int? in the callers.
    /// </summary>
    static T? Try<T>(out string? error, Func<T> action)
    {
        try
        {
            error = null;
            return action();
        }
        catch (Exception e) when (e is IOException or SocketException or InvalidOperationException)
        {
            // NetworkStream wraps the socket's error in an IOException, so a timeout shows in the
            // inner exception. A closed or unconnected client throws InvalidOperationException or
            // its subclass ObjectDisposedException.
            error = e.InnerException is SocketException { SocketErrorCode: SocketError.TimedOut or SocketError.WouldBlock } ? Timeout
                : e is InvalidOperationException ? Closed : e.Message;
            return default;
        }
    }
}
