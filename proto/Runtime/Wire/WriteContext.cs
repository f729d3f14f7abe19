/*
 * Encodes protobuf values one after another into the caller's span and moves Position past each.
 * Tags, lengths and integers of varying width end in the loop of WriteUInt64, while fixed-width
 * numbers are stored little-endian. Strings, bytes and messages put their length in bytes before
 * their content. The span does not grow, so a value that does not fit throws.
 */
using System.Buffers.Binary;
using System.Runtime.CompilerServices;
using System.Text;

namespace Zproto;

/// <summary>Writes protobuf fields into a buffer that holds the whole message; its size is known beforehand.</summary>
public ref struct WriteContext(Span<byte> output)
{
    readonly Span<byte> output = output;

    /// <summary>Number of bytes written.</summary>
    public int Position { get; private set; }

    public void WriteTag(uint tag) => WriteUInt64(tag);

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public void WriteUInt64(ulong value)
    {
        // Seven bits go into each byte, lowest first, with the top bit set while more follow: 300
        // becomes AC 02, and 0 still takes one byte.
        while (value >= 0x80)
        {
            output[Position++] = (byte)(value | 0x80);
            value >>= 7;
        }
        output[Position++] = (byte)value;
    }

    public void WriteInt64(long value) => WriteUInt64((ulong)value);

    public void WriteUInt32(uint value) => WriteUInt64(value);

    /// <summary>
    /// The cast extends the sign to 64 bits, so a negative number takes ten bytes: -1 is nine times
    /// FF, then 01.
    /// </summary>
    public void WriteInt32(int value) => WriteUInt64((ulong)value);

    public void WriteSInt32(int value) => WriteUInt32(WireSize.Fold(value));

    public void WriteSInt64(long value) => WriteUInt64(WireSize.Fold(value));

    public void WriteFixed32(uint value)
    {
        BinaryPrimitives.WriteUInt32LittleEndian(output[Position..], value);
        Position += sizeof(uint);
    }

    public void WriteFixed64(ulong value)
    {
        BinaryPrimitives.WriteUInt64LittleEndian(output[Position..], value);
        Position += sizeof(ulong);
    }

    public void WriteSFixed32(int value) => WriteFixed32((uint)value);

    public void WriteSFixed64(long value) => WriteFixed64((ulong)value);

    public void WriteBool(bool value) => output[Position++] = value ? (byte)1 : (byte)0;

    public void WriteFloat(float value)
    {
        BinaryPrimitives.WriteSingleLittleEndian(output[Position..], value);
        Position += sizeof(float);
    }

    public void WriteDouble(double value)
    {
        BinaryPrimitives.WriteDoubleLittleEndian(output[Position..], value);
        Position += sizeof(double);
    }

    public void WriteString(string? value)
    {
        value ??= "";
        WriteUInt32((uint)Encoding.UTF8.GetByteCount(value));
        Position += Encoding.UTF8.GetBytes(value, output[Position..]);
    }

    public void WriteBytes(ByteString value)
    {
        WriteUInt32((uint)value.Length);
        value.Span.CopyTo(output[Position..]);
        Position += value.Length;
    }

    /// <summary>Writes the message's size and its fields.</summary>
    public void WriteMessage(IBufferMessage message)
    {
        // The size goes out before the fields, so CalculateSize must match exactly what
        // InternalWriteTo then writes.
        WriteUInt32((uint)message.CalculateSize());
        // By ref, so that Position moves on here too; after a copy, the next field would overwrite
        // the message.
        message.InternalWriteTo(ref this);
    }

    public void WriteMessage<T>(IMergeWriteProcessor<T> processor, ref readonly T value) where T : struct
    {
        WriteUInt32((uint)processor.CalculateSize(in value));
        processor.InternalWriteTo(ref this, in value);
    }
}
