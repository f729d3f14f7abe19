/*
 * Tests the proxies and stubs of the services without a network. For outgoing calls, Endpoint
 * plays the channel, the transfer and the reply in one object: it records what the proxy hands
 * over, lets the proxy decode a prepared payload and returns itself. For incoming ones, a
 * container builds a real stub, and Call carries a decoded message into OnCallStub, from where it
 * reaches Handler and the subscribers. A test prepares Endpoint before it calls, since the answer
 * is made during the call.
 */
using System.Buffers;
using Quilmet.ZNet;
using Quilmet.ZRpc;
using Tiderun.Container;
using VeltEngine;
using VeltEngine.Container;
using Zproto;
using Zproxy;
using Zservice;

namespace Wire.Tests;

public class ServiceTests
{
    readonly Endpoint endpoint = new();
    readonly WorldProxy world = new();

    /// <summary>
    /// xUnit creates the class anew for each test case, so nothing recorded by one endpoint reaches
    /// another test.
    /// </summary>
    public ServiceTests() => world.InitProxy(endpoint);

    [Fact]
    public void Methods_are_known_by_their_ids()
    {
        // Ids 0 to 399,999 and the largest one; the counts below hold for this range and have to
        // change when a method is added or removed.
        uint[] all = [.. Enumerable.Range(0, 400_000).Select(id => (uint)id), uint.MaxValue];
        Assert.Equal((83, 494), (all.Count(world.ForCs), all.Count(world.ForLua)));
        var ntf = new WorldNtfStub();
        Assert.Equal((43, 57), (all.Count(ntf.ForCs), all.Count(ntf.ForLua)));
        // Unknown ids count as recycled automatically too; 6 and 45 are the only exceptions among
        // the ids tried.
        Assert.Equal([6u, 45u], all.Where(id => !ntf.IsAutoRecycle(id)));
        Assert.Equal("WorldNtf::SyncNearEntities", ntf.GetMethodName(6));
        // An id without a method gives a placeholder name and no exception.
        Assert.Equal("WorldNtf::UndefinedMethod", ntf.GetMethodName(14));
    }

    [Fact]
    public void A_notification_takes_its_arguments_along()
    {
        var hits = RepeatedField<ClientHitInfo>.Rent();
        hits.Add(ClientHitInfo.Rent());
        world.SyncHitInfo(hits);
        Assert.Equal((0x3006u, true), (endpoint.Method, endpoint.Packed));
        // The message holds the very list that was passed in, not a copy, so the caller must not
        // go on using it as its own.
        Assert.Same(hits, ((Zproto.World.Types.SyncHitInfo)endpoint.Message!).HitInfos);

        world.TransferLoadingEnd();
        // A method without arguments sends no message at all.
        Assert.Null(endpoint.Message);

        // A notification has no reply, so a refusal by the channel itself is what the caller sees
        // as an exception, with the code as ErrorId.
        endpoint.Refusal = ZRpcError.RpcClosed;
        var error = Assert.Throws<ZRpcException>(() => world.PlayEmote(1));
        Assert.Equal((1u, "notify World::PlayEmote error, errId=1"), (error.ErrorId, error.Message));
    }

    /// <summary>
    /// In the payload 089601, 08 announces field 1 as a varint, and 96 01 is 22 + 1 * 128 = 150. Of
    /// the codes tried, 7 also disconnects, and 11 ends the call as cancelled instead of with a
    /// ZRpcException.
    /// </summary>
    [Theory]
    [InlineData(0, "", 0)]
    [InlineData(0, "089601", 150)]
    [InlineData(5, "", "call World::UseSkill error, errId=5", false)]
    [InlineData(1023, "", "call World::UseSkill error, errId=1023", false)]
    [InlineData(2002, "", "call World::UseSkill error, errId=2002", false)]
    [InlineData(7, "", "call World::UseSkill error, errId=7", true)]    // errors of the channel close it
    [InlineData(11, "", null, false)]
    public async Task A_call_ends_with_its_code_or_its_error(uint error, string reply, object? expected, bool disconnected = false)
    {
        // Set before the call, because ProxyCall decodes the payload and completes at once.
        endpoint.Reply = (error, Convert.FromHexString(reply));
        var call = world.UseSkill(UseSkillParam.Rent(), 1).AsTask();
        if (error == 0)
            Assert.Equal((int)expected!, (int)await call);
        else if (expected == null)
            await Assert.ThrowsAnyAsync<OperationCanceledException>(() => call);
        else
            Assert.Equal(expected, (await Assert.ThrowsAsync<ZRpcException>(() => call)).Message);
        // The reply is given back exactly once, whether the call succeeds, fails or is cancelled.
        Assert.Equal((disconnected, 1), (endpoint.Disconnected, endpoint.Recycled));
    }

    /// <summary>The error belongs to the last connection.</summary>
    [Fact]
    public async Task A_failed_call_leaves_the_next_connection_alone()
    {
        (endpoint.State, endpoint.Reply) = (ZTransferState.Connecting, ((uint)ZRpcError.TransportClosed, []));
        await Assert.ThrowsAsync<ZRpcException>(() => world.UseSkill(UseSkillParam.Rent(), 1).AsTask());
        // The transfer is already connecting again, and a Disconnect now would hit that new
        // attempt.
        Assert.False(endpoint.Disconnected);
    }

    [Fact]
    public async Task A_reply_message_outlives_its_return()
    {
        // The message comes in field 1 or 2; a number beside it means nothing.
        var result = ConnectWorldResult.Rent();
        var body = result.ToByteArray();
        // 8, 7 is field 1 with the number 7; 18 opens field 2, followed by its length and the
        // body. The length is written as one byte, which is a valid varint only for bodies under
        // 128 bytes.
        endpoint.Reply = (0, [8, 7, 18, (byte)body.Length, .. body]);
        var reply = await world.ConnectWorld(RequestConnectWorld.Rent(), 1).AsTask();
        // Endpoint.Recycle also recycles a message that is still in the body, so the proxy has to
        // take it out before it gives the reply back.
        Assert.Equal(body, reply!.ToByteArray());
        Assert.False(endpoint.Packed);

        // 18, 5 promises five bytes that do not follow. The method is known, so Unmarshal returns
        // true and the damage shows in IsError; false is for unknown methods, as with 2 below.
        Assert.True(world.Unmarshal(0x1002, new ReadOnlySequence<byte>([18, 5]), out var damaged));
        Assert.True(damaged.IsError);
        Assert.False(world.Unmarshal(2, default, out _));
    }

    [Fact]
    public void A_notification_reaches_its_handler_then_the_subscribers()
    {
        var builder = new ContainerBuilder();
        var handler = new Handler();
        ServiceRegister.RegisterAll(builder, builder.InstallTiderun());
        // Registered under the interface, through which the stub finds its handler.
        builder.RegisterInstance(handler).As(typeof(IWorldLoginNtfStub));
        using var scope = builder.Build();
        var stub = (WorldLoginNtfStub)scope.Resolve<IEnumerable<IStubFactory>>().Single(f => f.Name() == "WorldLoginNtf").Create();
        var published = new List<string?>();
        using var subscription = scope.Resolve<Tiderun.ISubscriber<Zservice.WorldLoginNtfEvents.NotifyEnterWorldMessageEvent>>()
            .Subscribe(new Subscriber(e => published.Add(e.VRequest?.ToString())));

        // 10, 0 is field 1 with a length of 0: the request is present but has no content.
        Assert.True(stub.Unmarshal(3, new ReadOnlySequence<byte>([10, 0]), out var message));
        stub.OnCallStub(new Call(3, message));
        Assert.Equal((1, 1), (handler.Entered, published.Count));

        // A handler that fails publishes nothing, and the next notification is not affected.
        handler.Fails = true;
        stub.OnCallStub(new Call(3, message));
        Assert.Equal((2, 1), (handler.Entered, published.Count));

        Assert.False(stub.Unmarshal(4, default, out _));
        // Here 10, 9 promises nine bytes that are missing. A stub throws in this case, where a
        // proxy marks the result as an error.
        Assert.Throws<MalformedMessageException>(() => stub.Unmarshal(3, new ReadOnlySequence<byte>([10, 9]), out _));
        // Call.Recycle does nothing, so the message used for both calls is given back here, once.
        message!.Recycle();
    }

    sealed class Subscriber(Action<Zservice.WorldLoginNtfEvents.NotifyEnterWorldMessageEvent> handle)
        : Tiderun.IMessageHandler<Zservice.WorldLoginNtfEvents.NotifyEnterWorldMessageEvent>
    {
        public void Handle(Zservice.WorldLoginNtfEvents.NotifyEnterWorldMessageEvent message) => handle(message);
    }

    sealed class Handler : IWorldLoginNtfStub
    {
        public int Entered;
        public bool Fails;

        public void NotifyKickOutOff(IStubCall call, NotifyKickOutOffRequest? vRequest) { }

        public void NotifyEnterWorld(IStubCall call, NotifyEnterWorldRequest? vRequest)
        {
            // Counted before the throw, so a failing call shows as entered but not published: (2,
            // 1).
            Entered++;
            if (Fails)
                throw new InvalidOperationException("refused");
        }
    }

    /// <summary>
    /// Offers the message already decoded and no raw data, so the stub has to work from GetCallMsg.
    /// </summary>
    sealed class Call(uint method, IBufferMessage? message) : IStubCall
    {
        public long ConnUuid => 0;
        public ulong GetUuid() => 0;
        public uint GetMethodId() => method;
        public bool IsAutoRecycle() => true;
        public void MarkAutoRecycle() { }
        public ReadOnlySpan<byte> GetCallData() => default;
        public IBufferMessage? GetCallMsg() => message;
        public void OnRent() { }
        public void OnRecycle() { }
        public void Recycle() { }
    }

    /// <summary>Answers every call at once with the prepared reply.</summary>
    sealed class Endpoint : IRpc, ITransfer, IProxyReturn
    {
        /// <summary>
        /// Payload is decoded even when Error is not 0.
        /// </summary>
        public (uint Error, byte[] Payload) Reply;
        public ZRpcError Refusal;
        public ZTransferState State = ZTransferState.Connected;
        public IBufferMessage? Message;
        public uint Method;
        public bool Packed, Disconnected;
        public int Recycled;
        /// <summary>
        /// Filled by ProxyCall and lent out by reference in GetBody. There is one for the whole
        /// endpoint, so calls must not overlap.
        /// </summary>
        ReturnBody body;

        /// <summary>
        /// The proxy asks the transfer for its state and disconnects through it, so both end up in
        /// the fields above.
        /// </summary>
        public ITransfer GetTransfer() => this;
        public ZTransferState GetState() => State;
        public void Disconnect() => Disconnected = true;

        public VeltTask<IProxyReturn> ProxyCall(IProxy pxy, uint methodId, IBufferMessage? msg, bool addToFrame, bool isWaitBack, uint cancelToken)
        {
            (Message, Method, Packed) = (msg, methodId, addToFrame);
            // Fails the test if the proxy does not know the id of its own method.
            Assert.True(((ZProxy)pxy).Unmarshal(methodId, new(Reply.Payload), out body));
            return VeltTask<IProxyReturn>.FromResult(this);
        }

        public ZRpcError ProxyNotify(IProxy pxy, uint methodId, IBufferMessage? pbMsg, bool addToFrame)
        {
            (Message, Method, Packed) = (pbMsg, methodId, addToFrame);
            return Refusal;
        }

        public uint GetStubId() => 0;
        public uint GetCallId() => 1;
        public uint GetErrorId() => Reply.Error;
        public ReadOnlySpan<byte> GetRetData() => Reply.Payload;
        /// <summary>
        /// By reference, so that what the proxy clears in the body is gone for Recycle as well.
        /// </summary>
        public ref ReturnBody GetBody() => ref body;
        public void OnRent() { }
        public void OnRecycle() { }

        /// <summary>
        /// A body that was emptied, or that holds no message, is left alone by the cast.
        /// </summary>
        public void Recycle()
        {
            Recycled++;
            (body.ObjectValue as IBufferMessage)?.Recycle();
        }

        // Nothing below is asked for by proxies.
        public bool IsStopped => throw new NotSupportedException();
        public bool UseFrameUp => throw new NotSupportedException();
        public EchoState EchoState => throw new NotSupportedException();
        public long CurrentUuid => throw new NotSupportedException();
        public object? UserData { get; set; }
        public IProxy? GetProxy(ulong uuid) => throw new NotSupportedException();
        public IProxy? GetLuaProxy(ulong uuid) => throw new NotSupportedException();
        public void AddLuaProxy(IProxy pxy) => throw new NotSupportedException();
        public void AddLuaStub(IStub stub) => throw new NotSupportedException();
        public void Start() => throw new NotSupportedException();
        public void Stop() => throw new NotSupportedException();
        public Orvex.ZRpcUpdateResult Update() => throw new NotSupportedException();
        public void Clear() => throw new NotSupportedException();
        public void OnMessage(Message msg) => throw new NotSupportedException();
        public ZRpcError SendEcho() => throw new NotSupportedException();
        public void ResetEcho() => throw new NotSupportedException();
        public ZRpcError ProxyNotify(IProxy pxy, uint methodId, byte[]? data, uint dataSize, bool addToFrame) => throw new NotSupportedException();
        public VeltTask<IProxyReturn> ProxyCall(IProxy pxy, uint methodId, byte[]? data, uint dataSize, bool addToFrame, bool isWaitBack, uint cancelToken) =>
            throw new NotSupportedException();
        public IRpc GetRpc() => this;
        public ZRpcCodec GetCodec() => throw new NotSupportedException();
        public ITransport? GetTransport() => throw new NotSupportedException();
        public void OnTransportOpened(ITransport tp) => throw new NotSupportedException();
        public void OnTransportClosed(ITransport tp) => throw new NotSupportedException();
        public VeltTask<long> ConnectAsync(string ip, int port, int timeoutMilliSecond, ConnectionType channelType) => throw new NotSupportedException();
    }
}
