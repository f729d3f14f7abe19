/*
 * Speaks the world server's frame format over a plain TCP socket, as a second player without a
 * client. The constructor connects and asks to join with a token; Enter, MoveTo and Send then
 * write further calls. Nothing is received in the background: whoever owns the guest calls Step,
 * which cuts the arrived bytes into frames and passes them to Hear. Hear unpacks frames that hold
 * other frames and brings Others, Heard and Arrivals up to date.
 */
extern alias server;

using System.Buffers.Binary;
using System.Net;
using System.Net.Sockets;
using Google.Protobuf;
using Google.Protobuf.Reflection;
using server::VexorServer;
using server::VexorServer.Net;
using server::Zschema;
using ZstdSharp;
using Peer = server::Zproto;

namespace Client.Tests;

/// <summary>Another player in the same world, who knows only what he hears from the server.</summary>
sealed class Guest : IDisposable
{
    /// <summary>
    /// Length 4, type 2, service 8, eight bytes that Call leaves zero, and method 4 make 26.
    /// </summary>
    const int HeaderSize = 26;
    const ulong Life = 78137501;
    const uint Said = 1;

    readonly Socket socket = new(AddressFamily.InterNetwork, SocketType.Stream, ProtocolType.Tcp) { NoDelay = true };
    /// <summary>
    /// The first count bytes are valid. They may end in a part of a frame that waits for the next
    /// Step, so a whole frame has to fit in here.
    /// </summary>
    readonly byte[] buffer = new byte[1 << 20];
    int count;

    public Guest(LocalServer server, string account)
    {
        socket.Connect(IPAddress.Loopback, server.WorldPort);
        Send("ConnectWorld", new Peer.World.Types.ConnectWorld { VRequest = new() { Token = server.Invite(account).Token } });
    }

    /// <summary>Where the others are.</summary>
    public Dictionary<long, Peer.Vector3> Others { get; } = [];

    /// <summary>Who said what near him.</summary>
    public List<string> Heard { get; } = [];

    /// <summary>How often he was told that he has arrived.</summary>
    public int Arrivals { get; private set; }

    public void Enter() => Send("LoadMapSuccess", new Peer.World.Types.LoadMapSuccess());

    public void MoveTo(float x, float y, float z) => Send("NewMove", new Peer.World.Types.NewMove { Info = new() { CurPos = new() { X = x, Y = y, Z = z } } });

    public void Step()
    {
        // Reads just what has already arrived, so Step does not block when the server is silent.
        while (socket.Available > 0)
        {
            count += socket.Receive(buffer, count, buffer.Length - count, SocketFlags.None);
            ReadOnlySpan<byte> rest = buffer.AsSpan(0, count);
            // TryTake moves rest behind the frame it took and fails on an incomplete one. Of 100
            // bytes with two frames of 40, the last 20 stay.
            while (Frame.TryTake(ref rest, out var frame))
                Hear(frame);
            // The unfinished part moves to the front, where the next Receive appends to it. This
            // comes after Hear, because it overwrites the bytes the frames were cut from.
            rest.CopyTo(buffer);
            count = rest.Length;
        }
    }

    /// <summary>Nothing reaches him any more.</summary>
    public void BreakOff() => socket.Close(0);

    public void Dispose() => socket.Dispose();

    void Hear(Frame frame)
    {
        if (frame.Type == FrameType.Notify && frame.Service == Life)
        {
            // The pattern with var matches whatever was parsed and merely names it; other methods
            // of this service are passed over.
            if (frame.Method == Said && server::Zlife.SaidLine.Parser.ParseFrom(frame.Body) is var line)
                Heard.Add($"{line.Name}: {line.Text}");
        }
        else if (frame.Type == FrameType.Notify)
            Hear(frame.Method, frame.Body.ToArray());
        // The mask drops the highest of the 16 bits, so a FrameDown passes with or without it.
        if (((int)frame.Type & 0x7FFF) != (int)FrameType.FrameDown)
            return;
        using var decompressor = new Decompressor();
        // An exact match means a plain body; with the highest bit set, the body is unpacked with
        // Zstandard first.
        var content = frame.Type == FrameType.FrameDown ? frame.Body : decompressor.Unwrap(frame.Body);
        // The content is a row of whole frames, each heard like one from the socket, even if it
        // holds frames itself.
        while (Frame.TryTake(ref content, out var inner))
            Hear(inner);
    }

    void Hear(uint method, byte[] body)
    {
        if (method == IdOf("WorldNtf", "SyncNearEntities"))
        {
            // Appearances come first, so an entity named in both lists ends up removed.
            var near = Peer.WorldNtf.Types.SyncNearEntities.Parser.ParseFrom(body);
            foreach (var entity in near.Appear)
                Place(entity.Uuid, entity.Attrs);
            foreach (var entity in near.Disappear)
                Others.Remove(entity.Uuid);
        }
        else if (method == IdOf("WorldNtf", "NotifyLoadSceneEnd"))
            Arrivals++;
        else if (method == IdOf("WorldNtf", "SyncNearDeltaInfo"))
            foreach (var delta in Peer.WorldNtf.Types.SyncNearDeltaInfo.Parser.ParseFrom(body).DeltaInfos)
                Place(delta.Uuid, delta.Attrs);
    }

    void Place(long uuid, Peer.AttrCollection attrs)
    {
        // Other attributes may change alone.
        if (attrs.Attrs.FirstOrDefault(a => a.Id == (int)Peer.EAttrType.AttrPos) is { } place)
            Others[uuid] = Peer.Vector3.Parser.ParseFrom(place.RawData);
    }

    public void Send(string method, IMessage request) => socket.Send(Call(Service("World"), method, request));

    /// <summary>
    /// Numbers are written big-endian, and the length counts the header too: a body of 10 bytes
    /// gives a frame of 36 with 36 in its first field.
    /// </summary>
    public static byte[] Call(ServiceDescriptor service, string method, IMessage request)
    {
        var body = request.ToByteArray();
        var frame = new byte[HeaderSize + body.Length];
        BinaryPrimitives.WriteInt32BigEndian(frame, frame.Length);
        BinaryPrimitives.WriteUInt16BigEndian(frame.AsSpan(4), (ushort)FrameType.Call);
        BinaryPrimitives.WriteUInt64BigEndian(frame.AsSpan(6), service.GetOptions().GetExtension(OptionsExtensions.Uuid));
        BinaryPrimitives.WriteUInt32BigEndian(frame.AsSpan(22), IdOf(service, method));
        body.CopyTo(frame, HeaderSize);
        return frame;
    }

    static uint IdOf(string service, string method) => IdOf(Service(service), method);

    /// <summary>
    /// An unknown method name is not found and ends in a null reference, so a misspelt name fails
    /// at once.
    /// </summary>
    static uint IdOf(ServiceDescriptor service, string method) => service.FindMethodByName(method).GetOptions().GetExtension(OptionsExtensions.Id);

    static ServiceDescriptor Service(string name) =>
        server::Zservice.WorldServiceReflection.Descriptor.Services.Concat(server::Zservice.WorldNotifyServiceReflection.Descriptor.Services).Single(s => s.Name == name);
}
