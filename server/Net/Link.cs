using Google.Protobuf;
using VexorServer.World;

namespace VexorServer.Net;

/// <summary>One connection of a client.</summary>
public abstract class Link(IFrameReceiver receiver)
{
    /// <summary>A client of whom nothing is heard for so long is gone.</summary>
    protected const int SilenceMs = 30_000;

    readonly ByteQueue received = new();

    /// <summary>Who has signed in over it.</summary>
    public Player? Player { get; set; }

    public bool IsClosed { get; private set; }

    public abstract void Send(ReadOnlySpan<byte> frame);

    public void Close()
    {
        if (IsClosed)
            return;
        IsClosed = true;
        CloseSocket();
    }

    internal abstract void Step();

    protected abstract void CloseSocket();

    /// <summary>Hands on the frames that are whole. Whoever sends something else, or what no call can deal with, is not talked to any longer.</summary>
    protected void Take(ReadOnlySpan<byte> bytes)
    {
        received.Add(bytes);
        try
        {
            var rest = received.Waiting;
            while (!IsClosed && Frame.TryTake(ref rest, out var frame))
                receiver.OnFrame(this, frame);
            received.Remove(received.Count - rest.Length);
        }
        catch (Exception e)
        {
            // What one of them sends ends nobody else's game.
            Console.Error.WriteLine(e is InvalidDataException or InvalidProtocolBufferException ? $"A client sent what nobody can read: {e.Message}" : $"A client's call failed: {e}");
            Close();
        }
    }
}
