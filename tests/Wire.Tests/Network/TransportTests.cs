/*
 * Drives the client's connection code against real sockets on loopback, so the tests poll for
 * results with timeouts instead of expecting them at once. The first tests go through a Channel's
 * transfer and check which of several overlapping connects counts and when one gives up. Another
 * goes a level lower, to ZNetCtrl, with an event handler that throws, and reads the order of
 * callbacks from a log. The rest check address choice, the DNS cache and the byte order of numbers
 * in a ring buffer. Time and EngineHost are static, so a test that swaps the clock has to put it
 * back.
 */
using System.Net;
using DAraz.Interface;
using DAraz.Pool.Collections;
using Quilmet.ZNet;
using Quilmet.ZRpc;
using VeltEngine;

namespace Wire.Tests;

public class TransportTests
{
    [Fact]
    public void Only_the_latest_connect_counts()
    {
        using var server = new FrameServer((link, frame) => link.Answer(frame));
        using var channel = new Channel();
        var transfer = channel.Rpc.GetTransfer();
        // Held as a Task so that its completion can be polled now and its result read after the
        // second connect has begun.
        var first = transfer.ConnectAsync("127.0.0.1", server.Port, 3000, ConnectionType.Tcp).AsTask();
        // It may have been fast enough.
        var wasFirst = first.IsCompleted;
        var second = transfer.ConnectAsync("127.0.0.1", server.Port, 3000, ConnectionType.Tcp).AsTask();
        // A connect still pending when the next one begins yields 0; one that had already finished
        // keeps its nonzero id. Which of the two happens depends on timing, hence the comparison
        // with wasFirst.
        Assert.Equal(wasFirst, channel.Await(first) != 0);
        Assert.Equal(channel.Await(second), transfer.CurrentUuid);
        channel.StepUntil(() => channel.Rpc.IsConnected());

        // The close of the old connection must not look like the end of the new one.
        var third = transfer.ConnectAsync("127.0.0.1", server.Port, 3000, ConnectionType.Tcp).AsTask();
        // Waits also for a state other than Connecting, so that a stray close ends the wait early
        // and fails the next assertion.
        channel.StepUntil(() => third.IsCompleted || transfer.GetState() != ZTransferState.Connecting);
        Assert.True(third.IsCompleted);
        channel.StepUntil(() => channel.Rpc.IsConnected());
        // Connected alone proves little: the echo has to travel to the server and back over the
        // third connection.
        Assert.Equal(ZRpcError.None, channel.Rpc.SendEcho());
        channel.StepUntil(() => channel.Rpc.EchoState == EchoState.EchoReceived);

        var given = transfer.ConnectAsync("127.0.0.1", server.Port, 3000, ConnectionType.Tcp).AsTask();
        wasFirst = given.IsCompleted;
        // Disconnecting ends a pending connect with 0 as well, just as a newer connect does.
        transfer.Disconnect();
        Assert.Equal(wasFirst, channel.Await(given) != 0);
        channel.StepUntil(() => transfer.GetState() == ZTransferState.Disconnected);
    }

    /// <summary>Nobody answers, and the game stands still: real time counts.</summary>
    [Fact]
    public void A_connect_times_out()
    {
        // Port 0 lets the system pick a free port. The socket is bound but never read, so packets
        // arrive somewhere and no answer comes.
        using var silent = new System.Net.Sockets.UdpClient(new IPEndPoint(IPAddress.Loopback, 0));
        using var channel = new Channel();
        Time.TimeScale = 0;
        var start = Environment.TickCount64;
        var port = ((IPEndPoint)silent.Client.LocalEndPoint!).Port;
        Assert.Equal(0, channel.Await(channel.Rpc.GetTransfer().ConnectAsync("127.0.0.1", port, 200, ConnectionType.ZUdp)));
        // The bound is 50 ms below the timeout of 200 because TickCount64 advances in coarse
        // steps.
        Assert.True(Environment.TickCount64 - start >= 150);
    }

    [Fact]
    public void A_connect_has_all_its_time_after_the_game_stood_still()
    {
        using var silent = new System.Net.Sockets.UdpClient(new IPEndPoint(IPAddress.Loopback, 0));
        using var channel = new Channel();
        var clock = new LeapingClock();
        Time.Clock = clock;
        try
        {
            // The clock leaps 10 s, more than the whole timeout of 3 s, before the connect begins.
            // A deadline counted from a time read before the leap would already be over, and the
            // connect would end within the 200 ms below.
            clock.Skipped = 10;
            var port = ((IPEndPoint)silent.Client.LocalEndPoint!).Port;
            var connecting = channel.Rpc.GetTransfer().ConnectAsync("127.0.0.1", port, 3000, ConnectionType.ZUdp).AsTask();
            channel.Await(Task.Delay(200).ContinueWith(_ => true));
            Assert.False(connecting.IsCompleted);
            // These 3 s and the 200 ms really waited exceed the timeout, so now the connect has to
            // give up.
            clock.Skipped += 3;
            Assert.Equal(0, channel.Await(connecting));
        }
        finally
        {
            // The clock is shared by everything in the process, so it is restored even when an
            // assertion fails.
            Time.Clock = TimeProvider.System;
        }
    }

    sealed class LeapingClock : TimeProvider
    {
        /// <summary>
        /// Whole seconds added to real time; volatile because the clock may be read on other
        /// threads than the one that sets it.
        /// </summary>
        public volatile int Skipped;

        /// <summary>
        /// TimestampFrequency is the number of ticks in a second. It is a long, so the product is
        /// computed in 64 bits.
        /// </summary>
        public override long GetTimestamp() => base.GetTimestamp() + Skipped * TimestampFrequency;
    }

    [Fact]
    public void A_failing_handler_or_continuation_stops_nothing()
    {
        using var server = new FrameServer((_, _) => { });
        using var channel = new Channel();
        var net = ZNetCtrl.Instance;
        var log = new List<string>();
        var conn = channel.Await(net.ConnectAsync("127.0.0.1", server.Port, new Failing(log), ZRpcCodec.Default, 3000, default))!;
        conn.Start();
        Wait.Until(() => !conn.IsClosed());
        var delayed = false;
        // Runs up to its first await and then continues beside the test. Its flag shows that the
        // looper still serves continuations and delays although handlers have thrown.
        OnLoop();
        conn.SendMsg(new TerminalMsg { msgType = (MsgType)1 });
        // The first error wins: the second Close adds no entry and does not turn EchoTimeOut into
        // None.
        conn.Close(ZNetError.EchoTimeOut);
        conn.Close(ZNetError.None);
        channel.StepUntil(() => Volatile.Read(ref delayed));
        Assert.Equal(["started", "opened", "sent", "closed", "stopped EchoTimeOut"], log);
        channel.StepUntil(() => server.Last!.IsEnded, "the socket's end");

        async void OnLoop()
        {
            await net.GetLooper().Yield();
            await net.GetLooper().Delay(TimeSpan.FromMilliseconds(60));
            Volatile.Write(ref delayed, true);
        }
    }

    /// <summary>
    /// Logs each callback; those for opened, closed and stopped then throw, so a missing later
    /// entry would mean that an exception had cut the sequence short.
    /// </summary>
    sealed class Failing(List<string> log) : IEventHandler
    {
        public void OnStarted(IConnection conn) => log.Add("started");
        public void OnOpened(IConnection conn) => Fail("opened");
        public void OnSendMsg(IConnection conn, IMessage msg) => log.Add("sent");
        public void OnClosed(IConnection conn) => Fail("closed");
        public void OnStopped(IConnection conn, ZNetError err) => Fail($"stopped {err}");
        public void OnRecvMsg(IConnection conn, IMessage msg) => log.Add("received");
        public void OnRecvErr(IConnection conn, IMessage? msg, ZNetError err) => log.Add($"receive error {err}");
        public void OnSendErr(IConnection conn, IMessage msg, ZNetError err) => log.Add($"send error {err}");

        void Fail(string entry)
        {
            // Logged before the throw, otherwise the failing calls would be missing from the list.
            log.Add(entry);
            throw new InvalidOperationException(entry);
        }
    }

    /// <summary>
    /// Without any IPv4 address the last one is taken: ::1 ::2 gives ::2. RemoveEmptyEntries
    /// matters for the last row, since IPAddress.Parse would throw on a blank entry.
    /// </summary>
    [Theory]
    [InlineData("::1 10.0.0.1 10.0.0.2", "10.0.0.1")]
    [InlineData("::1 ::2", "::2")]
    [InlineData("", null)]
    public void The_first_IPv4_address_of_a_name_wins(string addresses, string? choice) =>
        Assert.Equal(choice, ZNetExtensions.ChooseAddress(addresses.Split(' ', StringSplitOptions.RemoveEmptyEntries).Select(IPAddress.Parse))?.ToString());

    [Fact]
    public void The_last_good_address_stands_in_for_a_name_that_cannot_be_looked_up()
    {
        EngineHost.Start(new HostOptions { Headless = true });
        // The .invalid domain is reserved and never resolves, so an answer for it can come only
        // from the cache. The second update must not displace the first address.
        DnsCacheHelper.UpdateCacheData("name.invalid", "10.1.2.3");
        DnsCacheHelper.UpdateCacheData("name.invalid", "");
        Assert.Equal("10.1.2.3", Resolve("name.invalid"));
        DnsCacheHelper.ClearCacheData();
        Assert.Null(Resolve("name.invalid"));
        Assert.Equal("::1", Resolve("::1"));

        static string? Resolve(string host)
        {
            var task = DnsCacheHelper.TryResolveAndCacheDnsAsync(host).AsTask();
            // Steps the engine between checks, so that work waiting for its loop can finish;
            // Result is read only once the task is complete and does not block.
            Wait.Until(() => task.IsCompleted, () => EngineHost.Step(0.01f));
            return task.Result;
        }
    }

    [Fact]
    public void Numbers_in_a_buffer_are_in_network_order()
    {
        IBuffer<byte> buffer = ZRingBuffer.Rent(16);
        ZNetCtrl.WriteUInt16(buffer, 0x1234);
        ZNetCtrl.WriteInt64(buffer, -2);
        var bytes = new byte[10];
        // Peek leaves the ten bytes (2 + 8) in the buffer for the reads below. -2 in 64 bits is
        // FFFFFFFFFFFFFFFE, so the order of its bytes shows at the end.
        buffer.Peek(bytes);
        Assert.Equal("1234FFFFFFFFFFFFFFFE", Convert.ToHexString(bytes));
        Assert.Equal((0x1234, -2L), (ZNetCtrl.ReadUInt16(buffer), ZNetCtrl.ReadInt64(buffer)));
        // The two reads above have emptied the buffer, so another four bytes are not to be had.
        Assert.Equal("ring buffer is not enough", Assert.Throws<ArgumentException>(() => ZNetCtrl.ReadInt32(buffer)).Message);
    }
}
