/*
 * Tests the session layer of Channel and its Rpc: numbered frames, packed calls and what happens
 * to both when a connection ends or a frame is bad. SessionServer stands opposite where the
 * session must go on, and a bare FrameServer where a test writes the frames itself. The tests
 * often send an echo last: on an ordered connection its arrival shows that what was sent before it
 * has arrived too.
 */
using System.Buffers;
using Quilmet.ZRpc;
using Zproto;

namespace Wire.Tests;

public class SessionTests
{
    /// <summary>
    /// Connections break while calls go out and results come back. Each call still ends once with its own result, and the
    /// notifications come complete and in order.
    /// </summary>
    [Theory]
    [InlineData(ConnectionType.Tcp, 0, 3000)]
    [InlineData(ConnectionType.ZUdp, 0.2, 600)]
    public void A_session_survives_its_connections(ConnectionType type, double loss, int total)
    {
        using var server = new SessionServer();
        server.Net.Loss = loss;
        using var channel = new Channel(packs: true);
        var notified = new List<int>();
        channel.OnNotify(call => notified.Add(BitConverter.ToInt32(call.GetCallData())));

        const int cuts = 10;
        var random = new Random(5);
        var results = new int[total];
        int called = 0, ended = 0, cut = 0;
        Wait.Until(() => ended == total, () =>
        {
            if (!channel.Rpc.IsConnected())
            {
                Wait.Until(() => channel.Connect(server.Net, type) != 0);
                // Nothing leaves before both sides agree on the session.
                channel.Step();
                // Both sides exchange what they have: the server drops frames the client
                // acknowledged and sends the rest, and its last uplink number tells the client
                // where to resend from. Processing of downlink frames is turned on last.
                channel.Rpc.ResendFrameUp(server.Resume(channel.Rpc.LastAckServerSequence));
                channel.Rpc.SetFrameDownPacketEnabled(true);
            }
            // Up to seven new calls go out in a step, also right before a cut, so some are under
            // way when the connection breaks.
            for (var i = random.Next(8); i > 0 && called < total; i--)
                Call(called++);
            Assert.Equal(Orvex.ZRpcUpdateResult.Success, channel.Step());
            // With 3000 calls the first cut comes once a call has ended, the next after more than
            // 300, then 600 and so on. The threshold after the tenth cut is 3000, which ended
            // cannot exceed.
            if (ended <= cut * total / cuts)
                return;
            cut++;
            server.Net.Last!.Close();
        });
        // A lost call would have kept the loop waiting; a call that ended twice would show here as
        // 2.
        Assert.All(results, count => Assert.Equal(1, count));
        channel.StepUntil(() => notified.Count == total);
        Assert.Equal(Enumerable.Range(1, total), notified);

        async void Call(int number)
        {
            // The body is the call's own number, so a result given to the wrong call is noticed.
            // Data is read before Recycle gives the object back.
            var ret = await channel.Call(9, BitConverter.GetBytes(number), pack: true);
            Assert.Equal((0u, number), (ret.GetErrorId(), BitConverter.ToInt32(ret.GetRetData())));
            results[number]++;
            ended++;
            ret.Recycle();
        }
    }

    /// <summary>Frames are numbered; a notification in each tells which were processed.</summary>
    [Theory]
    [InlineData("1 2 3", "1 2 3", "3", "")]
    [InlineData("1 1 2 2", "1 2", "2", "")]
    [InlineData("2 1", "1", "1", "")]
    [InlineData("1 3", "1", "1", "1")]
    [InlineData("0", "", "", "")]
    [InlineData("2", "", "", "0")]
    public void Downlink_frames_are_processed_in_order(string frames, string processed, string acknowledged, string rewound)
    {
        var answers = new List<(MsgType Type, uint Number)>();
        using var server = new FrameServer((_, frame) =>
        {
            // The handler runs on the server's thread. An echo has just six bytes and no number,
            // so it is listed with 0.
            lock (answers)
                answers.Add((Frames.TypeOf(frame), frame.Length > 6 ? Frames.Number(frame, 6) : 0));
        });
        using var channel = new Channel();
        var notified = new List<uint>();
        channel.OnNotify(call =>
        {
            notified.Add(call.GetMethodId());
            throw new InvalidOperationException("A handler that fails takes nothing else along.");
        });
        channel.Connect(server);
        channel.Rpc.SetFrameDownPacketEnabled(true);

        var numbers = frames.Split(' ').Select(uint.Parse).ToArray();
        server.Last!.Send([.. numbers.Select(n => Frames.Down(n, Frames.Notify(n))), Frames.Of(MsgType.Echo)]);
        // Waiting without steps lets the whole batch arrive, so the single Step below handles it
        // in one go.
        Wait.Until(() => channel.Rpc.EchoState == Quilmet.ZNet.EchoState.EchoReceived);
        channel.Step();
        // The echo leaves after the acknowledgements and rewinds, so once the server has it, the
        // list of those is complete.
        channel.Rpc.SendEcho();
        channel.StepUntil(() => { lock (answers) return answers.Any(a => a.Type == MsgType.Echo); });

        Assert.Equal(processed, string.Join(' ', notified));
        Assert.Equal(acknowledged, Join(MsgType.AckFrameDown));
        Assert.Equal(rewound, Join(MsgType.RewindFrame));

        string Join(MsgType type) => string.Join(' ', answers.Where(a => a.Type == type).Select(a => a.Number));
    }

    /// <summary>Between two good notifications stand a damaged one and a frame in a frame in a frame.</summary>
    [Fact]
    public void What_cannot_be_read_takes_nothing_else_along()
    {
        using var server = new FrameServer((_, _) => { });
        using var channel = new Channel();
        var stub = new DecodingStub();
        channel.Rpc.AddStub(stub);
        channel.Connect(server);
        channel.Rpc.SetFrameDownPacketEnabled(true);
        const int depth = 100_000;
        // Each header has 10 bytes, and the loop below gives it the size of everything from there
        // to the end: 1,000,000 for the first and 10 for the last. Reading this by recursion would
        // exhaust the stack.
        var nested = Enumerable.Range(0, depth).SelectMany(i => Frames.Of(MsgType.FrameDown, 1u)).ToArray();
        for (var i = 0; i < depth; i++)
            System.Buffers.Binary.BinaryPrimitives.WriteInt32BigEndian(nested.AsSpan(i * 10), (depth - i) * 10);
        server.Last!.Send(Frames.Down(1, Frames.Notify(1), Frames.Notify(DecodingStub.Damaged, 9), nested, Frames.Notify(3)));
        // The outer frame must still be acknowledged as a whole, with notifications 1 and 3
        // delivered and the connection kept.
        channel.StepUntil(() => channel.Rpc.LastAckServerSequence == 1);
        Assert.Equal([1u, 3u], stub.Heard);
        Assert.True(channel.Rpc.IsConnected());
    }

    /// <summary>
    /// It is its own factory and Create returns the same object, so the test can read Heard from
    /// the stub that was called.
    /// </summary>
    sealed class DecodingStub : ZStub, IStubFactory
    {
        public const uint Damaged = 2;
        public readonly List<uint> Heard = [];

        public override ulong Uuid() => Frames.Service;
        public override string Name() => "Test";
        public IStub Create() => this;
        public override void OnCreateStub() { }
        public override bool ForCs(uint methodId) => true;
        public override bool ForLua(uint methodId) => false;
        public override void OnCallStub(IStubCall call) => Heard.Add(call.GetMethodId());

        public override bool Unmarshal(uint methodId, in ReadOnlySequence<byte> payload, out IBufferMessage? pbMsg)
        {
            pbMsg = GetPathRequest.Rent();
            // Throwing stands for a body that cannot be decoded; OnCallStub must then not be
            // reached for this method.
            return methodId != Damaged ? true : throw new InvalidDataException();
        }
    }

    /// <summary>A server that does not know the session yet would ignore them.</summary>
    [Fact]
    public void Packed_calls_wait_for_the_session()
    {
        var frames = new List<MsgType>();
        using var server = new FrameServer((_, frame) =>
        {
            lock (frames)
                frames.Add(Frames.TypeOf(frame));
        });
        using var channel = new Channel(packs: true);
        for (var i = 1; i <= 2; i++)
        {
            channel.Connect(server);
            channel.Call(9, pack: true).Forget();
            channel.Step();
            channel.Rpc.SendEcho();
            // In round 1 the echo is frame 1 although the call was made before it, which proves
            // that the call was held back. In round 2 it is frame 3.
            channel.StepUntil(() => Count() == 2 * i - 1);
            Assert.Equal(MsgType.Echo, frames[^1]);
            // The argument is the last uplink frame the server has: 0 in the first round and 1 in
            // the second, so that just the new call goes up.
            channel.Rpc.ResendFrameUp((uint)i - 1);
            channel.Rpc.SetFrameDownPacketEnabled(true);
            channel.StepUntil(() => Count() == 2 * i);
            Assert.Equal(MsgType.FrameUp, frames[^1]);
        }

        int Count()
        {
            lock (frames)
                return frames.Count;
        }
    }

    [Fact]
    public void A_new_session_takes_nothing_from_the_old_connection()
    {
        using var server = new SessionServer();
        using var channel = new Channel(packs: true);
        channel.Connect(server.Net);
        var old = server.Net.Last!;
        // Cleared while the old connection is still open, so the frames sent next belong to a
        // session that is over.
        channel.Rpc.FrameClear();
        old.Send(Frames.Down(1, Frames.Notify(1)), Frames.Of(MsgType.RewindFrame, 9u), Frames.Of(MsgType.Echo));
        Wait.Until(() => channel.Rpc.EchoState == Quilmet.ZNet.EchoState.EchoReceived);
        channel.Rpc.SetFrameDownPacketEnabled(true);
        Assert.Equal(Orvex.ZRpcUpdateResult.Success, channel.Step());
        // Neither the downlink frame 1 nor the rewind to 9 may count, or the first frame of the
        // new session would pass for a repeated one.
        Assert.Equal(0u, channel.Rpc.LastAckServerSequence);

        channel.Connect(server.Net);
        channel.Rpc.SetFrameDownPacketEnabled(true);
        Assert.Equal(7, channel.Await(channel.Call(9, [7], pack: true)).GetRetData()[0]);
        Assert.Equal(1u, channel.Rpc.LastAckServerSequence);
    }

    /// <summary>What the server says before it hangs up still counts.</summary>
    [Theory]
    [InlineData(ConnectionType.Tcp)]
    [InlineData(ConnectionType.ZUdp)]
    public void Last_words_are_heard(ConnectionType type)
    {
        using var server = new FrameServer((_, _) => { });
        using var channel = new Channel();
        var heard = new List<uint>();
        channel.OnNotify(call => heard.Add(call.GetMethodId()));
        // Both callbacks write to the same list, so it also shows that the notification comes
        // before the termination.
        channel.Rpc.OnTerminated(heard.Add);
        channel.Connect(server, type);
        server.Last!.Send(Frames.Notify(4), Frames.Of(MsgType.Terminate, 2u));
        server.Last.Close();
        // No step is made until the transfer is disconnected, so both frames have to be handed out
        // by the one Step after the end.
        Wait.Until(() => channel.Rpc.GetTransfer().GetState() == ZTransferState.Disconnected);
        channel.Step();
        Assert.Equal([4u, 2u], heard);
    }
}
