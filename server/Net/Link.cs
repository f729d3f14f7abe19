using Google.Protobuf;
using VexorServer.World;

namespace VexorServer.Net;

/// <summary>One connection of a client.</summary>
public abstract class Link(IFrameReceiver receiver)
{
    /// <summary>A client of whom nothing is heard for so long is gone.</summary>
    protected const int SilenceMs = 30_000;

    /// <summary>For so long he is served in one step, and always so many frames: who just plays has no more. Then it is the others' turn.</summary>
    const int TurnMs = 20, FewFrames = 20;

    readonly ByteQueue received = new();
    long turnEndsAt;
    int dealtWith;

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

    internal void Step()
    {
        (turnEndsAt, dealtWith) = (Environment.TickCount64 + TurnMs, 0);
        Take([]);
        Exchange();
    }

    protected bool HasTurn => !IsClosed && (dealtWith < FewFrames || Environment.TickCount64 < turnEndsAt);

    /// <summary>Sends what waits, and takes what has come as long as it has the turn.</summary>
    protected abstract void Exchange();

    protected abstract void CloseSocket();

    /// <summary>Hands on the frames that are whole. Whoever sends something else, or what no call can deal with, is not talked to any longer.</summary>
    protected void Take(ReadOnlySpan<byte> bytes)
    {
        received.Add(bytes);
        try
        {
            var rest = received.Waiting;
            for (; HasTurn && Frame.TryTake(ref rest, out var frame); dealtWith++)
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
