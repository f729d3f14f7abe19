using System.Runtime.InteropServices;

namespace Nimbra;

/// <summary>Writes values as the library reads them: the highest byte first, lengths before what they count.</summary>
public sealed class LudrinBufferWriter
{
    byte[] buffer = new byte[128];
    int length;

    public void Write(bool value) => Write(value ? (byte)1 : (byte)0);
    public void Write(byte value) => Put(value);
    public void Write(short value) => Put(ByteConverter.ReverseEndian(value));
    public void Write(int value) => Put(ByteConverter.ReverseEndian(value));
    public void Write(long value) => Put(ByteConverter.ReverseEndian(value));
    public void Write(string? value) => Write(ByteConverter.String2Bytes(value));
    public void Write(byte[]? value) => Write(value, value?.Length ?? 0);

    public void Write(byte[]? value, int count)
    {
        Write(count);
        Reserve(count);
        value?.AsSpan(0, count).CopyTo(buffer.AsSpan(length));
        length += count;
    }

    public void Write(LudrinBufferBase? record)
    {
        record?.BeforeEncode(this);
        record?.WriteTo(this);
    }

    /// <summary>Of unknown kind. Numbers without a sign take the next wider one.</summary>
    public void Write(object? value)
    {
        switch (value)
        {
            case bool flag: Write(flag); break;
            case byte small: Write(small); break;
            case short number: Write(number); break;
            case ushort number: Write((int)number); break;
            case int number: Write(number); break;
            case Enum member: Write(Convert.ToInt32(member)); break;
            case uint number: Write((long)number); break;
            case long number: Write(number); break;
            case ulong number: Write((long)number); break;
            case string text: Write(text); break;
            case byte[] bytes: Write(bytes); break;
            case LudrinBufferBase record: Write(record); break;
            default: throw new NotSupportedException($"write object error: unsupport type. {value?.GetType()}");
        }
    }

    public void Reserve(int needed)
    {
        if (buffer.Length - length < needed)
            Array.Resize(ref buffer, (buffer.Length + needed) * 2);
    }

    public byte[] GetBufferData() => buffer[..length];

    void Put<T>(T value) where T : unmanaged
    {
        var bytes = MemoryMarshal.AsBytes(new ReadOnlySpan<T>(in value));
        Reserve(bytes.Length);
        bytes.CopyTo(buffer.AsSpan(length));
        length += bytes.Length;
    }
}
