/*
 * Runs one KCP conversation over a datagram transport: received datagrams go into Input, messages
 * come out of Recv, and Update must be called repeatedly with the current milliseconds to drive
 * sending.
 */
#pragma warning disable
using System.Runtime.InteropServices;
using VeltEngine;
using ZPhysx;
namespace VeltEngine.Net;

public sealed class KcpSession : IDisposable
{
    /// <summary>
    /// Both ends must use the same conversation number. Output receives a buffer and a length, so
    /// send only that many bytes.
    /// </summary>
    public KcpSession(uint conversation, Action<byte[], int> output) { }
    public void NoDelay(int on, int interval, int resend, int noCongestion) => throw null!;
    public void WindowSize(int send, int receive) => throw null!;
    public void SetMtu(int mtu) => throw null!;
    public int Input(ReadOnlySpan<byte> datagram) => throw null!;
    public void Update(uint ms) => throw null!;
    /// <summary>
    /// Call this before Recv to size the buffer for the next message.
    /// </summary>
    public int PeekSize() => throw null!;
    public int Recv(Span<byte> into) => throw null!;
    public int Send(ReadOnlySpan<byte> message) => throw null!;
    public void Dispose() => throw null!;
}
