using System.Runtime.InteropServices;
using System.Text;

namespace Nimbra;

/// <summary>Reads what <see cref="LudrinBufferWriter"/> writes. At the end of the buffer values stay as they are.</summary>
public sealed class LudrinBufferReader(byte[]? bytes)
{
    readonly byte[]? buffer = bytes;
    int position;

    public int BufferLength => buffer?.Length ?? 0;

    bool IsOver => position >= BufferLength;

    public void Read(ref bool value) => value = !IsOver && Take<byte>() != 0;

    public byte Read(ref byte value) => IsOver ? (byte)0 : value = Take<byte>();

    public byte[]? Read(ref byte[]? value)
    {
        if (IsOver)
            return null;
        var count = ByteConverter.ReverseEndian(Take<int>());
        if (count < 1)
            return value = null;
        value = buffer.AsSpan(position, count).ToArray();
        position += count;
        return value;
    }

    public void Read(ref short value) => value = IsOver ? value : ByteConverter.ReverseEndian(Take<short>());
    public void Read(ref ushort value) => value = IsOver ? value : ByteConverter.ReverseEndian(Take<ushort>());
    public void Read(ref int value) => value = IsOver ? value : ByteConverter.ReverseEndian(Take<int>());
    public void Read(ref uint value) => value = IsOver ? value : ByteConverter.ReverseEndian(Take<uint>());
    public void Read(ref long value) => value = IsOver ? value : ByteConverter.ReverseEndian(Take<long>());
    public void Read(ref ulong value) => value = IsOver ? value : ByteConverter.ReverseEndian(Take<ulong>());

    public string? Read(ref string? value)
    {
        byte[]? text = null;
        return Read(ref text) == null ? null : value = Encoding.UTF8.GetString(text!);
    }

    public LudrinBufferBase? Read(ref LudrinBufferBase? record)
    {
        record?.BeforeDecode(this);
        record?.ReadFrom(this);
        return record;
    }

    /// <summary>Of a kind that the caller's type tells.</summary>
    public void Read<T>(ref T value)
    {
        object? read = value;
        switch (typeof(T))
        {
            case var type when type == typeof(bool): Unbox<bool>(ref read, Read); break;
            case var type when type == typeof(byte): Unbox(ref read, (ref byte number) => Read(ref number)); break;
            case var type when type == typeof(short): Unbox<short>(ref read, Read); break;
            case var type when type == typeof(ushort): Unbox<ushort>(ref read, Read); break;
            case var type when type == typeof(int): Unbox<int>(ref read, Read); break;
            case var type when type == typeof(uint): Unbox<uint>(ref read, Read); break;
            case var type when type == typeof(long): Unbox<long>(ref read, Read); break;
            case var type when type == typeof(ulong): Unbox<ulong>(ref read, Read); break;
            case { IsEnum: true } type:
                var member = Convert.ToInt32(value);
                Read(ref member);
                read = Enum.ToObject(type, member);
                break;
            case var type when type == typeof(string):
                var text = (string?)read;
                Read(ref text);
                read = text;
                break;
            case var type when type == typeof(byte[]):
                var bytes = (byte[]?)read;
                Read(ref bytes);
                read = bytes;
                break;
            case var type when type.IsAssignableTo(typeof(LudrinBufferBase)):
                var record = (LudrinBufferBase?)read;
                Read(ref record);
                break;
            default: throw new NotSupportedException($"read object error: unsupport type: {typeof(T)}");
        }
        value = (T)read!;
    }

    delegate void Reading<T>(ref T value);

    static void Unbox<T>(ref object? boxed, Reading<T> read)
    {
        var value = (T)boxed!;
        read(ref value);
        boxed = value;
    }

    T Take<T>() where T : unmanaged
    {
        var value = MemoryMarshal.Read<T>(buffer.AsSpan(position));
        position += Marshal.SizeOf<T>();
        return value;
    }
}
