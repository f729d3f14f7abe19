using System.Buffers.Binary;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using System.Text;

namespace Zproto;

/// <summary>Reads protobuf fields from one run of bytes. Everything up to <c>limit</c> lies inside of it.</summary>
public ref struct ParseContext
{
    const int MaxDepth = 100;

    /// <summary>A few bytes that were compressed can stand for millions of empty messages, which take a hundred times the memory.</summary>
    const int MostMessages = 1 << 20;

    readonly ref byte start;
    readonly byte[]? array;
    readonly int arrayOffset;
    int position;
    int limit;
    int depth, entered;
    uint lastTag;

    public ParseContext(ReadOnlySpan<byte> input)
    {
        start = ref MemoryMarshal.GetReference(input);
        limit = input.Length;
    }

    public ParseContext(ReadOnlyMemory<byte> input, ParseOptions options) : this(input.Span)
    {
        if ((options & ParseOptions.TakeBytesSliceIfPossible) != 0 && MemoryMarshal.TryGetArray(input, out var segment))
        {
            array = segment.Array;
            arrayOffset = segment.Offset;
        }
    }

    /// <summary>True when the input, or the message in it that is being read, has no byte left.</summary>
    public readonly bool IsAtEnd => position == limit;

    /// <summary>The next field's tag, or 0 at the end.</summary>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public uint ReadTag()
    {
        if (position == limit)
            return lastTag = 0;
        var tag = (uint)Unsafe.Add(ref start, position);
        if (tag < 0x80)
            position++;
        else
            tag = (uint)ReadLongVarint();
        if (tag >> 3 == 0)
            MalformedMessageException.BadTag();
        return lastTag = tag;
    }

    /// <summary>Goes past the next tag if it is the given one.</summary>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public bool TryReadTag(uint tag)
    {
        if (tag < 0x80)
        {
            if (position == limit || Unsafe.Add(ref start, position) != tag)
                return false;
            position++;
            return true;
        }
        if (limit - position < 2 || Unsafe.Add(ref start, position) != (byte)(tag | 0x80) || Unsafe.Add(ref start, position + 1) != tag >> 7)
            return false;
        position += 2;
        return true;
    }

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public ulong ReadUInt64()
    {
        if (position != limit)
        {
            var first = Unsafe.Add(ref start, position);
            if (first < 0x80)
            {
                position++;
                return first;
            }
        }
        return ReadLongVarint();
    }

    public long ReadInt64() => (long)ReadUInt64();

    public uint ReadUInt32() => (uint)ReadUInt64();

    public int ReadInt32() => (int)ReadUInt64();

    public int ReadSInt32()
    {
        var folded = ReadUInt32();
        return (int)(folded >> 1) ^ -(int)(folded & 1);
    }

    public long ReadSInt64()
    {
        var folded = ReadUInt64();
        return (long)(folded >> 1) ^ -(long)(folded & 1);
    }

    public uint ReadFixed32() => BinaryPrimitives.ReadUInt32LittleEndian(Take(sizeof(uint)));

    public ulong ReadFixed64() => BinaryPrimitives.ReadUInt64LittleEndian(Take(sizeof(ulong)));

    public int ReadSFixed32() => (int)ReadFixed32();

    public long ReadSFixed64() => (long)ReadFixed64();

    public bool ReadBool() => ReadUInt64() != 0;

    public float ReadFloat() => BinaryPrimitives.ReadSingleLittleEndian(Take(sizeof(float)));

    public double ReadDouble() => BinaryPrimitives.ReadDoubleLittleEndian(Take(sizeof(double)));

    public string ReadString() => Encoding.UTF8.GetString(ReadText());

    /// <summary>A text as it travels, in UTF-8.</summary>
    public ReadOnlySpan<byte> ReadText() => Take(ReadLength());

    public ByteString ReadBytes()
    {
        var length = ReadLength();
        if (array == null)
            return ByteString.CopyFrom(Take(length));
        position += length;
        return ByteString.Slice(array, arrayOffset + position - length, length);
    }

    /// <summary>Merges the next length-delimited message into the given one.</summary>
    public void ReadMessage<T>(T message) where T : class, IBufferMessage
    {
        var outer = Enter();
        message.InternalMergeFrom(ref this);
        Leave(outer);
    }

    public void ReadMessage<T>(IMergeWriteProcessor<T> processor, ref T value) where T : struct
    {
        var outer = Enter();
        processor.InternalMergeFrom(ref this, ref value);
        Leave(outer);
    }

    /// <summary>Begins a length-delimited run of fields or values; the result goes to <see cref="Leave"/>.</summary>
    public int Enter()
    {
        var length = ReadLength();
        if (depth == MaxDepth)
            MalformedMessageException.TooDeep();
        if (++entered > MostMessages)
            MalformedMessageException.TooMany();
        depth++;
        var outer = limit;
        limit = position + length;
        return outer;
    }

    public void Leave(int outer)
    {
        if (position != limit)
            MalformedMessageException.Truncated();
        depth--;
        limit = outer;
    }

    /// <summary>Bytes that are left of the current message.</summary>
    internal readonly int Remaining => limit - position;

    internal readonly uint LastTag => lastTag;

    /// <summary>Goes past the field whose tag was read last.</summary>
    public void SkipLastField() => Skip(lastTag);

    void Skip(uint tag)
    {
        switch (tag & 7)
        {
            case 0:
                ReadUInt64();
                break;
            case 1:
                Take(8);
                break;
            case 2:
                Take(ReadLength());
                break;
            case 3:
                SkipGroup(tag >> 3);
                break;
            case 5:
                Take(4);
                break;
            default:
                MalformedMessageException.BadTag();
                break;
        }
    }

    void SkipGroup(uint field)
    {
        if (depth == MaxDepth)
            MalformedMessageException.TooDeep();
        depth++;
        uint tag;
        while ((tag = ReadTag()) != (field << 3 | 4))
        {
            if (tag == 0)
                MalformedMessageException.Truncated();
            Skip(tag);
        }
        depth--;
    }

    int ReadLength()
    {
        var length = (int)ReadUInt64();
        if (length < 0)
            MalformedMessageException.NegativeSize();
        if (length > limit - position)
            MalformedMessageException.Truncated();
        return length;
    }

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    ReadOnlySpan<byte> Take(int length)
    {
        if (limit - position < length)
            MalformedMessageException.Truncated();
        var result = MemoryMarshal.CreateReadOnlySpan(ref Unsafe.Add(ref start, position), length);
        position += length;
        return result;
    }

    [MethodImpl(MethodImplOptions.NoInlining)]
    ulong ReadLongVarint()
    {
        var result = 0ul;
        // A local place stays in a register.
        var place = position;
        for (var shift = 0; shift < 70; shift += 7)
        {
            if (place == limit)
                MalformedMessageException.Truncated();
            var next = Unsafe.Add(ref start, place++);
            result |= (ulong)(next & 0x7F) << shift;
            if (next < 0x80)
            {
                position = place;
                return result;
            }
        }
        MalformedMessageException.BadVarint();
        return 0;
    }
}
