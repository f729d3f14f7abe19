using Google.Protobuf;
using VexorServer.World;

namespace VexorServer.Net;

/// <summary>One connection of a client.</summary>
public abstract class Link(IFrameReceiver receiver)
{
    byte[] received = new byte[4096];
    int count;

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
        if (received.Length < count + bytes.Length)
            Array.Resize(ref received, (count + bytes.Length) * 2);
        bytes.CopyTo(received.AsSpan(count));
        count += bytes.Length;
        try
        {
            ReadOnlySpan<byte> rest = received.AsSpan(0, count);
            while (!IsClosed && Frame.TryTake(ref rest, out var frame))
                receiver.OnFrame(this, frame);
            rest.CopyTo(received);
            count = rest.Length;
        }
        catch (Exception e)
        {
            // What one of them sends ends nobody else's game.
            Console.Error.WriteLine(e is InvalidDataException or InvalidProtocolBufferException ? $"A client sent what nobody can read: {e.Message}" : $"A client's call failed: {e}");
            Close();
        }
    }
}
