using System.Net.Sockets;

namespace Orvex.ContainerTool;

/// <summary>A tool that looks into the game. It is read and written beside the main thread, and may do so as slowly as it likes.</summary>
public sealed class ToolConnection
{
    const int ReadSize = 10_240, SocketBuffer = 1 << 20, LongestFrame = 1 << 20;

    readonly TcpClient client;
    readonly List<(string Topic, string Text)> waiting = [];
    bool isWriting;

    internal ToolConnection(TcpClient client)
    {
        this.client = client;
        client.SendBufferSize = client.ReceiveBufferSize = SocketBuffer;
    }

    /// <summary>A newer text of a topic takes the place of one that still waits.</summary>
    internal void Send(string topic, string text)
    {
        lock (waiting)
        {
            if (waiting.FindIndex(entry => entry.Topic == topic) is var i and >= 0)
                waiting[i] = (topic, text);
            else
                waiting.Add((topic, text));
            if (isWriting)
                return;
            isWriting = true;
        }
        _ = Task.Run(Write);
    }

    /// <summary>Ends with the connection; throws when what comes makes no sense.</summary>
    internal async Task Read(Action<string> arrived)
    {
        var (buffer, frames) = (new byte[ReadSize], new FrameReader(LongestFrame));
        while (await client.GetStream().ReadAsync(buffer).ConfigureAwait(false) is > 0 and var count)
            Deliver(frames, buffer.AsSpan(0, count), arrived);
    }

    internal void Close() => client.Dispose();

    static void Deliver(FrameReader frames, ReadOnlySpan<byte> received, Action<string> arrived)
    {
        while (frames.Take(ref received) is { } text)
            arrived(text);
    }

    async Task Write()
    {
        try
        {
            while (Next() is { } text)
                await client.GetStream().WriteAsync(FrameReader.Write(text)).ConfigureAwait(false);
        }
        catch (Exception e) when (e is IOException or InvalidOperationException)
        {
            // Ends the reading too, which tells of it.
            Close();
        }
    }

    string? Next()
    {
        lock (waiting)
        {
            if (waiting.Count == 0)
            {
                isWriting = false;
                return null;
            }
            var text = waiting[0].Text;
            waiting.RemoveAt(0);
            return text;
        }
    }
}
