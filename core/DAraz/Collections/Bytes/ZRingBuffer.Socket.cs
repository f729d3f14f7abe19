using System.Net.Sockets;

namespace DAraz.Pool.Collections;

public sealed partial class ZRingBuffer
{
    /// <summary>Receives into the free space and returns the number of bytes.</summary>
    public int Fill(Socket? socket)
    {
        if (socket == null || Remain() == 0)
            return 0;
        var toEnd = Math.Min(Remain(), size_ - wPos_);
        var received = socket.Receive(buffer_!, wPos_, toEnd, SocketFlags.None);
        Advance(ref wPos_, received);

        // The rest stands at the beginning of the ring. Waiting for it would hold back what has arrived.
        if (received < toEnd || Remain() == 0 || socket.Available == 0)
            return received;
        var more = socket.Receive(buffer_!, wPos_, Remain(), SocketFlags.None);
        Advance(ref wPos_, more);
        return received + more;
    }

    /// <summary>Sends what is buffered and returns the number of bytes that the socket took.</summary>
    public int Flush(Socket? socket)
    {
        if (socket == null || IsEmpty())
            return 0;
        var toEnd = Math.Min(Len(), size_ - rPos_);
        var sent = Skip(socket.Send(buffer_!, rPos_, toEnd, SocketFlags.None));
        if (sent < toEnd || IsEmpty())
            return sent;
        return sent + Skip(socket.Send(buffer_!, rPos_, Len(), SocketFlags.None));
    }
}
