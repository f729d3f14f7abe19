/*
 * Times calls and their replies against a server on the loopback that answers each frame at once.
 * Both sides of a comparison use the same FrameServer and make 6,400 calls: the RPC client against
 * a bare socket, or the client over ZUdp against the client over TCP. A Client connects in its
 * constructor. It then moves things on through Step, which its loops repeat until the connection
 * stands or the calls have ended.
 */
using System.Buffers.Binary;
using System.Net;
using System.Net.Sockets;
using DAraz;
using Quilmet.ZNet;
using Quilmet.ZRpc;
using VeltEngine;
using Wire.Tests;

namespace Benchmarks;

/// <summary>Calls with their replies over the loopback, 64 of them under way all the time.</summary>
static class WireCalls
{
    /// <summary>
    /// A call is 26 + 40 = 66 bytes, with its body from byte 26 on. A reply carries the same body
    /// from byte 18 on and so takes 58.
    /// </summary>
    const int UnderWay = 64, Rounds = 100, BodySize = 40, CallSize = 26 + BodySize;

    [Measure("wire/calls-tcp")]
    public static Result Tcp()
    {
        using var server = new FrameServer(Answer);
        // Disposal runs backwards, so the client disconnects before the server goes away.
        using var client = new Client(server, ConnectionType.Tcp);
        using var socket = new Socket(AddressFamily.InterNetwork, SocketType.Stream, ProtocolType.Tcp) { NoDelay = true };
        socket.Connect(IPAddress.Loopback, server.Port);
        return Result.Compare(client.Call, () => CallBare(socket), UnderWay * Rounds);
    }

    /// <summary>Against the same over TCP.</summary>
    [Measure("wire/calls-kcp")]
    public static Result Kcp()
    {
        using var server = new FrameServer(Answer);
        using var kcp = new Client(server, ConnectionType.ZUdp);
        using var tcp = new Client(server, ConnectionType.Tcp);
        return Result.Compare(kcp.Call, tcp.Call, UnderWay * Rounds);
    }

    /// <summary>
    /// The reply starts with its whole length, itself included, and takes the call's number from
    /// byte 18 to byte 10, by which the caller matches it. A body longer than BodySize would make
    /// the last copy throw.
    /// </summary>
    static void Answer(FrameServer.Link link, ReadOnlySpan<byte> call)
    {
        Span<byte> answer = stackalloc byte[18 + BodySize];
        BinaryPrimitives.WriteInt32BigEndian(answer, answer.Length);
        BinaryPrimitives.WriteUInt16BigEndian(answer[4..], (ushort)MsgType.Return);
        call.Slice(18, 4).CopyTo(answer[10..]);
        call[26..].CopyTo(answer[18..]);
        link.Answer(answer);
    }

    /// <summary>The same frames without anything around them.</summary>
    static void CallBare(Socket socket)
    {
        var call = new byte[CallSize];
        BinaryPrimitives.WriteInt32BigEndian(call, call.Length);
        BinaryPrimitives.WriteUInt16BigEndian(call.AsSpan(4), (ushort)MsgType.Call);
        var received = new byte[1 << 16];
        // Bytes received but not yet used; they lie at the front of the buffer.
        var count = 0;
        for (int called = 0, ended = 0; ended < UnderWay * Rounds;)
        {
            // Fills up to 64 open calls. After ten replies, for instance, ten new calls go out
            // before the next read.
            for (; called < UnderWay * Rounds && called - ended < UnderWay; called++)
            {
                BinaryPrimitives.WriteInt32BigEndian(call.AsSpan(18), called);
                socket.Send(call);
            }
            count += socket.Receive(received, count, received.Length - count, SocketFlags.None);
            var start = 0;
            // One read may bring several replies or part of one. From 130 bytes two replies of 58
            // are taken and 14 wait for the rest. Replies must come in the order of the calls, as
            // each number is held against the next one expected.
            for (; count - start >= 18 + BodySize; start += 18 + BodySize)
                if (BinaryPrimitives.ReadInt32BigEndian(received.AsSpan(start + 10)) != ended++)
                    throw new InvalidOperationException("A reply is missing.");
            received.AsSpan(start, count - start).CopyTo(received);
            count -= start;
        }
    }

    /// <summary>An endpoint that is driven frame by frame, as the game does it.</summary>
    sealed class Client : IDisposable
    {
        readonly ZRpcImpl rpc = new();
        readonly ZLuaProxy proxy = new();
        /// <summary>
        /// Counts finished chains of calls, not calls, so a run is complete at 64.
        /// </summary>
        int ended;
        Exception? failure;

        public Client(FrameServer server, ConnectionType type)
        {
            // The host belongs to the process, so a second client must not start it again.
            if (EngineHost.Options == null)
                EngineHost.Start(new HostOptions { Headless = true });
            ZNetCtrl.Instance.Init();
            proxy.Init(1, "Test");
            rpc.AddLuaProxy(proxy);
            // A busy machine may be slow, but loses nothing.
            rpc.SetTimeOut(60_000);
            rpc.Start();
            var connecting = rpc.GetTransfer().ConnectAsync("127.0.0.1", server.Port, 3000, type).AsTask();
            // Result is read only after completion, since it would block the loop that drives the
            // connection. A result of 0 ends the wait at once; any other also waits for
            // IsConnected.
            while (!connecting.IsCompleted || connecting.Result != 0 && !rpc.IsConnected())
                Step();
            if (connecting.Result == 0)
                throw new InvalidOperationException($"No connection over {type}.");
        }

        public void Dispose()
        {
            rpc.GetTransfer().Disconnect();
            rpc.Stop();
        }

        public void Call()
        {
            ended = 0;
            for (var i = 0; i < UnderWay; i++)
                CallInTurn().Forget(e => failure = e);
            // A chain that throws never adds to ended, so without the look at failure this loop
            // would not end.
            while (ended < UnderWay && failure == null)
                Step();
            if (failure != null)
                throw failure;
        }

        /// <summary>
        /// Sends its next call only after the last reply, so 64 such chains of 100 rounds keep at
        /// most 64 calls open and make 6,400 in all.
        /// </summary>
        async VeltTask CallInTurn()
        {
            for (var i = 0; i < Rounds; i++)
            {
                var body = DAraz.Pool.ZArrayPoolUtils.Rent(DAraz.Pool.ZArrayPool<byte>.Shared, BodySize);
                var reply = await rpc.ProxyCall(proxy, 1, body, BodySize, false, false, ZCancelSource.NeverCancelToken);
                if (reply.GetErrorId() != 0)
                    throw new InvalidOperationException($"A call failed with {(ZRpcError)reply.GetErrorId()}.");
                reply.Recycle();
            }
            ended++;
        }

        void Step()
        {
            rpc.Update();
            EngineHost.Step(0.001f);
            // The network thread may wait for this very core.
            Thread.Yield();
        }
    }
}
