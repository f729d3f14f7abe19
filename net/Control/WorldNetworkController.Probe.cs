/*
 * Measures how fast the server answers over UDP, before the World channel is moved there. It sends
 * raw pings, waits for the first datagram and accepts only an exact echo; a timeout or socket
 * error is logged and gives -1.
 */
using System.Buffers.Binary;
using System.Diagnostics;
using System.Net;
using System.Net.Sockets;
using DAraz;
using Quilmet.ZNet;

namespace ZRpc;

public sealed partial class WorldNetworkController
{
    const int ProbeRepeats = 4, ProbeTimeout = 1000;

    /// <summary>Milliseconds until the server's UDP port answers, or -1.</summary>
    static async Task<int> GetUdpDelayAsync(string host, int port)
    {
        var address = IPAddress.Parse(await ZNetExtensions.ResolveDnsAsync(host));
        using var socket = new Socket(address.AddressFamily, SocketType.Dgram, ProtocolType.Udp);
        using var timeout = new CancellationTokenSource();
        try
        {
            // A connected socket gets no datagrams of others.
            await socket.ConnectAsync(address, port);
            var ping = new byte[ZUdp.RawPingMsgSize];
            // One byte longer than a ping, so that an oversized datagram shows its extra byte and
            // fails the comparison instead of being cut to a match.
            var answer = new byte[ZUdp.RawPingMsgSize + 1];
            BinaryPrimitives.WriteUInt32LittleEndian(ping, ZUdp.RawPingMagicNumber);
            var start = Stopwatch.GetTimestamp();
            // One answer is enough, so up to three of the four pings may be lost.
            for (var i = 0; i < ProbeRepeats; i++)
                await socket.SendAsync(ping);
            // The wait is limited from here, but the delay counts from before the first ping.
            timeout.CancelAfter(ProbeTimeout);
            var count = await socket.ReceiveAsync(answer, timeout.Token);
            return answer.AsSpan(0, count).SequenceEqual(ping) ? (int)Stopwatch.GetElapsedTime(start).TotalMilliseconds : -1;
        }
        catch (OperationCanceledException)
        {
            ZDebug.LogError("GetUdpDelayAsync of {0}:{1} timeout", host, port);
        }
        catch (Exception e)
        {
            ZDebug.LogError(e, "GetUdpDelayAsync of {0}:{1} error", host, port);
        }
        return -1;
    }
}
