/*
 * Drives the server's network side through real sockets on the loopback address and checks what a
 * broken, greedy or silent client can bring about. Some tests put a Talker behind a bare Listener,
 * others start a whole LocalServer, and one feeds a Session without any socket. The test works
 * both ends itself: it sends, then calls Step, mostly through Wait.Until, until the outcome shows.
 * Call, Pack and Sign build what a client says when it signs in, and Knock builds single
 * datagrams.
 */
extern alias server;

using System.Buffers.Binary;
using System.Diagnostics;
using System.Net;
using System.Net.Sockets;
using Client.Tests;
using server::VexorServer;
using server::VexorServer.Net;
using server::VexorServer.World;
using static Play.Tests.Server.SpoilerTests;
using Peer = server::Zproto;

namespace Play.Tests.Server;

/// <summary>What comes over the server's lines, or doesn't, and how they break.</summary>
public sealed class LineTests
{
    const int Calls = 200, Kind = 50;

    /// <summary>
    /// All zeros, so the first four bytes, where Pack writes a frame's length, claim a length of 0,
    /// which is less than the header itself takes.
    /// </summary>
    static readonly byte[] nonsense = new byte[Frame.LeastSize];

    /// <summary>Meanwhile he has let his answers lie, and what he said last waits for its turn.</summary>
    [Fact]
    public void Nonsense_as_the_last_word_ends_that_line_alone()
    {
        // Each frame takes 2 ms and is answered with the largest frame there is. The fool never
        // reads, so the answers pile up on his line.
        var talker = new Talker(2, new byte[Frame.MostSize]);
        using var listener = new Listener(0, talker);
        using var fool = Connect(listener.Port);
        fool.Send([.. Enumerable.Repeat(Frame.Echo(), 21).SelectMany(frame => frame), .. nonsense]);
        Wait.Until(() => talker.IsLeft, listener.Step);
        // The 21 good frames went out in one piece with the nonsense, and each must still be heard
        // before the line ends.
        Assert.Equal(21, talker.Heard);
    }

    /// <summary>
    /// The bounds are for all ten lines together: in the world 10 * 20 = 200 to 500 frames,
    /// otherwise 10 to 230, out of 3000 sent. At 0.1 ms a frame, 500 of them fill 50 ms and 230
    /// fill 23 ms.
    /// </summary>
    [Theory]
    [InlineData(true, 20, 500)]
    [InlineData(false, 1, 230)]
    public void All_lines_share_the_time_of_a_step_and_each_has_some(bool isInWorld, int few, int most)
    {
        const int lines = 10, wishes = 300;
        using var server = new LocalServer(new());
        var talker = new Talker(0.1);
        using var listener = new Listener(0, talker);
        var sockets = Enumerable.Range(0, lines).Select(_ => Connect(listener.Port)).ToArray();
        Wait.Until(() => listener.Links.Count == lines, listener.Step);
        for (var i = 0; isInWorld && i < lines; i++)
        {
            var player = listener.Links[i].Player = server.PlayerOf($"{i}");
            player.Session = new("", null);
            player.Session.Attach(listener.Links[i], 0);
        }
        Array.ForEach(sockets, socket => socket.Send([.. Enumerable.Repeat(Frame.Echo(), wishes).SelectMany(frame => frame)]));
        listener.Step();
        Array.ForEach(sockets, socket => socket.Dispose());
        Assert.InRange(talker.Heard, lines * few, most);
    }

    [Fact]
    public void Who_packs_very_much_into_one_frame_has_each_call_answered_once_though_the_line_breaks_in_its_midst()
    {
        // Each reading of this clock sleeps, which stretches the work on the frame's 200 time
        // requests, so that the wait below can end while gifts are still outstanding.
        using var server = new LocalServer(new() { Gives = true, Clock = new SlowClock() });
        var player = server.PlayerOf("ann");
        byte[] wish = [.. Gift(), .. Call("ReqServerTime", new Peer.World.Types.ReqServerTime())];
        var frame = Pack([.. Enumerable.Repeat(wish, Calls).SelectMany(call => call)]);
        // Leaving the using block closes the socket, and that is the break in the midst of the
        // frame.
        using (Sign(server, player, frame))
            Wait.Until(() => Gifts(player) > 0, server.Step);
        Assert.InRange(Gifts(player), 1, Calls - 1);

        // The same frame number 1 comes again in the same session. If 30 gifts were given before
        // the break, only 170 may follow; starting over would make 230.
        using var again = Sign(server, player, frame);
        Wait.Until(() => player.Session!.LastUp == 1, server.Step);
        Assert.Equal(Calls, Gifts(player));
    }

    [Fact]
    public void A_frame_with_a_broken_piece_comes_only_once()
    {
        using var server = new LocalServer(new() { Gives = true });
        var player = server.PlayerOf("ann");
        var frame = Pack([.. Gift(), .. nonsense]);
        // A session without a link shows that the server has cut the line because of the broken
        // piece, while the session itself lives on.
        using (Sign(server, player, frame))
            Wait.Until(() => player.Session is { Link: null }, server.Step);
        // The call behind the repeated frame is a marker: once the area has changed, the server is
        // past the repetition, and a second gift would show.
        using var again = Sign(server, player, [.. frame, .. Call("SyncSceneArea", new Peer.World.Types.SyncSceneArea { SceneAreaId = 1 })]);
        Wait.Until(() => player.Area == 1, server.Step);
        Assert.Equal(1, Gifts(player));
    }

    [Fact]
    public void Datagrams_that_nobody_can_answer_are_lost()
    {
        using var listener = new Listener(0, new Talker());
        Socket raw;
        try
        {
            raw = new(AddressFamily.InterNetwork, SocketType.Raw, ProtocolType.Udp);
        }
        catch (SocketException)
        {
            // Nobody on this machine can send from port 0 then.
            return;
        }
        using (raw)
            foreach (var datagram in (byte[][])[Knock(2, 20), Knock(6, 4), Knock(0, 12)])
            {
                // A UDP header made by hand: source port, target port, length and checksum, two
                // bytes each. The source port stays 0, so there is nowhere to send an answer, and
                // a checksum of 0 means none over IPv4.
                var header = new byte[8];
                BinaryPrimitives.WriteUInt16BigEndian(header.AsSpan(2), (ushort)listener.Port);
                BinaryPrimitives.WriteUInt16BigEndian(header.AsSpan(4), (ushort)(header.Length + datagram.Length));
                raw.SendTo([.. header, .. datagram], new IPEndPoint(IPAddress.Loopback, 0));
            }
        // Of the three datagrams just the first kind makes a link. The friend's knock afterwards
        // shows that the listener still answers.
        Wait.Until(() => listener.Links.Count == 1, listener.Step);
        using var friend = Datagrams(listener.Port);
        friend.Send(Knock(6, 4));
        Wait.Until(() => friend.Available > 0, listener.Step);
    }

    [Fact]
    public void Who_knocks_under_ever_new_names_is_let_in_a_thousand_times()
    {
        const int most = 1000, kept = 900;
        using var listener = new Listener(0, new Talker());
        using var fool = Datagrams(listener.Port);
        for (var i = 0; i < most + 50; i++)
        {
            // UDP drops what a full buffer can't take, so the listener steps after every 50
            // knocks, and the count at the end may be as low as 900.
            fool.Send(Knock(2, 20));
            if (i % 50 == 0)
                listener.Step();
        }
        // One who only asks for an answer comes last.
        fool.Send(Knock(6, 4));
        // The answer to the last knock is told from the others by its size of 4 bytes.
        Wait.Until(() => fool.Available > 0 && Answers(fool).Contains(4), listener.Step);
        Assert.InRange(listener.Links.Count, kept, most);
    }

    [Fact]
    public void A_datagram_full_of_requests_has_few_answers()
    {
        // One datagram holds 12 + 2500 * 24 = 60012 bytes, which still fits under UDP's limit of
        // 65507 over IPv4.
        const int segmentSize = 24, header = 12, requests = 2500;
        using var listener = new Listener(0, new Talker());
        using var fool = Datagrams(listener.Port);
        fool.Send(Knock(2, 20));
        Wait.Until(() => fool.Available > 0, listener.Step);
        var channel = new byte[header];
        fool.Receive(channel);
        // Each sends the first segment again.
        var segment = new byte[segmentSize];
        // Bytes 4 to 7 of the answer open each segment, and the answer's own first 12 bytes serve
        // as the header once their kind, the first byte, is set to 0.
        channel.AsSpan(4, 4).CopyTo(segment);
        segment[4] = 81;
        channel[0] = 0;
        fool.Send([.. channel, .. Enumerable.Repeat(segment, requests).SelectMany(bytes => bytes)]);
        Wait.Until(() => fool.Available > 0, listener.Step);
        Assert.InRange(Answers(fool).Count(), 1, 10);
    }

    /// <summary>Without a handle left, the server would end.</summary>
    [Fact]
    public void Who_only_ever_comes_takes_a_thousand_lines_and_the_others_have_their_turn_in_between()
    {
        const int most = 1000, kept = 900, many = 120;
        using var listener = new Listener(0, new Talker());
        var sockets = new List<Socket>();
        Come(many);
        // One step must take in some of the 120 who wait, but not all of them.
        Assert.InRange(listener.Links.Count, 1, many - 1);
        // Goes on in groups of 60 until 1080 sockets have come, more than the listener may hold.
        while (sockets.Count < most + many / 2)
            Come(many / 2);
        Assert.InRange(listener.Links.Count, kept, most);
        sockets.ForEach(socket => socket.Dispose());
        Wait.Until(() => listener.Links.Count == 0, listener.Step);

        void Come(int count)
        {
            for (; count > 0; count--)
                sockets.Add(Connect(listener.Port));
            listener.Step();
        }
    }

    [Fact]
    public void Who_confirms_nothing_is_cut_off_before_it_fills_the_memory()
    {
        // A piece is 1 MiB and random bytes don't compress, so about 64 MiB may lie unconfirmed
        // before the link is closed.
        const int piece = 1 << 20, most = 64;
        var (news, sent) = (new byte[piece], 0);
        // The confirming client goes first and must outlast all 128 pieces. The silent one comes
        // second, so that sent holds his count when it is checked after the loop.
        foreach (var confirms in new[] { true, false })
        {
            var (link, session) = (new SilentLink(), new Session("", null));
            session.Attach(link, 0);
            for (sent = 0; sent < 2 * most && !link.IsClosed; sent++)
            {
                Random.Shared.NextBytes(news);
                session.Add(news);
                session.Flush();
                if (confirms)
                    session.Confirm((uint)sent);
            }
            session.Detach(link);
            Assert.Equal((!confirms, !confirms), (link.IsClosed, session.IsOver));
        }
        Assert.InRange(sent, most - 1, most + 1);
    }

    static Socket Datagrams(int port)
    {
        var socket = new Socket(AddressFamily.InterNetwork, SocketType.Dgram, ProtocolType.Udp);
        socket.Connect(IPAddress.Loopback, port);
        return socket;
    }

    /// <summary>A datagram of a kind, under a new name.</summary>
    static byte[] Knock(byte kind, int size) => ((byte[])[kind, 0x56, 0x34, 0x12, .. Guid.NewGuid().ToByteArray()])[..size];

    /// <summary>
    /// Takes each waiting datagram off the socket and yields its size. It runs lazily, so a caller
    /// who stops early, as Contains does, leaves the rest waiting.
    /// </summary>
    static IEnumerable<int> Answers(Socket socket)
    {
        var buffer = new byte[64];
        while (socket.Available > 0)
            yield return socket.Receive(buffer);
    }

    static byte[] Call(string method, Google.Protobuf.IMessage request) =>
        Guest.Call(server::Zservice.WorldServiceReflection.Descriptor.Services.Single(service => service.Name == "World"), method, request);

    static byte[] Gift() => Call("GMCommand", new Peer.World.Types.GMCommand { Cmd = new() { Command = "give", Parameter = $"{Kind}" } });

    static long Gifts(Player player) => player.Data.ItemPackage.Packages[1].Items.GetValueOrDefault(Kind)?.Count ?? 0;

    /// <summary>The first numbered frame of a session.</summary>
    static byte[] Pack(byte[] calls)
    {
        var frame = new byte[Frame.LeastSize + sizeof(uint) + calls.Length];
        BinaryPrimitives.WriteInt32BigEndian(frame, frame.Length);
        BinaryPrimitives.WriteUInt16BigEndian(frame.AsSpan(4), (ushort)FrameType.FrameUp);
        // The last byte of the big-endian number that follows length and type, which makes this
        // frame number 1, the value LastUp is compared with.
        frame[9] = 1;
        calls.CopyTo(frame, Frame.LeastSize + sizeof(uint));
        return frame;
    }

    /// <summary>Comes, or comes back, and says something at once.</summary>
    static Socket Sign(LocalServer server, Player player, byte[] words)
    {
        // ConnectWorld goes first, so that there is a session when the words arrive. The session
        // token is empty the first time; later it is the player's own, which leads back to the
        // same session.
        var socket = Connect(server.WorldPort);
        socket.Send([.. Call("ConnectWorld", new Peer.World.Types.ConnectWorld { VRequest = new() { Token = server.Invite(player.AccountId).Token, SessionToken = player.Session?.Token ?? "" } }), .. words]);
        return socket;
    }

    /// <param name="pace">Milliseconds for each frame.</param>
    /// <param name="answer">What each is answered with; null for nothing.</param>
    sealed class Talker(double pace = 0, byte[]? answer = null) : IFrameReceiver
    {
        public int Heard { get; private set; }

        public bool IsLeft { get; private set; }

        public bool OnFrame(Link link, Frame frame)
        {
            Heard++;
            link.Send(answer);
            // Spins instead of sleeping, because a sleep can't be as short as the 0.1 ms that one
            // test asks for.
            for (var begin = Stopwatch.GetTimestamp(); Stopwatch.GetElapsedTime(begin).TotalMilliseconds < pace;) { }
            return false;
        }

        public void OnClosed(Link link) => IsLeft = true;
    }

    /// <summary>Whoever asks for the time has to wait for it.</summary>
    sealed class SlowClock : TimeProvider
    {
        public override long GetTimestamp()
        {
            Thread.Sleep(1);
            return base.GetTimestamp();
        }
    }

    /// <summary>
    /// Sends and exchanges nothing, so it is the Session's own account of unconfirmed news that
    /// gets this link closed.
    /// </summary>
    sealed class SilentLink() : Link(new Talker())
    {
        public override void Send(ReadOnlySpan<byte> frame) { }

        protected override void Exchange() { }

        protected override void CloseSocket() { }
    }
}
