using System.Buffers.Binary;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using System.Text;

namespace Orvex.Utility;

/// <summary>
/// Reads the servers' tagged blobs: every value is followed by a check tag, so that a reader that lost its place stops
/// at the next value.
/// </summary>
public ref struct ZBlobReader
{
    const uint Tag = 0xDEADBEEF;

    readonly ReadOnlySpan<byte> _buffer;

    /// <summary>Position of the next value in the buffer; setting it seeks.</summary>
    public int Offset;

    /// <summary>For readers of nested records: where the one that encloses the next has its end.</summary>
    public int End;

    /// <summary>For readers that log the buffer when it is damaged: whether that has happened.</summary>
    public bool Dumped;

    public ZBlobReader(ReadOnlySpan<byte> buffer)
    {
        _buffer = buffer;
        End = buffer.Length;
    }

    public unsafe ZBlobReader(nint pointer, int offset, int bufferSize)
    {
        _buffer = new((void*)pointer, bufferSize);
        Offset = offset;
        End = bufferSize;
    }

    public readonly ReadOnlySpan<byte> Buffer => _buffer;

    /// <summary>Number of bytes not yet read.</summary>
    public readonly int Count => _buffer.Length - Offset;

    public byte ReadByte() => Read<byte>();

    public sbyte ReadSByte() => Read<sbyte>();

    public bool ReadBoolean() => Read<byte>() != 0;

    public short ReadInt16() => Read<short>();

    public ushort ReadUInt16() => Read<ushort>();

    public int ReadInt32() => Read<int>();

    public uint ReadUInt32() => Read<uint>();

    public long ReadInt64() => Read<long>();

    public ulong ReadUInt64() => Read<ulong>();

    public float ReadSingle() => Read<float>();

    public double ReadDouble() => Read<double>();

    /// <summary>A view of the next bytes; it lives as long as the buffer.</summary>
    public ReadOnlySpan<byte> ReadBytes(int count)
    {
        ArgumentOutOfRangeException.ThrowIfNegative(count);
        var bytes = Take(count);
        Check();
        return bytes;
    }

    public string ReadString()
    {
        var length = ReadInt32();
        if ((uint)length > (uint)Count)
            throw new ArgumentOutOfRangeException(nameof(length), length, "the text does not lie inside the buffer");
        return Encoding.UTF8.GetString(ReadBytes(length));
    }

    /// <summary>Reads one check tag.</summary>
    public void Check()
    {
        var tag = BinaryPrimitives.ReadUInt32LittleEndian(Take(sizeof(uint)));
        if (tag != Tag)
            throw new InvalidOperationException($"Invalid tag:{tag}");
    }

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    T Read<T>() where T : unmanaged
    {
        var value = MemoryMarshal.Read<T>(Take(Unsafe.SizeOf<T>()));
        Check();
        return value;
    }

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    ReadOnlySpan<byte> Take(int size)
    {
        ZBlobReaderApi.CheckRange(_buffer.Length, Offset, size);
        var bytes = _buffer.Slice(Offset, size);
        Offset += size;
        return bytes;
    }
}
