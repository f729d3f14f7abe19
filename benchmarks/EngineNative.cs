/*
 * Compares the engine's hash map, parallel jobs and TCP client with the runtime's Dictionary,
 * Parallel.For and Socket. The first two do the same arithmetic on both sides. For TCP, two
 * background threads run Echo, one for each connection, while the engine's client lives on a
 * looper thread of its own and tells the measuring thread through an event when a run is over.
 */
using System.Net;
using System.Net.Sockets;
using VeltEngine;
using VeltEngine.Net;

namespace Benchmarks;

static class EngineNative
{
    /// <summary>
    /// Takes up what both maps return, so that the lookups have a use.
    /// </summary>
    static long sum;

    [Measure("engine/native-map")]
    static Result Map()
    {
        const int entries = 2000, repeats = 100;
        var ours = new NativeHashMap<int, long>(entries, Allocator.Persistent);
        var peer = new Dictionary<int, long>(entries);
        return Result.Compare(() =>
        {
            for (var r = 0; r < repeats; r++)
            {
                // The same keys return in each repeat, and Add refuses a key that is already
                // there, so the map is emptied first.
                ours.Clear();
                for (var i = 0; i < entries; i++)
                    ours.Add(i * 16, i);
                for (var i = 0; i < entries; i++)
                    sum += ours[i * 16];
            }
        }, () =>
        {
            for (var r = 0; r < repeats; r++)
            {
                peer.Clear();
                for (var i = 0; i < entries; i++)
                    peer.Add(i * 16, i);
                for (var i = 0; i < entries; i++)
                    sum += peer[i * 16];
            }
        }, repeats * entries);
    }

    struct Roots : IForJob
    {
        public float[] Into;
        public readonly void Execute(int index) => Into[index] = MathF.Sqrt(index) + MathF.Sin(index);
    }

    [Measure("engine/jobs")]
    static Result ParallelJobs()
    {
        const int count = 20_000, repeats = 50;
        var into = new float[count];
        return Result.Compare(() =>
        {
            for (var r = 0; r < repeats; r++)
                Jobs.ScheduleFor(new Roots { Into = into }, count, 512).Complete();
        }, () =>
        {
            for (var r = 0; r < repeats; r++)
                Parallel.For(0, count, i => into[i] = MathF.Sqrt(i) + MathF.Sin(i));
        }, repeats);
    }

    /// <summary>Small messages there and back on the loopback; the peer awaits the runtime's socket.</summary>
    [Measure("engine/tcp-round-trips")]
    static Result RoundTrips()
    {
        const int trips = 1000;
        // Port 0 lets the system choose a free port, which is read back below for both clients.
        using var listener = new TcpListener(IPAddress.Loopback, 0);
        listener.Start();
        var port = ((IPEndPoint)listener.LocalEndpoint).Port;
        for (var i = 0; i < 2; i++)
            new Thread(() => Echo(listener.AcceptSocket())) { IsBackground = true }.Start();

        using var peer = new Socket(AddressFamily.InterNetwork, SocketType.Stream, ProtocolType.Tcp) { NoDelay = true };
        peer.Connect(IPAddress.Loopback, port);

        using var ready = new AutoResetEvent(false);
        // Answers still awaited in this run. With 3, the looper's event sends the first message,
        // the answers that bring it to 2 and 1 each send another, and the one that brings it to 0
        // sets the event.
        var left = 0;
        var loop = new NetLooper();
        var client = new NetTcpClient(loop);
        client.OnConnected = () =>
        {
            client.SetNoDelay(true);
            client.Start();
            ready.Set();
        };
        client.OnData = bytes =>
        {
            if (--left > 0)
                client.Send(bytes);
            else
                ready.Set();
        };
        loop.OnEvents = () => client.Send([1, 0, 0, 0, 0, 0, 0, 0]);
        client.Connect("127.0.0.1", port);
        var thread = new Thread(loop.Run);
        thread.Start();
        // Waits for the connection, so that no run begins before the client has started. The event
        // resets itself and can then mark the end of each run.
        ready.WaitOne();

        var buffer = new byte[sizeof(long)];
        var result = Result.Compare(() =>
        {
            // Set before Fire, because the answers count it down on the looper's thread.
            left = trips;
            loop.Fire();
            ready.WaitOne();
        }, () => Task.Run(() => GoAndReturn(peer, buffer, trips)).Wait(), trips);
        loop.OnStop = client.Close;
        loop.Stop();
        // The looper must be finished before the event and the listener are disposed on return.
        thread.Join();
        return result;
    }

    static async Task GoAndReturn(Socket socket, byte[] message, int trips)
    {
        for (var i = 0; i < trips; i++)
        {
            await socket.SendAsync(message);
            await socket.ReceiveAsync(message);
        }
    }

    static void Echo(Socket socket)
    {
        using var connection = socket;
        connection.NoDelay = true;
        var buffer = new byte[64];
        try
        {
            // Receive gives 0 once the other side has closed, which ends the loop and disposes the
            // socket.
            while (connection.Receive(buffer) is var n and > 0)
                connection.Send(buffer, n, SocketFlags.None);
        }
        // The measure may be over before its last answer is read.
        catch (SocketException) { }
    }
}
