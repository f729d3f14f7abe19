using System.Buffers.Binary;

namespace VexorServer.Net;

/// <summary>A message of the protocol as it lies in a buffer. Numbers are in network order; the first is the frame's length.</summary>
public readonly ref struct Frame(ReadOnlySpan<byte> bytes)
{
    public const int LeastSize = 6, MostSize = 1 << 20;

    const ushort Compressed = 0x8000;

    readonly ReadOnlySpan<byte> bytes = bytes;

    public FrameType Type => (FrameType)BinaryPrimitives.ReadUInt16BigEndian(bytes[4..]);

    public uint Sequence => Number(6);

    public ulong Service => BinaryPrimitives.ReadUInt64BigEndian(bytes[6..]);

    /// <summary>0 for a notification.</summary>
    public uint CallId => Type == FrameType.Call ? Number(18) : 0;

    public uint Method => Number(Type == FrameType.Call ? 22 : 18);

    public ReadOnlySpan<byte> Body => bytes[(Type switch { FrameType.Call => 26, FrameType.Notify => 22, _ => 10 })..];

    /// <summary>Cuts the first frame off the bytes; false when it is not whole yet.</summary>
    public static bool TryTake(ref ReadOnlySpan<byte> from, out Frame frame)
    {
        frame = default;
        if (from.Length < LeastSize)
            return false;
        var size = BinaryPrimitives.ReadUInt32BigEndian(from);
        if (size is < LeastSize or > MostSize)
            throw new InvalidDataException($"A frame of {size} bytes");
        if (from.Length < size)
            return false;
        frame = new(from[..(int)size]);
        from = from[(int)size..];
        return true;
    }

    public static byte[] Echo() => Write(FrameType.Echo, 0, []);

    /// <summary>Acknowledges frames, asks for them again, or ends the session with a code.</summary>
    public static byte[] Numbered(FrameType type, uint number)
    {
        var frame = Write(type, 4, []);
        BinaryPrimitives.WriteUInt32BigEndian(frame.AsSpan(6), number);
        return frame;
    }

    public static byte[] Notify(ulong service, uint method, ReadOnlySpan<byte> body)
    {
        var frame = Write(FrameType.Notify, 16, body);
        BinaryPrimitives.WriteUInt64BigEndian(frame.AsSpan(6), service);
        BinaryPrimitives.WriteUInt32BigEndian(frame.AsSpan(14), StubId);
        BinaryPrimitives.WriteUInt32BigEndian(frame.AsSpan(18), method);
        return frame;
    }

    public static byte[] Return(uint callId, uint error, ReadOnlySpan<byte> body)
    {
        var frame = Write(FrameType.Return, 12, body);
        BinaryPrimitives.WriteUInt32BigEndian(frame.AsSpan(6), StubId);
        BinaryPrimitives.WriteUInt32BigEndian(frame.AsSpan(10), callId);
        BinaryPrimitives.WriteUInt32BigEndian(frame.AsSpan(14), error);
        return frame;
    }

    /// <summary>Other frames back to back, which may be compressed together.</summary>
    public static byte[] Down(uint sequence, ReadOnlySpan<byte> content, bool compressed)
    {
        var frame = Write(FrameType.FrameDown | (compressed ? (FrameType)Compressed : 0), 4, content);
        BinaryPrimitives.WriteUInt32BigEndian(frame.AsSpan(6), sequence);
        return frame;
    }

    /// <summary>The server has one object for each service.</summary>
    const uint StubId = 1;

    uint Number(int at) => BinaryPrimitives.ReadUInt32BigEndian(bytes[at..]);

    static byte[] Write(FrameType type, int headerSize, ReadOnlySpan<byte> body)
    {
        var frame = new byte[LeastSize + headerSize + body.Length];
        BinaryPrimitives.WriteInt32BigEndian(frame, frame.Length);
        BinaryPrimitives.WriteUInt16BigEndian(frame.AsSpan(4), (ushort)type);
        body.CopyTo(frame.AsSpan(LeastSize + headerSize));
        return frame;
    }
}
