using VexorServer.Net;
using ZstdSharp;

namespace VexorServer.World;

/// <summary>
/// The numbered frames between the world and one client. It outlives its connections: both sides keep what the other has
/// not confirmed, and drop what comes twice.
/// </summary>
public sealed class Session(string token, byte[]? dictionary)
{
    const int MostKept = 4096, MostKeptBytes = 1 << 26, LeastCompressed = 512;

    readonly Queue<(uint Sequence, byte[] Frame)> kept = new();
    readonly MemoryStream pending = new();
    uint lastUp, lastDown;
    long keptBytes;

    public string Token => token;

    /// <summary>Null while the client is away.</summary>
    public Link? Link { get; private set; }

    /// <summary>The last uplink frame that was processed.</summary>
    public uint LastUp => lastUp;

    /// <summary>Too much has happened since the client was last here.</summary>
    public bool IsOver => Link == null && (kept.Count > MostKept || IsFull);

    bool IsFull => keptBytes > MostKeptBytes;

    /// <summary>Bytes of the next uplink frame whose calls are answered. A client that comes back sends the same ones again.</summary>
    public int Answered { get; set; }

    /// <summary>Whether everything after this frame is still here.</summary>
    public bool CanResumeAfter(uint clientHas) => !IsOver && clientHas <= lastDown && (kept.Count == 0 ? clientHas == lastDown : clientHas >= kept.Peek().Sequence - 1);

    public void Attach(Link link, uint clientHas)
    {
        var old = Link;
        Link = link;
        if (old != link)
            old?.Close();
        Resend(clientHas);
    }

    public void Detach(Link link)
    {
        if (Link == link)
            Link = null;
    }

    /// <summary>Whether an uplink frame is the next one. One that is missing before it is asked for again.</summary>
    public bool IsNext(uint sequence)
    {
        if (sequence == lastUp + 1)
            return true;
        Link?.Send(Frame.Numbered(sequence <= lastUp ? FrameType.AckFrameUp : FrameType.RewindFrame, lastUp));
        return false;
    }

    /// <summary>Of the next uplink frame nothing is left to do.</summary>
    public void EndNext()
    {
        (lastUp, Answered) = (lastUp + 1, 0);
        Link?.Send(Frame.Numbered(FrameType.AckFrameUp, lastUp));
    }

    public void Confirm(uint sequence)
    {
        while (kept.Count > 0 && kept.Peek().Sequence <= sequence)
            keptBytes -= kept.Dequeue().Frame.Length;
    }

    public void Resend(uint after)
    {
        Confirm(after);
        foreach (var (_, frame) in kept)
            Link?.Send(frame);
    }

    /// <summary>A notification or a return, for the next downlink frame.</summary>
    public void Add(ReadOnlySpan<byte> frame) => pending.Write(frame);

    public void Flush()
    {
        if (pending.Length == 0)
            return;
        ReadOnlySpan<byte> content = pending.GetBuffer().AsSpan(0, (int)pending.Length);
        var isLong = content.Length >= LeastCompressed;
        var frame = Frame.Down(++lastDown, isLong ? Compress(content) : content, isLong);
        pending.SetLength(0);
        kept.Enqueue((lastDown, frame));
        keptBytes += frame.Length;
        Link?.Send(frame);
        // A client confirms what it gets. For one that does not, all of it would be kept without end.
        if (IsFull)
            Link?.Close();
    }

    ReadOnlySpan<byte> Compress(ReadOnlySpan<byte> content)
    {
        using var compressor = new Compressor();
        if (dictionary != null)
            compressor.LoadDictionary(dictionary);
        return compressor.Wrap(content);
    }
}
