/*
 * Drives the TCP client, UDP client and timer of a NetLooper from a test and checks what they
 * report and in which order. A test queues its work with Post, which fires the loop; the OnEvents
 * handler then runs the queued actions, and the handlers set on the clients append short entries
 * to the shared log. The test thread waits for an entry and compares the log as a whole, so a
 * missing, doubled or misplaced answer shows. The constructor only prepares the thread: a test has
 * to start it before anything posted can run.
 */
using System.Net;
using System.Net.Sockets;
using VeltEngine.Net;

namespace VeltEngine.Tests;

/// <summary>A loop on its own thread against plain sockets of the runtime.</summary>
public sealed class NetTests : IDisposable
{
    readonly NetLooper loop = new();
    /// <summary>
    /// Filled by the test thread and also from callbacks inside the loop, so both ends lock the
    /// queue itself.
    /// </summary>
    readonly Queue<Action> posts = new();
    /// <summary>
    /// Written under its own lock while the loop runs. The final comparisons read it without one,
    /// after the last expected entry has come.
    /// </summary>
    readonly List<string> log = [];
    readonly Thread thread;

    public NetTests()
    {
        // Empties the queue in one call, so it does not matter how many Posts came before it. The
        // action runs after the lock is released, so a long one does not hold up a Post from
        // another thread.
        loop.OnEvents = () =>
        {
            while (true)
            {
                Action next;
                lock (posts)
                    if (!posts.TryDequeue(out next!))
                        return;
                next();
            }
        };
        // Left unstarted so that a test can first work on the loop's objects by hand. As a
        // background thread it cannot keep the process alive if the loop hangs.
        thread = new(loop.Run) { IsBackground = true };
    }

    public void Dispose()
    {
        loop.Stop();
        // A thread that was not started is not alive either, so this returns at once in that case.
        Wait.Until(() => !thread.IsAlive);
    }

    void Post(Action action)
    {
        // The action must be in the queue before the loop is fired, or the handler could find
        // nothing and leave it lying.
        lock (posts)
            posts.Enqueue(action);
        loop.Fire();
    }

    void Log(string entry)
    {
        lock (log)
            log.Add(entry);
    }

    void WaitFor(string entry)
    {
        // The last delegate adds the entries that did come to the message. It takes the lock as
        // well, because the loop may be adding at that moment.
        Wait.Until(HasCome, null, () =>
        {
            lock (log)
                return $"{entry}, only {string.Join(", ", log)}";
        });

        bool HasCome()
        {
            lock (log)
                return log.Contains(entry);
        }
    }

    /// <summary>
    /// These handlers are defaults: a test that sets OnEnd again replaces the entry "end" with its
    /// own.
    /// </summary>
    NetTcpClient NewTcp() => new(loop) { OnError = (_, _) => Log("error"), OnEnd = () => Log("end"), OnClose = () => Log("close") };

    /// <summary>
    /// Each byte is its offset divided by 3, cut to eight bits, so the pattern repeats after 768
    /// bytes. A block of 10,000 is 13 periods and 16 bytes, so a lost, doubled or swapped block
    /// shifts the pattern and sets wrong.
    /// </summary>
    [Fact]
    public void Tcp_carries_everything_in_order_and_ends_after_the_last_byte()
    {
        const int total = 8_000_000;
        using var listener = new TcpListener(IPAddress.Loopback, 0);
        listener.Start();
        var echo = Task.Run(() =>
        {
            using var peer = listener.AcceptSocket();
            var buffer = new byte[100_000];
            Thread.Sleep(100);   // the client's buffers fill first
            // Receive returns whatever has arrived, so the echo counts bytes down and not calls.
            // Its Shutdown afterwards is what the client hears as the end.
            for (var left = total; left > 0;)
            {
                var n = peer.Receive(buffer);
                peer.Send(buffer.AsSpan(0, n));
                left -= n;
            }
            peer.Shutdown(SocketShutdown.Send);
            Assert.Equal(0, peer.Receive(buffer));
        });

        var received = 0;
        var wrong = false;
        thread.Start();
        Post(() =>
        {
            var client = NewTcp();
            client.OnConnected = () =>
            {
                client.SetNoDelay(true);
                client.OnData = bytes =>
                {
                    for (var i = 0; i < bytes.Length; i++)
                        wrong |= bytes[i] != (byte)((received + i) / 3);
                    received += bytes.Length;
                };
                // Closes twice on purpose: the log compared below holds a single "close".
                client.OnEnd = () =>
                {
                    Log($"end after {received}");
                    client.Shutdown(SocketShutdown.Both);
                    client.Close();
                    client.Close();
                };
                client.Start();
                // The block is refilled for each Send, so the data only stays right if Send no
                // longer needs the span when it returns. All 800 blocks go out within this one
                // callback.
                Span<byte> block = stackalloc byte[10_000];
                for (var sent = 0; sent < total; sent += 10_000)
                {
                    for (var i = 0; i < 10_000; i++)
                        block[i] = (byte)((sent + i) / 3);
                    client.Send(block);
                }
                Log($"{client.Remote}");
            };
            client.Connect("127.0.0.1", ((IPEndPoint)listener.LocalEndpoint).Port);
        });

        WaitFor("close");
        Wait.Until(() => echo.IsCompleted);
        Assert.False(wrong);
        Assert.Equal([$"127.0.0.1:{((IPEndPoint)listener.LocalEndpoint).Port}", $"end after {total}", "close"], log);
    }

    /// <summary>Who begins to read has more to do before he can deal with anything.</summary>
    [Fact]
    public void What_a_peer_says_on_its_own_is_heard_in_a_later_turn()
    {
        using var listener = new TcpListener(IPAddress.Loopback, 0);
        listener.Start();
        thread.Start();
        Post(() =>
        {
            var client = NewTcp();
            client.OnData = _ => Log("data");
            client.OnConnected = () =>
            {
                // Accepting here does not block the loop for long, since the connection is already
                // made when OnConnected runs. The byte is sent before Start, yet "called" must be
                // logged before "data". Leaving the callback disposes the peer, which brings the
                // "end".
                using var peer = listener.AcceptSocket();
                peer.Send([1]);
                client.Start();
                Log("called");
            };
            client.Connect("127.0.0.1", ((IPEndPoint)listener.LocalEndpoint).Port);
        });
        WaitFor("end");
        Assert.Equal(["called", "data", "end"], log);
    }

    [Theory]
    [InlineData("127.0.0.1")]
    [InlineData("not an address")]
    public void Failed_connect_answers_once_and_from_a_later_turn(string ip)
    {
        // Opened and stopped again just to learn a port on which nobody listens, so that the first
        // case is refused. The second case fails on the text of the address.
        var listener = new TcpListener(IPAddress.Loopback, 0);
        listener.Start();
        var port = ((IPEndPoint)listener.LocalEndpoint).Port;
        listener.Stop();
        thread.Start();
        Post(() =>
        {
            var client = NewTcp();
            client.OnConnected = () => Log("connected");
            client.Connect(ip, port);
            Log("called");
        });
        WaitFor("error");
        Assert.Equal(["called", "error"], log);
    }

    [Fact]
    public void Close_while_connecting_or_reading_answers_later_and_stop_waits_for_it()
    {
        using var listener = new TcpListener(IPAddress.Loopback, 0);
        listener.Start();
        NetTcpClient reading = NewTcp();
        var timer = new NetTimer(loop) { OnClose = () => Log("timer closed") };
        thread.Start();
        Post(() =>
        {
            var connecting = NewTcp();
            connecting.Connect("127.0.0.1", ((IPEndPoint)listener.LocalEndpoint).Port);
            // Closed in the same turn as Connect, before the connection can be reported. Its
            // "close" has to come after "first called".
            connecting.Close();
            Log("first called");
            reading.OnConnected = () =>
            {
                reading.Start();
                Log("reads");
            };
            reading.Connect("127.0.0.1", ((IPEndPoint)listener.LocalEndpoint).Port);
            timer.Start(0, 1);
        });
        WaitFor("reads");
        WaitFor("close");
        // Set only after the first client's "close" has come, so the entries from "stop" on belong
        // to the reading client and the timer. Both are closed inside the handler, and the thread
        // may end only after both have answered.
        loop.OnStop = () =>
        {
            reading.Close();
            timer.Close();
            Log("stop");
        };
        loop.Stop();
        Wait.Until(() => !thread.IsAlive);
        // "reads" may fall before or after the first "close", so it is filtered out, and Take(2)
        // drops the later "close" of the reading client.
        Assert.Equal(["first called", "close"], log.Where(entry => entry is "first called" or "close").Take(2));
        // Sorted, because the two answers may come in either order.
        Assert.Equal(["close", "stop", "timer closed"], log[log.IndexOf("stop")..].Order());
    }

    [Fact]
    public void Late_timer_rings_once_and_keeps_its_beat()
    {
        var timer = new NetTimer(loop);
        timer.Start(20, 50);
        var first = timer.Due;
        // The second number is the next due time counted from the first. At 100, a ring 155 late
        // comes at 255 and moves on to 300, skipping 150, 200 and 250. At 300, one exactly 50 late
        // comes at 350 and moves on to 400, not to 350 itself.
        foreach (var (late, next) in new[] { (0, 50), (49, 100), (155, 300), (50, 400) })
        {
            timer.Ring(timer.Due + late);
            Assert.Equal(next, timer.Due - first);
        }
        timer.Close();

        var rings = 0;
        thread.Start();
        Post(() =>
        {
            var ticker = new NetTimer(loop);
            ticker.OnTimeout = () =>
            {
                // The timer is stopped inside its own fifth ring; the pause after "stopped" leaves
                // room for a sixth to show.
                if (++rings == 5)
                {
                    ticker.Stop();
                    Post(() => Log("stopped"));
                }
            };
            ticker.Start(0, 5);
        });
        WaitFor("stopped");
        Thread.Sleep(20);
        Assert.Equal(5, rings);
    }

    [Fact]
    public void Datagrams_go_both_ways_and_allocate_nothing()
    {
        using var peer = new Socket(AddressFamily.InterNetwork, SocketType.Dgram, ProtocolType.Udp) { ReceiveTimeout = 300_000 };
        peer.Bind(new IPEndPoint(IPAddress.Loopback, 0));
        // Gives eight windows. The first is measured from zero and so holds all that the process
        // allocated before; the minimum passes over it and over noisy ones.
        const int rounds = 4000, window = 500;
        long before = 0, least = long.MaxValue;   // others in the process allocate now and then, a datagram would each time
        var count = 0;
        // Made once, as an array per answer would itself be counted. Four bytes are just enough:
        // the longest answer is one more than the 3 bytes that came.
        var answer = new byte[4];
        thread.Start();
        Post(() =>
        {
            var client = new NetUdpClient(loop);
            client.Connect("127.0.0.1", ((IPEndPoint)peer.LocalEndPoint!).Port);
            client.OnData = datagram =>
            {
                if (++count % window == 0)
                {
                    var now = GC.GetTotalAllocatedBytes(true);
                    (least, before) = (Math.Min(least, now - before), now);
                }
                if (count < rounds)
                    client.Send(answer.AsSpan(0, datagram.Length + 1));
                else
                    Log($"{datagram.Length} bytes");
            };
            client.Start();
            client.Send([7]);
        });
        var buffer = new byte[2000];
        EndPoint from = new IPEndPoint(IPAddress.Any, 0);
        var address = new SocketAddress(AddressFamily.InterNetwork);
        for (var i = 0; i < rounds; i++)
        {
            var n = peer.ReceiveFrom(buffer, SocketFlags.None, address);
            // The first datagram returns with its 1 byte and the client answers with 2; from then
            // on the peer sends 3 and gets 4. The differing lengths show that datagrams keep their
            // bounds.
            peer.SendTo(buffer.AsSpan(0, i == 0 ? n : 3), SocketFlags.None, address);
        }
        WaitFor("3 bytes");
        // Allows 10,000 bytes for 500 datagrams, 20 each. The smallest object takes 24 bytes in a
        // 64-bit process, so one per datagram would already exceed it.
        Assert.InRange(least, 0, window * 20);
    }
}
