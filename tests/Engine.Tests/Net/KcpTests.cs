/*
 * Tests the KCP session, which makes ordered, whole messages out of unreliable datagrams. Line
 * joins two sessions through a simulated network that loses, doubles, delays and reorders
 * datagrams under a made-up clock, so a run needs no sockets and no waiting. The other tests feed
 * a single session with hand-made bytes to fix the wire format and to see damaged input refused. A
 * session sends only through its callback and learns the time only from Update.
 */
using System.Buffers.Binary;
using VeltEngine.Net;

namespace VeltEngine.Tests;

public class KcpTests
{
    /// <summary>Two sides and a bad line between them, driven by a made-up clock.</summary>
    sealed class Line
    {
        /// <summary>
        /// Ordered by arrival time, not by sending, so a datagram with a short delay overtakes
        /// earlier ones.
        /// </summary>
        readonly PriorityQueue<(KcpSession To, byte[] Datagram), uint> onTheWay = new();
        /// <summary>
        /// A fixed seed repeats the same losses and delays in each run.
        /// </summary>
        readonly Random random = new(7);
        readonly double loss, doubled;

        public readonly KcpSession Left, Right;
        public uint Now;
        public int Datagrams;

        public Line(double loss, double doubled)
        {
            (this.loss, this.doubled) = (loss, doubled);
            // Right does not exist yet, so each session gets a function that looks up its peer
            // only when something is sent.
            Left = New(() => Right!);
            Right = New(() => Left);
        }

        KcpSession New(Func<KcpSession> peer)
        {
            // Only the first length bytes belong to the datagram. They are copied because delivery
            // comes later, when the session may have filled its buffer anew.
            var session = new KcpSession(0x11223344, (bytes, length) => Carry(peer(), bytes.AsSpan(0, length).ToArray()));
            session.NoDelay(1, 10, 2, 1);
            session.WindowSize(32, 128);
            session.SetMtu(512);
            return session;
        }

        void Carry(KcpSession to, byte[] datagram)
        {
            Datagrams++;
            // A segment header alone takes 24 bytes, and 512 is the limit set by SetMtu.
            Assert.InRange(datagram.Length, 24, 512);
            if (random.NextDouble() >= loss)
                onTheWay.Enqueue((to, datagram), Now + (uint)random.Next(5, 40));
            // Drawn apart from the loss, so a datagram can be lost and its double still arrive, up
            // to 199 later.
            if (random.NextDouble() < doubled)
                onTheWay.Enqueue((to, datagram), Now + (uint)random.Next(5, 200));
        }

        public void Step()
        {
            Now += 10;
            // Everything due is delivered before the updates, so that both sides can answer it in
            // the same step.
            while (onTheWay.TryPeek(out _, out var due) && due <= Now)
            {
                var (to, datagram) = onTheWay.Dequeue();
                Assert.Equal(0, to.Input(datagram));
            }
            Left.Update(Now);
            Right.Update(Now);
        }
    }

    [Theory]
    [InlineData(0, 0)]
    [InlineData(0.2, 0.05)]
    [InlineData(0.5, 0.1)]
    public void Messages_arrive_whole_and_in_order_over_a_bad_line(double loss, double doubled)
    {
        const int messages = 1500;
        var line = new Line(loss, doubled);
        var random = new Random(3);
        var (sent, arrived) = (0, 0);
        for (var step = 0; arrived < messages; step++)
        {
            // Ends the test with a message if the transfer gets stuck, as the loop itself waits
            // for the last message.
            Assert.True(step < 400_000, $"only {arrived} arrived");
            for (var burst = 0; burst < 3 && sent < messages; burst++, sent++)
            {
                // One in a hundred has the greatest size: 127 fragments of 512 - 24 = 488 bytes
                // make 61,976. The smallest size, 4, just holds the number.
                var message = new byte[random.Next(100) == 0 ? 61_976 : random.Next(4, 1500)];
                // The content follows from the message's number alone. The receiver rebuilds it
                // from its own count, so a lost, doubled or misplaced message shows up as
                // different bytes.
                new Random(sent).NextBytes(message);
                BinaryPrimitives.WriteInt32LittleEndian(message, sent);
                Assert.Equal(0, line.Left.Send(message));
            }
            line.Step();
            while (line.Right.PeekSize() is var size and > 0)
            {
                var message = new byte[size];
                var expected = new byte[size];
                Assert.Equal(size, line.Right.Recv(message));
                new Random(arrived).NextBytes(expected);
                BinaryPrimitives.WriteInt32LittleEndian(expected, arrived++);
                Assert.True(message.AsSpan().SequenceEqual(expected));
            }
        }
    }

    [Fact]
    public void Segment_has_the_published_layout_and_is_sent_again_without_an_answer()
    {
        var out_ = new List<byte[]>();
        var session = new KcpSession(0x01020304, (bytes, length) => out_.Add(bytes[..length]));
        session.NoDelay(1, 10, 2, 1);
        session.Send("hi"u8);
        session.Update(5);
        // All numbers are little-endian: session, command 81 for data, fragments still to come,
        // free window of 128, time 5, sequence number, next number expected, length 2, and then
        // the text.
        Assert.Equal([4, 3, 2, 1, 81, 0, 128, 0, 5, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 2, 0, 0, 0, (byte)'h', (byte)'i'], Assert.Single(out_));
        for (var now = 10u; now < 300; now += 10)
            session.Update(now);
        // Unanswered, the segment has gone out exactly once more by time 290.
        Assert.Equal(2, out_.Count);
        // Command 82 acknowledges number 0, with the time 5 sent back and 1 as the next number
        // expected. After that nothing may be sent again.
        Assert.Equal(0, session.Input([4, 3, 2, 1, 82, 0, 128, 0, 5, 0, 0, 0, 0, 0, 0, 0, 1, 0, 0, 0, 0, 0, 0, 0]));
        for (var now = 300u; now < 3000; now += 10)
            session.Update(now);
        Assert.Equal(2, out_.Count);
    }

    [Fact]
    public void Damaged_datagrams_and_impossible_messages_are_refused()
    {
        var session = new KcpSession(1, (_, _) => { });
        session.SetMtu(512);
        Assert.Equal(0, session.Send(new byte[61_976]));
        // One byte more would need a 128th fragment.
        Assert.True(session.Send(new byte[61_977]) < 0);
        Assert.True(session.Send([]) < 0);
        byte[] good = [1, 0, 0, 0, 81, 0, 128, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0];
        Assert.Equal(0, session.Input(good));
        // A segment without data is accepted but gives no message to read.
        Assert.Equal(-1, session.PeekSize());
        // In turn: a foreign session, an unknown command, too many fragments, a length of 1 with
        // no data behind it, and a length far beyond the datagram.
        foreach (var (at, value) in new[] { (0, 9), (4, 7), (5, 200), (20, 1), (23, 255) })
        {
            var bad = (byte[])good.Clone();
            bad[at] = (byte)value;
            Assert.True(session.Input(bad) < 0);
        }
        Assert.True(session.Input(good.AsSpan(0, 23)) < 0);
        NoMessageHasSuchFragments();
        var random = new Random(1);
        for (var i = 0; i < 20_000; i++)
        {
            var noise = new byte[random.Next(24, 80)];
            random.NextBytes(noise);
            // Session and command are made valid and the length is kept below 256, so that the
            // noise gets past the first checks. Results are not compared; nothing may throw.
            good.AsSpan(0, 5).CopyTo(noise);
            noise.AsSpan(21, 3).Clear();
            session.Input(noise);
            session.Update((uint)i);
        }

        // All say that 127 more follow: the whole window would never end.
        static void NoMessageHasSuchFragments()
        {
            var session = new KcpSession(1, (_, _) => { });
            for (byte number = 0; number < 128; number++)
            {
                byte[] segment = [1, 0, 0, 0, 81, 127, 128, 0, 0, 0, 0, 0, number, 0, 0, 0, 0, 0, 0, 0, 1, 0, 0, 0, 9];
                // After a first fragment with 127 to follow, the next must say 126. Only number 0
                // is therefore accepted, and the message stays incomplete.
                Assert.Equal(number == 0, session.Input(segment) == 0);
            }
            Assert.Equal(-1, session.PeekSize());
        }
    }
}
