/*
 * Connects to a port on the loopback address, sends raw bytes, and on each Listen moves the
 * complete frames that have arrived into Heard.
 */
using System.Net;
using System.Net.Sockets;
using Orvex.ContainerTool;

namespace Play.Tests.Tools;

/// <summary>A program that looks into the game. What it got is read when the test asks.</summary>
sealed class Tool : IDisposable
{
    readonly TcpClient client = new();
    readonly FrameReader frames = new(int.MaxValue);
    readonly byte[] buffer = new byte[4096];

    public Tool(int port)
    {
        client.Connect(IPAddress.Loopback, port);
        client.NoDelay = true;
    }

    public List<string> Heard { get; } = [];

    public void Send(params byte[] bytes) => client.GetStream().Write(bytes);

    public void Listen()
    {
        // Available keeps Read from blocking. One read of up to 4096 bytes can hold several
        // frames, so the inner loop takes them until none is complete.
        while (client.Available > 0)
            for (ReadOnlySpan<byte> rest = buffer.AsSpan(0, client.GetStream().Read(buffer)); frames.Take(ref rest) is { } text;)
                Heard.Add(text);
    }

    public void Dispose() => client.Dispose();
}
