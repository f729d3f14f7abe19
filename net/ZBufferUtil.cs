using System.Buffers;
using System.Net;
using System.Net.Sockets;
using DAraz.Pool.Collections;

namespace Quilmet.ZNet;

/// <summary>For code that drives a socket of the system itself.</summary>
public static class ZBufferUtil
{
    /// <summary>Receives all that is there. 0 when the peer has closed.</summary>
    public static int Fill(IBufferWriter<byte> writer, Socket socket)
    {
        for (var total = 0; ;)
        {
            var block = writer.GetSpan();
            var received = socket.Receive(block);
            if (received <= 0)
                return received;
            writer.Advance(received);
            total += received;
            if (received < block.Length || socket.Available == 0)
                return total;
        }
    }

    /// <summary>Sends what the socket takes; the rest stays in the buffer.</summary>
    public static int Flush(SegmentalWriter buffer, Socket socket) => Flush(buffer, block => socket.Send(block));

    /// <summary>Sends each block of the buffer as a datagram.</summary>
    public static int Flush(SegmentalWriter buffer, Socket socket, EndPoint endPoint) => Flush(buffer, block => socket.SendTo(block, endPoint));

    static int Flush(SegmentalWriter buffer, SendBlock send)
    {
        var total = 0;
        while (buffer.Len() > 0)
        {
            var block = buffer.GetFrontSpan();
            var sent = send(block);
            if (sent <= 0)
                return sent;
            total += sent;
            var isAll = sent == block.Length;
            buffer.PopFront(sent);
            if (!isAll)
                break;
        }
        return total;
    }

    delegate int SendBlock(ReadOnlySpan<byte> block);
}
