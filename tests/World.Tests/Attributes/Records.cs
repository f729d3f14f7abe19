/*
 * Builds attribute collections, and the bytes inside them, in protobuf's wire form for tests to
 * parse.
 */
using Zproto;

namespace World.Tests.Attributes;

/// <summary>What a server sends.</summary>
static class Records
{
    public static AttrCollection Of(params ReadOnlySpan<(EAttrType Type, byte[] Data)> records)
    {
        var collection = AttrCollection.Rent();
        foreach (var (type, data) in records)
        {
            var record = Attr.Rent();
            (record.Id, record.RawData) = ((int)type, ByteString.CopyFrom(data));
            collection.Attrs.Add(record);
        }
        return collection;
    }

    public static byte[] Number(long value)
    {
        // Seven bits a byte, lowest first, with the top bit set while more follow: 300 becomes
        // 0xAC, 0x02. The unsigned shift lets negative numbers end, after ten bytes.
        var data = new List<byte>();
        for (; (ulong)value > 0x7F; value = (long)((ulong)value >> 7))
            data.Add((byte)(value | 0x80));
        return [.. data, (byte)value];
    }

    /// <summary>
    /// Each float follows a tag byte, for fields 1, 2 and 3.
    /// </summary>
    public static byte[] Place(float x, float y, float z) => [0x0D, .. BitConverter.GetBytes(x), 0x15, .. BitConverter.GetBytes(y), 0x1D, .. BitConverter.GetBytes(z)];
}
