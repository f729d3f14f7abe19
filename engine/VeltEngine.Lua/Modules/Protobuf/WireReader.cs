/*
 * Cuts protobuf wire values off the front of a span: the reads end in Take, which checks the
 * length, returns the piece and moves on. Callers read a tag with Varint and then choose the
 * matching read or Skip. Pass the struct by reference, since a copy advances on its own.
 */
using System.Buffers.Binary;

namespace VeltEngine.Lua.Modules;

/// <summary>The values of an encoded message, one after another. It throws at the end of broken data.</summary>
ref struct WireReader(ReadOnlySpan<byte> bytes)
{
    ReadOnlySpan<byte> rest = bytes;

    public readonly bool IsAtEnd => rest.IsEmpty;

    public ulong Varint()
    {
        ulong value = 0;
        // Seven bits a byte, lowest first: 0xAC 0x02 gives 0x2C + (2 << 7) = 300. A tenth byte
        // that still has its high bit set ends in the exception.
        for (var shift = 0; shift < 64; shift += 7)
        {
            var next = Take(1)[0];
            value |= (ulong)(next & 0x7F) << shift;
            if (next < 0x80)
                return value;
        }
        throw new InvalidDataException("the message has a broken number");
    }

    public ulong Fixed64() => BinaryPrimitives.ReadUInt64LittleEndian(Take(8));

    public uint Fixed32() => BinaryPrimitives.ReadUInt32LittleEndian(Take(4));

    public ReadOnlySpan<byte> Bytes() => Take(Varint());

    public void Skip(WireKind kind)
    {
        switch (kind)
        {
            case WireKind.Varint: Varint(); break;
            case WireKind.Fixed64: Take(8); break;
            case WireKind.Fixed32: Take(4); break;
            case WireKind.Length: Bytes(); break;
            default: throw new InvalidDataException("the message has a field of unknown form");
        }
    }

    ReadOnlySpan<byte> Take(ulong count)
    {
        // Compared as ulong before the casts, so a huge length cannot wrap to a small or negative
        // int.
        if (count > (ulong)rest.Length)
            throw new InvalidDataException("the message ends too early");
        var taken = rest[..(int)count];
        rest = rest[(int)count..];
        return taken;
    }
}
