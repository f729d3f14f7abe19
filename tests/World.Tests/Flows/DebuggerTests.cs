/*
 * Tests the flow debugger over a real loopback connection, with the nested Tool playing the
 * client. The constructor clears the flow cache and has the debugger listen, and each test
 * connects a Tool to the port it got back. Packets go out through Send and come back through Read
 * or Next. The debugger manager is one shared instance that acts on flows only when its Update is
 * called, so waits go through Until, which keeps calling it. Dispose resets the manager so that no
 * pause or breakpoint reaches the next test.
 */
using System.Buffers.Binary;
using System.Net;
using System.Net.Sockets;
using System.Text;
using Data.Tests;
using Newtonsoft.Json.Linq;
using Weftwright.Logic;
using Weftwright.Logic.Debug;

namespace World.Tests.Flows;

/// <summary>The debugger of flows, with a test as the tool at its other end.</summary>
public sealed class DebuggerTests : IDisposable
{
    /// <summary>
    /// Goes before each type name in "$type", both when sending and when Next compares, so it must
    /// equal the namespace of the message types, with the dot.
    /// </summary>
    const string Names = "Weftwright.Logic.Debug.";

    readonly RecordedScripts scripts = new();
    readonly FlowText files = new();
    readonly int port;

    public DebuggerTests()
    {
        EPFlowCacheMgr.Instance.Reset();
        // Port 0 lets the system choose a free one, so the real number must be taken from the
        // result.
        port = Debugger.Init(0);
    }

    static EPFlowDebugMgr Debugger => EPFlowDebugMgr.Instance;

    public void Dispose()
    {
        Debugger.Reset();
        scripts.Dispose();
    }

    sealed class Tool : IDisposable
    {
        /// <summary>
        /// With the timeout a reply that never comes ends in an exception instead of a test that
        /// hangs.
        /// </summary>
        readonly Socket socket = new(SocketType.Stream, ProtocolType.Tcp) { ReceiveTimeout = Wait.LongestSeconds * 1000 };

        public Tool(int port) => socket.Connect(IPAddress.Loopback, port);

        /// <summary>
        /// Four fixed bytes, then the length in little endian, then the body in UTF-8. The length
        /// counts the 8 bytes of the header too: the body "{}" makes a packet of 10 bytes that says
        /// 10.
        /// </summary>
        public static byte[] Packet(string body)
        {
            var bytes = new byte[8 + Encoding.UTF8.GetByteCount(body)];
            ((ReadOnlySpan<byte>)[0x01, 0x54, 0x44, 0x20]).CopyTo(bytes);
            BinaryPrimitives.WriteInt32LittleEndian(bytes.AsSpan(4), bytes.Length);
            Encoding.UTF8.GetBytes(body, bytes.AsSpan(8));
            return bytes;
        }

        public void Send(ReadOnlySpan<byte> bytes) => socket.Send(bytes);

        /// <summary>
        /// The members are raw JSON without outer braces. At least one is needed, since a comma is
        /// already written before them.
        /// </summary>
        public void Send(string type, int kind, string members) => Send(Packet($$"""{ "$type": "{{Names}}{{type}}", "eventType": {{kind}}, {{members}} }"""));

        public string Read()
        {
            var head = Take(8);
            return Encoding.UTF8.GetString(Take(BinaryPrimitives.ReadInt32LittleEndian(head.AsSpan(4)) - 8));
        }

        /// <summary>The next message of a kind, with the values of its members.</summary>
        public string Next(string type)
        {
            while (true)
            {
                // The debugger must be updated while waiting, or it would not get to send what the
                // test waits for. Messages of other types are read and thrown away, so tests have
                // to ask in the order of sending.
                Until(() => socket.Available > 0);
                if (JObject.Parse(Read()) is var message && (string)message["$type"]! == Names + type)
                    return string.Join(' ', message.Properties().Where(p => p.Name is not ("$type" or "eventType")).Select(p => p.Value));
            }
        }

        /// <summary>
        /// A Receive of 0 bytes means that the other side has closed the connection. It blocks
        /// until then, or until the timeout.
        /// </summary>
        public bool IsDropped => socket.Receive(new byte[1]) == 0;

        public void Dispose() => socket.Dispose();

        byte[] Take(int count)
        {
            var bytes = new byte[count];
            // One Receive may bring fewer bytes than asked for, so it goes on behind those already
            // there. Zero bytes mean the end of the stream and would otherwise loop forever.
            for (var at = 0; at < count;)
                at += socket.Receive(bytes.AsSpan(at)) is > 0 and var read ? read : throw new EndOfStreamException();
            return bytes;
        }
    }

    static void Until(Func<bool> isDone) => Wait.Until(isDone, () => Debugger.Update(0));

    /// <summary>
    /// Nodes are numbered from 1 in the order of the text: start is 1, a is 2, b is 3 and end is 4.
    /// The tests below rely on these numbers and on one second for each of a and b.
    /// </summary>
    EPFlow Play() => Played(files.Make("""
        { "is": "QJXEPFlow", "nodes": { "start": { "is": "Start", "endTrans": "a" }, "a": { "is": "Duration", "duration": 1, "endTransition": "b" },
          "b": { "is": "Duration", "duration": 1, "endTransition": "end", "actions": [{ "is": "SetEndIndex" }] }, "end": { "is": "End" } } }
        """));

    static EPFlow Played(EPFlow flow)
    {
        flow.Play(true);
        return flow;
    }

    [Fact]
    public void A_tool_learns_of_flows_and_watches_the_one_it_chooses()
    {
        var flow = Play();
        using var tool = new Tool(port);
        Until(() => Debugger.Actived);
        var number = tool.Next("FlowConfigDebugMsg").Split(' ');
        Assert.Equal("bin/flow/0", number[0]);
        // The second value of the config message is the number of the running flow, and the tool
        // chooses the flow by it.
        tool.Send("FlowSyncSelectedMsg", 5, $"\"syncId\": {number[1]}");
        Until(() => Debugger.GetCurrentDebugFlow() != null);
        Assert.Equal($"{number[1]} 0", tool.Next("FlowSyncDebugMsg"));
        Assert.StartsWith(number[1], tool.Next("NodeSyncDebugMsg"));
        flow.Update(1);
        Assert.Equal($"{number[1]} 2 3", tool.Next("NodeTransitionDebugMsg"));
        flow.Release();
        Assert.Equal(number[1], tool.Next("FlowFinishDebugMsg"));
    }

    [Fact]
    public void A_breakpoint_holds_all_flows_once_for_each_entry_of_its_node()
    {
        using var tool = new Tool(port);
        // The null entry and the entry without a path must do no harm to the third, which names
        // node 3 and its action 1.
        tool.Send("BreakPointConfigMsg", 12, "\"editorSyncId\": 7, \"breakPoints\": [null, { \"path\": null }, { \"path\": \"bin/flow/0\", \"nodeIds\": [3], \"actionIds\": [1] }]");
        Until(() => Debugger.Actived);
        Assert.Equal("7 True", tool.Next("BreakPointConfigSyncMsg"));
        // Only the first flow has the address bin/flow/0. The other gets bin/flow/1 and so has no
        // breakpoint of its own.
        var (flow, other) = (Play(), Play());
        flow.Update(1);
        Assert.True(Debugger.Paused);
        Assert.EndsWith(" 3 0", tool.Next("BreakPointHitSyncMsg"));
        // Five seconds would be more than the two that this flow needs, so it still runs only
        // because the pause holds it as well.
        for (var i = 0; i < 5; i++)
            other.Update(1);
        Assert.True(other.IsRunning);

        tool.Send("PauseMsg", 9, "\"isPaused\": false");
        Until(() => !Debugger.Paused);
        // The node itself was reported as "3 0". Once let go, the flow stops again at the action,
        // "3 1", without any time passing.
        flow.Update(0);
        Assert.EndsWith(" 3 1", tool.Next("BreakPointHitSyncMsg"));
        tool.Send("PauseMsg", 9, "\"isPaused\": false");
        Until(() => !Debugger.Paused);
        flow.Update(1);
        Assert.False(flow.IsRunning || Debugger.Paused);

        // Who goes away while flows are held lets them go.
        Debugger.SetPaused(true);
        tool.Dispose();
        Until(() => !Debugger.Actived);
        Assert.False(Debugger.Paused);
    }

    [Fact]
    public void A_port_that_somebody_else_has_is_no_failure()
    {
        using var second = new AsyncTcpServer(port);
        Assert.Contains($"Port {port}", Assert.Single(LoggedErrors.During(() => second.Start().SendAll("hello"))));
    }

    [Fact]
    public void Packets_come_in_any_pieces()
    {
        using var tool = new Tool(port);
        var hello = Tool.Packet(DebugServer.HEART_BEAT_MSG);
        foreach (var b in hello)
            tool.Send([b]);
        // One hello in single bytes, two whole ones with the first 5 bytes of another, and then
        // its rest: four in all, so four answers are read.
        tool.Send([.. hello, .. hello, .. hello[..5]]);
        tool.Send(hello[5..]);
        for (var i = 0; i < 4; i++)
            Assert.Equal(DebugServer.HEART_BEAT_MSG, tool.Read());
    }

    /// <summary>
    /// A wrong first byte with a possible length, then lengths that cannot be: 7 is less than the
    /// header alone, -1 is negative, and the last is one byte over 1 MiB.
    /// </summary>
    [Theory]
    [InlineData(0x02, 100)]
    [InlineData(0x01, 7)]
    [InlineData(0x01, -1)]
    [InlineData(0x01, (1 << 20) + 1)]
    public void Who_sends_something_else_is_dropped_and_nobody_else(byte first, int length)
    {
        using var good = new Tool(port);
        using var bad = new Tool(port);
        var header = new byte[] { first, 0x54, 0x44, 0x20, 0, 0, 0, 0 };
        BinaryPrimitives.WriteInt32LittleEndian(header.AsSpan(4), length);
        bad.Send(header);
        Assert.True(bad.IsDropped);
        good.Send(Tool.Packet(DebugServer.HEART_BEAT_MSG));
        Assert.Equal(DebugServer.HEART_BEAT_MSG, good.Read());
    }

    [Theory]
    [InlineData("{")]
    [InlineData("[]")]
    [InlineData("""{ "$type": "Weftwright.Logic.QJXEPFlow" }""")]
    [InlineData("""{ "$type": "System.IO.FileInfo, System.Runtime", "eventType": 9 }""")]
    [InlineData("""{ "eventType": 9, "isPaused": true }""")]
    public void Other_texts_mean_nothing(string text)
    {
        using var tool = new Tool(port);
        tool.Send(Tool.Packet(text));
        // Sent over the same connection, so its effect shows that the text before it neither
        // closed the connection nor stopped the reading.
        tool.Send("PauseMsg", 9, "\"isPaused\": true");
        Until(() => Debugger.Paused);
        Debugger.SetPaused(false);
    }
}
