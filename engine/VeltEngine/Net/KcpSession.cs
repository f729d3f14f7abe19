namespace VeltEngine.Net;

/// <summary>
/// One side of a KCP conversation: whole messages in order over datagrams that may be lost, doubled or late. Used by one
/// thread. Segments are little-endian: conversation, command, fragments still to come, free window, time, number, next
/// number expected, length, data.
/// </summary>
public sealed partial class KcpSession : IDisposable
{
    const int HeaderSize = 24, LeastReceiveWindow = 128;
    const byte Push = 81, Ack = 82, AskWindow = 83, TellWindow = 84;

    readonly uint conversation;
    readonly Action<byte[], int> output;
    readonly Queue<Segment> toSend = new(), received = new();
    readonly List<(uint Number, uint Time)> acks = [];
    readonly Stack<Segment> spare = new();
    Window sent = new(32), early = new(LeastReceiveWindow);

    byte[] datagram = new byte[1400];
    int sendWindow = 32, receiveWindow = LeastReceiveWindow, peerWindow = LeastReceiveWindow;
    uint firstSent, nextToSend, nextExpected, now;
    bool tellsWindow, isUpdated, isBroken;

    // Of the message that is coming in.
    int fragmentsToCome;

    public KcpSession(uint conversation, Action<byte[], int> output) => (this.conversation, this.output) = (conversation, output);

    /// <summary>Whether messages wait that the peer has room for.</summary>
    public bool CanSend => toSend.Count > 0 && Difference(nextToSend, firstSent + (uint)Math.Min(sendWindow, peerWindow)) < 0;

    /// <summary>Segments that wait until the peer has room for them.</summary>
    public int Waiting => toSend.Count;

    int MostData => datagram.Length - HeaderSize;

    /// <summary>
    /// <paramref name="on"/> 1 makes waits for lost segments grow slowly; the interval is that of the updates in ms; after so
    /// many later answers as <paramref name="resend"/> says, a segment counts as lost; the last switches congestion control off.
    /// </summary>
    public void NoDelay(int on, int interval, int resend, int noCongestion)
    {
        hurries = on != 0;
        leastTimeout = hurries ? 30u : 100u;
        this.interval = (uint)Math.Clamp(interval, 10, 5000);
        fastResend = resend;
        controlsCongestion = noCongestion == 0;
    }

    /// <summary>In segments.</summary>
    public void WindowSize(int send, int receive)
    {
        sendWindow = Math.Max(send, 1);
        receiveWindow = Math.Max(receive, LeastReceiveWindow);
        sent = sent.Resized(sendWindow, firstSent, nextToSend);
        early = early.Resized(receiveWindow, nextExpected, nextExpected + (uint)early.Size);
    }

    /// <summary>The largest datagram, with its header. Before the first message.</summary>
    public void SetMtu(int mtu)
    {
        ArgumentOutOfRangeException.ThrowIfLessThan(mtu, HeaderSize * 2);
        datagram = new byte[mtu];
    }

    /// <summary>0, or a negative number for a message that is empty or needs as many segments as a peer may hold.</summary>
    public int Send(ReadOnlySpan<byte> message)
    {
        var fragments = (message.Length + MostData - 1) / MostData;
        if (fragments is 0 or >= LeastReceiveWindow)
        {
            EngineConsole.LogError($"A message of {message.Length} bytes does not fit into the windows of connection {conversation}.");
            return -2;
        }
        while (fragments-- > 0)
        {
            var part = message[..Math.Min(message.Length, MostData)];
            toSend.Enqueue(NewSegment(part, fragments));
            message = message[part.Length..];
        }
        return 0;
    }

    /// <summary>The length of the next whole message, or -1.</summary>
    public int PeekSize()
    {
        if (!received.TryPeek(out var first) || received.Count <= first.Fragments)
            return -1;
        var size = 0;
        foreach (var segment in received)
        {
            size += segment.Length;
            if (segment.Fragments == 0)
                break;
        }
        return size;
    }

    /// <summary>The length of the message that was taken out, or a negative number when there is none or no room for it.</summary>
    public int Recv(Span<byte> into)
    {
        var size = PeekSize();
        if (size < 0 || size > into.Length)
            return size < 0 ? -1 : -3;
        var wasFull = received.Count >= receiveWindow;
        for (var isLast = false; !isLast;)
        {
            var segment = received.Dequeue();
            segment.Text.CopyTo(into);
            into = into[segment.Length..];
            isLast = segment.Fragments == 0;
            spare.Push(segment);
        }
        MoveInOrder();
        tellsWindow |= wasFull && received.Count < receiveWindow;
        return size;
    }

    public void Dispose()
    {
        toSend.Clear();
        received.Clear();
        spare.Clear();
        acks.Clear();
    }

    static int Difference(uint later, uint earlier) => (int)(later - earlier);

    /// <summary>Segments that came before their turn become part of the messages once the gap is filled.</summary>
    void MoveInOrder()
    {
        while (received.Count < receiveWindow && early[nextExpected] is { } segment)
        {
            if (fragmentsToCome > 0 && segment.Fragments != fragmentsToCome - 1 || segment is { Fragments: > 0, Length: 0 })
            {
                isBroken = true;
                return;
            }
            early[nextExpected++] = null;
            // An empty message would look like none and hold up all others.
            if (segment.Length > 0 || fragmentsToCome > 0)
                received.Enqueue(segment);
            else
                spare.Push(segment);
            fragmentsToCome = segment.Fragments;
        }
    }

    Segment NewSegment(ReadOnlySpan<byte> data, int fragments)
    {
        var segment = spare.TryPop(out var old) ? old : new Segment();
        segment.Begin(data, fragments);
        return segment;
    }

    sealed class Segment
    {
        byte[] data = [];

        public int Fragments, Length, Skipped, Tries;
        public uint Time, ResendAt, Timeout;

        public ReadOnlySpan<byte> Text => data.AsSpan(0, Length);

        public void Begin(ReadOnlySpan<byte> text, int fragments)
        {
            if (data.Length < text.Length)
                data = new byte[text.Length];
            text.CopyTo(data);
            (Length, Fragments, Skipped, Tries) = (text.Length, fragments, 0, 0);
        }
    }

    /// <summary>Segments by number; two that are less than its size apart never share a place.</summary>
    sealed class Window(int size)
    {
        readonly Segment?[] places = new Segment?[System.Numerics.BitOperations.RoundUpToPowerOf2((uint)size)];

        public int Size => places.Length;
        public ref Segment? this[uint number] => ref places[number & (uint)places.Length - 1];

        public Window Resized(int size, uint from, uint to)
        {
            var next = new Window(Math.Max(size, Size));
            for (; from != to; from++)
                next[from] = this[from];
            return next;
        }
    }
}
