using System.Buffers.Binary;

namespace Weftwright.Logic.Debug;

/// <summary>Cuts the bytes of one connection into packets, and packets into blocks. A packet begins with a marker and its whole length.</summary>
public sealed class PacketProcessor(FixedBlockBufferManager blockBufferManager)
{
    public const int HeaderSize = 8;

    /// <summary>Longer ones are none of ours: nobody reserves what a header demands.</summary>
    public const int LongestPacket = 1 << 20;

    static ReadOnlySpan<byte> Marker => [0x01, 0x54, 0x44, 0x20];

    readonly byte[] header = new byte[HeaderSize];
    byte[] packetBuffer = [];
    int headerPos, packetBufferPos, bodyLength;

    /// <summary>Takes bytes until a packet is complete or there are none left.</summary>
    /// <param name="body">valid until the next call</param>
    /// <exception cref="InvalidDataException">This is no stream of packets, and can be none again.</exception>
    public bool Assemble(ref ReadOnlySpan<byte> received, out ReadOnlySpan<byte> body)
    {
        body = default;
        if (headerPos < HeaderSize)
        {
            headerPos += Move(ref received, header.AsSpan(headerPos));
            if (headerPos < HeaderSize)
                return false;
            Begin();
        }
        packetBufferPos += Move(ref received, packetBuffer.AsSpan(packetBufferPos, bodyLength - packetBufferPos));
        if (packetBufferPos < bodyLength)
            return false;
        headerPos = 0;
        body = packetBuffer.AsSpan(0, bodyLength);
        return true;
    }

    /// <summary>Puts a packet with this body into blocks, which are the sender's until it gives them back.</summary>
    public List<int> Split(ReadOnlySpan<byte> body, out int lastSegmentLength)
    {
        var (length, size) = (body.Length + HeaderSize, blockBufferManager.FixedBlockSize);
        var offsets = new List<int>((length + size - 1) / size);
        Span<byte> head = stackalloc byte[HeaderSize];
        Marker.CopyTo(head);
        BinaryPrimitives.WriteInt32LittleEndian(head[Marker.Length..], length);
        for (lastSegmentLength = size; offsets.Count * size < length;)
        {
            var offset = blockBufferManager.GetBufferOffset();
            if (offset < 0)
            {
                offsets.ForEach(blockBufferManager.FreeBuffer);
                throw new InvalidOperationException("Memory block buffer size is too small.");
            }
            offsets.Add(offset);
            var block = blockBufferManager.Buffer.AsSpan(offset, size);
            lastSegmentLength = 0;
            if (offsets.Count == 1)
            {
                head.CopyTo(block);
                lastSegmentLength = HeaderSize;
            }
            var part = body[..Math.Min(body.Length, size - lastSegmentLength)];
            part.CopyTo(block[lastSegmentLength..]);
            body = body[part.Length..];
            lastSegmentLength += part.Length;
        }
        return offsets;
    }

    void Begin()
    {
        if (!header.AsSpan().StartsWith(Marker))
            throw new InvalidDataException("Packet header is invalid!");
        var length = BinaryPrimitives.ReadInt32LittleEndian(header.AsSpan(Marker.Length));
        if (length is < HeaderSize or > LongestPacket)
            throw new InvalidDataException("Packet length is invalid!");
        (bodyLength, packetBufferPos) = (length - HeaderSize, 0);
        if (packetBuffer.Length < bodyLength)
            packetBuffer = new byte[bodyLength];
    }

    static int Move(ref ReadOnlySpan<byte> from, Span<byte> to)
    {
        var count = Math.Min(from.Length, to.Length);
        from[..count].CopyTo(to);
        from = from[count..];
        return count;
    }
}
