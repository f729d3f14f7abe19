/*
 * Drives the handle-based functions of NetLibrary: loops, TCP and UDP clients and timers are plain
 * nint values, and data arrives as pointer and length. The constructor creates the loop and
 * installs a handler that runs the actions queued by Post; a test starts the thread, posts its
 * work and waits for entries in the shared log. Dispose goes the other way in a fixed order: stop
 * the loop, join the thread, release the handle.
 */
using System.Diagnostics;
using System.Net;
using System.Net.Sockets;
using System.Text;
using VeltEngine.Net;
using static VeltEngine.Net.NetLibrary;

namespace VeltEngine.Tests;

/// <summary>A loop on its own thread against plain sockets of the runtime.</summary>
public sealed unsafe class NetTests : IDisposable
{
    readonly nint loop = looper_create();
    readonly Queue<Action> posts = new();
    readonly List<string> log = [];
    readonly Thread thread;

    public NetTests()
    {
        // Runs until the queue is empty, so several Posts can share one call. The lock covers only
        // the taking, not the action, which may take long or post again.
        looper_setonevents(loop, _ =>
        {
            while (true)
            {
                Action next;
                lock (posts)
                    if (!posts.TryDequeue(out next!))
                        return;
                next();
            }
        });
        // Each test has to start it, since Join in Dispose throws on a thread that was not
        // started.
        thread = new(() => looper_run(loop));
    }

    public void Dispose()
    {
        looper_stop(loop);
        // The loop's handle is in use until looper_run returns, so it may be released only after
        // the join.
        Assert.True(thread.Join(5000));
        looper_release(loop);
    }

    void Post(Action action)
    {
        lock (posts)
            posts.Enqueue(action);
        // Fired after the action is queued; the other way round the handler could come and find
        // nothing.
        looper_fire(loop);
    }

    void Log(string entry)
    {
        lock (log)
            log.Add(entry);
    }

    void WaitFor(string entry)
    {
        // Looks once a millisecond for up to five seconds. The sleep lies outside the lock, so the
        // loop can add entries between two looks.
        for (var clock = Stopwatch.StartNew(); clock.ElapsedMilliseconds < 5000; Thread.Sleep(1))
            lock (log)
                if (log.Contains(entry))
                    return;
        lock (log)
            Assert.Fail($"{entry} did not come, only {string.Join(", ", log)}");
    }

    nint NewTcp()
    {
        var client = tcpclient_create(loop);
        tcpclient_setonerror(client, (text, code, _) => Log("error"));
        tcpclient_setonend(client, _ => Log("end"));
        tcpclient_setonclose(client, c =>
        {
            Log("close");
            // Released from a later action and not inside the callback, so the handle stays valid
            // until the close has been fully reported.
            Post(() => tcpclient_release(c));
        });
        return client;
    }

    [Fact]
    public void Tcp_carries_everything_in_order_and_ends_after_the_last_byte()
    {
        // Sent as 800 blocks of 10,000 bytes. The value of a byte follows from its offset, 5
        // giving 1 and 770 giving 0, so the receiver can check order and completeness without
        // keeping the data.
        const int total = 8_000_000;
        using var listener = new TcpListener(IPAddress.Loopback, 0);
        listener.Start();
        var echo = Task.Run(() =>
        {
            using var peer = listener.AcceptSocket();
            var buffer = new byte[100_000];
            Thread.Sleep(100);   // the client's buffers fill first
            for (var left = total; left > 0;)
            {
                var n = peer.Receive(buffer);
                peer.Send(buffer.AsSpan(0, n));
                left -= n;
            }
            // Ends only the peer's sending side. The Receive that follows returns 0 once the
            // client has shut down too.
            peer.Shutdown(SocketShutdown.Send);
            Assert.Equal(0, peer.Receive(buffer));
        });

        var received = 0;
        var wrong = false;
        thread.Start();
        Post(() =>
        {
            var client = NewTcp();
            tcpclient_setonconnected(client, c =>
            {
                tcpclient_setnodelay(c, true);
                // The pointer is read only inside the callback. received counts what came before,
                // so the expected value goes on across pieces of whatever length.
                tcpclient_setondata(c, (p, n, _) =>
                {
                    for (var i = 0; i < n; i++)
                        wrong |= p[i] != (byte)((received + i) / 3);
                    received += (int)n;
                });
                // Takes the place of the handler set by NewTcp, so the log holds the byte count
                // and not "end". The second close must add no second "close".
                tcpclient_setonend(c, _ =>
                {
                    Log($"end after {received}");
                    tcpclient_shutdown(c, 2);
                    tcpclient_close(c);
                    tcpclient_close(c);
                });
                tcpclient_start(c);
                // The same stack memory is refilled for each block and is gone after the callback,
                // so the send must not need it once it returns.
                var block = stackalloc byte[10_000];
                for (var sent = 0; sent < total; sent += 10_000)
                {
                    for (var i = 0; i < 10_000; i++)
                        block[i] = (byte)((sent + i) / 3);
                    tcpclient_send(c, block, 10_000);
                }
                var address = stackalloc byte[256];
                tcpclient_getremoteaddr(c, address, out var port);
                Log($"{Encoding.UTF8.GetString(address, 9)}:{port}");
            });
            tcpclient_connect(client, "127.0.0.1", ((IPEndPoint)listener.LocalEndpoint).Port);
        });

        WaitFor("close");
        Assert.True(echo.Wait(5000));
        Assert.False(wrong);
        Assert.Equal([$"127.0.0.1:{((IPEndPoint)listener.LocalEndpoint).Port}", $"end after {total}", "close"], log);
    }

    [Theory]
    [InlineData("127.0.0.1")]
    [InlineData("not an address")]
    public void Failed_connect_answers_once_and_from_a_later_turn(string ip)
    {
        var listener = new TcpListener(IPAddress.Loopback, 0);
        listener.Start();
        var port = ((IPEndPoint)listener.LocalEndpoint).Port;
        // Stopped before use: only its port number is wanted, one where a connection is refused.
        listener.Stop();
        thread.Start();
        Post(() =>
        {
            var client = NewTcp();
            tcpclient_setonconnected(client, _ => Log("connected"));
            tcpclient_connect(client, ip, port);
            Log("called");
        });
        WaitFor("error");
        // An exact comparison: neither a second "error" nor a "connected" may appear, and the
        // error may not come from within the connect call.
        Assert.Equal(["called", "error"], log);
    }

    [Fact]
    public void Close_while_connecting_or_reading_answers_later_and_stop_waits_for_it()
    {
        using var listener = new TcpListener(IPAddress.Loopback, 0);
        listener.Start();
        // Assigned on the loop's thread. The test thread reads them only after it has seen
        // "reads", which is logged in a later turn than the action that sets both.
        nint reading = 0, timer = 0;
        thread.Start();
        Post(() =>
        {
            var connecting = NewTcp();
            tcpclient_connect(connecting, "127.0.0.1", ((IPEndPoint)listener.LocalEndpoint).Port);
            tcpclient_close(connecting);
            Log("first called");
            reading = NewTcp();
            tcpclient_setonconnected(reading, c =>
            {
                tcpclient_start(c);
                Log("reads");
            });
            tcpclient_connect(reading, "127.0.0.1", ((IPEndPoint)listener.LocalEndpoint).Port);
            timer = hrtimer_create(loop);
            hrtimer_start(timer, 0, 1);
            hrtimer_setonclose(timer, _ => Log("timer closed"));
        });
        WaitFor("reads");
        WaitFor("close");
        // The handler closes what is still open when the loop stops. looper_run may return only
        // after both closes are answered, which the log shows as entries after "stop".
        looper_setonstop(loop, _ =>
        {
            tcpclient_close(reading);
            hrtimer_close(timer);
            Log("stop");
        });
        looper_stop(loop);
        Assert.True(thread.Join(5000));
        // Leaves out "reads", whose place is open, and keeps the first "close" only, which belongs
        // to the client closed while connecting.
        Assert.Equal(["first called", "close"], log.Where(entry => entry is "first called" or "close").Take(2));
        Assert.Equal(["close", "stop", "timer closed"], log[log.IndexOf("stop")..].Order());
        // Both sockets were released in the last round of events.
        tcpclient_setuserdata(reading, 5);
        // Setting 5 and reading 0 shows that the handle no longer leads to an object, and that
        // using it then does no harm here.
        Assert.Equal(0, tcpclient_getuserdata(reading));
    }

    [Fact]
    public void Late_timer_rings_once_and_keeps_its_beat()
    {
        // Turns the handle back into its object, because the timer's due time is read directly.
        // The thread is not running yet, so only the calls below ring this timer.
        var timer = new NetTimer(NetObject.Find<NetLooper>(loop)!);
        timer.Start(20, 50);
        var first = timer.Due;
        // Lateness and next due time, counted from the first. The second ring is due at 50, comes
        // at 99 and moves on to 100; the third comes at 255 and moves on to 300. The beat stays at
        // multiples of 50 however late a ring is.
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
            var ticker = hrtimer_create(loop);
            hrtimer_setontimeout(ticker, t =>
            {
                if (++rings == 5)
                {
                    hrtimer_stop(t);
                    Post(() => Log("stopped"));
                }
            });
            hrtimer_start(ticker, 0, 5);
        });
        WaitFor("stopped");
        // Time for a sixth ring to come if the stop inside the fifth had not worked.
        Thread.Sleep(20);
        Assert.Equal(5, rings);
    }

    [Fact]
    public void Datagrams_go_both_ways_and_allocate_nothing()
    {
        using var peer = new Socket(AddressFamily.InterNetwork, SocketType.Dgram, ProtocolType.Udp);
        peer.Bind(new IPEndPoint(IPAddress.Loopback, 0));
        // Eight windows of 500 datagrams. Since before starts at zero, the first difference covers
        // the whole life of the process, and the minimum is in effect taken over the other seven.
        const int rounds = 4000, window = 500;
        long before = 0, least = long.MaxValue;   // others in the process allocate now and then, a datagram would each time
        var count = 0;
        thread.Start();
        Post(() =>
        {
            var client = udpclient_create(loop);
            udpclient_connect(client, "127.0.0.1", ((IPEndPoint)peer.LocalEndPoint!).Port);
            udpclient_setondata(client, (p, n, c) =>
            {
                if (++count % window == 0)
                {
                    var now = GC.GetTotalAllocatedBytes(true);
                    (least, before) = (Math.Min(least, now - before), now);
                }
                if (count < rounds)
                    udpclient_send(c, p, n + 1);
                else
                    Log($"{n} bytes");
            });
            udpclient_start(client);
            byte first = 7;
            // The address of a local is passed, valid only while this action runs.
            udpclient_send(client, &first, 1);
        });
        var buffer = new byte[2000];
        EndPoint from = new IPEndPoint(IPAddress.Any, 0);
        // Filled anew by ReceiveFrom and used again by SendTo, which spares the peer an endpoint
        // object per datagram.
        var address = new SocketAddress(AddressFamily.InterNetwork);
        for (var i = 0; i < rounds; i++)
        {
            var n = peer.ReceiveFrom(buffer, SocketFlags.None, address);
            // Lengths run 1 from the client, 1 back, 2, then 3 and 4 in turn, so joined or cut
            // datagrams would change the last logged length.
            peer.SendTo(buffer.AsSpan(0, i == 0 ? n : 3), SocketFlags.None, address);
        }
        WaitFor("3 bytes");
        // The limit is 10,000 bytes per window. One object of the 64-bit minimum, 24 bytes, for
        // each of 500 datagrams would come to 12,000.
        Assert.InRange(least, 0, window * 20);
    }
}
