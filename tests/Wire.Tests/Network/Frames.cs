/*
 * Builds frames for the tests and reads numbers, types and neighbouring frames out of raw bytes. A
 * frame is a four-byte size that includes itself, a two-byte type and the content, all numbers in
 * big-endian order. Notify, Return and Down fix the content for their type and leave the rest to
 * Of.
 */
using System.Buffers.Binary;
using Quilmet.ZRpc;

namespace Wire.Tests;

/// <summary>Frames of the protocol, put together by hand.</summary>
static class Frames
{
    public const ulong Service = 0x0102030405060708;

    /// <summary>Numbers follow each other in network byte order.</summary>
    public static byte[] Of(MsgType type, params object[] content)
    {
        var bytes = new List<byte>();
        Add(bytes, (ushort)type);
        foreach (var part in content)
            Add(bytes, part);
        // For FrameDown with one uint the content is 2 + 4 bytes, so the size says 10.
        return [.. Big((uint)bytes.Count + 4), .. bytes];
    }

    public static byte[] Notify(uint method, params byte[] body) => Of(MsgType.Notify, Service, 1u, method, body);

    /// <summary>
    /// The call id lies at offset 10, the error at 14 and the body at 18.
    /// </summary>
    public static byte[] Return(uint callId, uint error, params byte[] body) => Of(MsgType.Return, 77u, callId, error, body);

    /// <summary>
    /// The inner frames are complete, each with its own size, and start at offset 10.
    /// </summary>
    public static byte[] Down(uint sequence, params byte[][] inner) => Of(MsgType.FrameDown, sequence, inner.SelectMany(f => f).ToArray());

    public static MsgType TypeOf(ReadOnlySpan<byte> frame) => (MsgType)BinaryPrimitives.ReadUInt16BigEndian(frame[4..]);

    public static uint Number(ReadOnlySpan<byte> frame, int offset) => BinaryPrimitives.ReadUInt32BigEndian(frame[offset..]);

    /// <summary>The frames that lie back to back in these bytes.</summary>
    public static IEnumerable<byte[]> Split(byte[] bytes, int offset = 0)
    {
        for (int size; offset < bytes.Length; offset += size)
        {
            // The bytes must end with a whole frame, or the range throws.
            size = (int)Number(bytes, offset);
            yield return bytes[offset..(offset + size)];
        }
    }

    static byte[] Big(uint value) => [(byte)(value >> 24), (byte)(value >> 16), (byte)(value >> 8), (byte)value];

    static void Add(List<byte> bytes, object part)
    {
        switch (part)
        {
            case ushort value:
                bytes.AddRange([(byte)(value >> 8), (byte)value]);
                break;
            case uint value:
                bytes.AddRange(Big(value));
                break;
            case ulong value:
                bytes.AddRange([.. Big((uint)(value >> 32)), .. Big((uint)value)]);
                break;
            default:
                // Parts of another type, such as an int, fail at this cast, hence the 1u in
                // callers.
                bytes.AddRange((byte[])part);
                break;
        }
    }
}
