using Google.Protobuf;
using VexorServer.World;

namespace VexorServer.Net;

/// <summary>One connection of a client.</summary>
public abstract class Link(IFrameReceiver receiver)
{
    /// <summary>A client of whom nothing is heard for so long is gone.</summary>
    protected const int SilenceMs = 30_000;

    /// <summary>So many frames and calls are dealt with in each step, however little time is left: who just plays has no more. Others can wait.</summary>
    const int Few = 20, FewOutside = 1;

    readonly ByteQueue received = new();
    long turnEndsAt;
    int dealtWith;

    /// <summary>Who has signed in over it.</summary>
    public Player? Player { get; set; }

    /// <summary>Each player has one line to the gateway and one to the world, however often he signs in.</summary>
    public Standing Standing => Player is not { } player || player.Gateway != this && player.Session?.Link != this ? Standing.Stranger
        : player.Session is { } session ? session.Link == null ? Standing.CutOff : Standing.InWorld
        : player.EnterToken.Length > 0 ? Standing.Invited : Standing.Named;

    public long CameAt { get; } = Environment.TickCount64;

    public bool IsClosed { get; private set; }

    public abstract void Send(ReadOnlySpan<byte> frame);

    public void Close()
    {
        if (IsClosed)
            return;
        IsClosed = true;
        CloseSocket();
    }

    /// <param name="until">when the time is over that all have together</param>
    internal void Step(long until)
    {
        (turnEndsAt, dealtWith) = (until, 0);
        Take([]);
        if (!IsClosed)
            Exchange();
    }

    public bool HasTurn => !IsClosed && (dealtWith < (Standing == Standing.InWorld ? Few : FewOutside) || Environment.TickCount64 < turnEndsAt);

    /// <summary>A call in a frame takes as much of the turn as a frame.</summary>
    public void CountCall() => dealtWith++;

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
            for (var next = rest; HasTurn && Frame.TryTake(ref next, out var frame) && !receiver.OnFrame(this, frame); dealtWith++)
                rest = next;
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
