using System.Net;
using System.Net.Sockets;

namespace VeltEngine.Net;

/// <summary>Datagrams to and from one address. One that the system does not take at once is lost, as on the way.</summary>
public sealed class NetUdpClient(NetLooper looper) : NetSocket(looper)
{
    public void Send(ReadOnlySpan<byte> datagram)
    {
        if (!IsClosing)
            Socket?.Send(datagram, SocketFlags.None, out _);
    }

    private protected override void Open(IPEndPoint remote)
    {
        Socket = new(remote.AddressFamily, SocketType.Dgram, ProtocolType.Udp) { Blocking = false };
        try
        {
            Socket.Connect(remote);
            RememberLocalAddress();
        }
        catch (SocketException)
        {
            Later(NetTurn.Refused);
        }
    }

    private protected override bool ReadNothing() => true;
}
