/*
 * Checks the window of sent frames that ZRpcFrameContext keeps: Add queues a frame, Update hands
 * frames to a transport, Ack drops them from the front and Rewind makes them leave again. Frame
 * carries nothing but its number, and Sent, the transport, lists the numbers in the order they
 * leave, which is what the tests compare.
 */
using Quilmet.ZNet;
using Quilmet.ZRpc;
using ZRpc;

namespace Wire.Tests;

public class WindowTests
{
    /// <summary>"a" acknowledges, "r" rewinds, "u" lets frames leave; the frames that leave are listed.</summary>
    [Theory]
    [InlineData("u u", "1 2")]
    [InlineData("u a1 u a3 u", "1 2 3 4 5 6")]
    [InlineData("u a1 u a1 u", "1 2 3 4 5")]            // what is known already frees nothing
    [InlineData("u a1 u r1 u a2 u", "1 2 3 2 3 4")]
    [InlineData("r9 u", "")]
    public void Frames_leave_once_and_again_after_a_rewind(string steps, string expected)
    {
        // Holds frames 1 to 9. In the row with r1, 2 and 3 leave a second time before 4; r9 puts
        // the position behind the last frame, so nothing is left to send.
        var window = Filled(1, 9, out var sent);
        foreach (var step in steps.Split(' '))
            Do(window, step, sent);
        Assert.Equal(expected, string.Join(' ', sent.Numbers));
    }

    [Fact]
    public void The_window_grows_in_order()
    {
        var window = Filled(1, 200, out var sent);
        // Acknowledged before any frame has left: 1 to 150 go, and 700 - 150 = 550 remain once the
        // loop has added the rest.
        window.Ack(150);
        for (var i = 201u; i <= 700; i++)
            window.Add(new Frame(i));
        Assert.Equal((550, 151u), (window.Count, window.FirstSequence));
        while (window.Count > 0)
        {
            // Each round acknowledges the last number that left, so the next Update must send
            // something new or the loop would not end.
            window.Update(sent);
            window.Ack(sent.Numbers[^1]);
        }
        Assert.Equal(Enumerable.Range(151, 550).Select(i => (uint)i), sent.Numbers);
        // 0 stands for an empty window; the numbers used here start at 1.
        Assert.Equal(0u, window.FirstSequence);
    }

    static void Do(ZRpcFrameContext<Frame> window, string step, Sent sent)
    {
        if (step[0] == 'u')
            window.Update(sent);
        else if (step[0] == 'a')
            window.Ack(uint.Parse(step[1..]));
        else
            window.Rewind(uint.Parse(step[1..]));
    }

    /// <summary>
    /// Both ends are included.
    /// </summary>
    static ZRpcFrameContext<Frame> Filled(uint from, uint to, out Sent sent)
    {
        var window = new ZRpcFrameContext<Frame>();
        for (; from <= to; from++)
            window.Add(new Frame(from));
        sent = new();
        return window;
    }

    sealed class Frame(uint number) : ISequencedMessage
    {
        public uint GetSequence() => number;
        public void ManualRecycle() { }
    }

    /// <summary>
    /// Never reports itself closed, and only SendMsg has an effect.
    /// </summary>
    sealed class Sent : ITransport
    {
        public readonly List<uint> Numbers = [];
        public long Uuid => 1;
        public bool IsClosed() => false;
        public void SendMsg(IMessage msg) => Numbers.Add(((Frame)msg).GetSequence());
        public void OnOpened(IConnection conn) { }
        public void OnClosed() { }
        public void OnRecvMsg(IMessage msg) { }
        public void OnSendMsg(IMessage msg) { }
        public void OnRecvErr(IMessage? msg, ZNetError err) { }
        public void OnSendErr(IMessage? msg, ZNetError err) { }
    }
}
