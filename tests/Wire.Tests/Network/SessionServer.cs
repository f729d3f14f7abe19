/*
 * Keeps the session state in one place while connections of its FrameServer come and go. Uplink
 * frames are taken in strict sequence, and their answers go into one numbered downlink frame that
 * is kept until the client acknowledges it. After a reconnect the test calls Resume to bring both
 * sides back together.
 */
using Quilmet.ZRpc;

namespace Wire.Tests;

/// <summary>
/// A server with numbered frames that outlives its connections. It answers calls with their body and sends a counted
/// notification along with every answer.
/// </summary>
sealed class SessionServer : IDisposable
{
    /// <summary>
    /// Resume comes from the test's thread and OnFrame from the server's, and both change the state
    /// below.
    /// </summary>
    readonly Lock gate = new();
    readonly SortedDictionary<uint, byte[]> kept = [];
    uint lastUp, lastDown, notified;

    public readonly FrameServer Net;

    public SessionServer() => Net = new(OnFrame);

    public void Dispose() => Net.Dispose();

    /// <summary>Continues the session on the present connection; gives the last uplink frame that is here.</summary>
    public uint Resume(uint clientHas)
    {
        lock (gate)
        {
            Forget(clientHas);
            // With frames 2 to 5 kept and clientHas at 3, frames 4 and 5 are sent, in order of
            // their numbers.
            Net.Last!.Send([.. kept.Values]);
            return lastUp;
        }
    }

    void OnFrame(FrameServer.Link link, ReadOnlySpan<byte> frame)
    {
        lock (gate)
        {
            // The thread of a replaced connection may still deliver frames.
            if (link != Net.Last)
                return;
            // Frames too short for a number at offset 6 read their size instead, which merely
            // avoids an exception.
            var sequence = Frames.Number(frame, 6 <= frame.Length - 4 ? 6 : 0);
            switch (Frames.TypeOf(frame))
            {
                // With lastUp at 3, frame 5 asks for a rewind to 3, frame 4 is processed and frame
                // 3 is just acknowledged again.
                case MsgType.FrameUp when sequence > lastUp + 1:
                    link.Answer(Frames.Of(MsgType.RewindFrame, lastUp));
                    break;
                case MsgType.FrameUp:
                    if (sequence == lastUp + 1)
                        Process(link, frame.ToArray());
                    lastUp = Math.Max(lastUp, sequence);
                    link.Answer(Frames.Of(MsgType.AckFrameUp, lastUp));
                    break;
                case MsgType.AckFrameDown:
                    Forget(sequence);
                    break;
                case MsgType.RewindFrame:
                    foreach (var (number, down) in kept)
                        if (number > sequence)
                            link.Answer(down);
                    break;
            }
        }
    }

    void Process(FrameServer.Link link, byte[] frame)
    {
        var content = new List<byte[]>();
        foreach (var inner in Frames.Split(frame, 10))
        {
            content.Add(Frames.Return(Frames.Number(inner, 18), 0, inner[26..]));
            content.Add(Frames.Notify(1, BitConverter.GetBytes(++notified)));
        }
        // Kept before it is sent, so a broken connection cannot lose it.
        var down = kept[++lastDown] = Frames.Down(lastDown, [.. content]);
        link.Answer(down);
    }

    void Forget(uint upTo)
    {
        while (kept.Count > 0 && kept.First().Key is var first && first <= upTo)
            kept.Remove(first);
    }
}
