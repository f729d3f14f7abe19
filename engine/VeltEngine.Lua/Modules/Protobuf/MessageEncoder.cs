/*
 * Turns a table into the bytes of a Protobuf message, guided by its descriptor. Encode looks up
 * each field by name and hands the value, on top of the stack, to WriteField, WriteItems or
 * WriteMap. These write the tag and let WriteValue write the content, which calls Encode again for
 * nested messages. Nested messages, packed lists and map entries are built in buffers of their
 * own, because their length must precede them.
 */
using System.Buffers;
using System.Buffers.Binary;
using Google.Protobuf.Reflection;

namespace VeltEngine.Lua.Modules;

/// <summary>Tables to encoded messages. Fields that the table lacks are not sent.</summary>
static class MessageEncoder
{
    const int DeepestLevel = 100;

    public static ReadOnlySpan<byte> Encode(LuaStack stack, int table, MessageDescriptor type, int depth = 0)
    {
        if (depth > DeepestLevel)
            throw new ArgumentException("the table is too deep, or contains itself");
        if (stack.KindOf(table) != LuaKind.Table)
            throw stack.Mismatch(table, $"table for '{type.Name}'");
        stack.Reserve(12);
        // The pushes below would shift a relative index, and nested messages are passed as -1.
        table = stack.Absolute(table);
        var output = new ArrayBufferWriter<byte>();
        foreach (var field in type.Fields.InFieldNumberOrder())
        {
            // GetField pushes a value even when it is nil, so the Pop after it runs in either
            // case.
            if (stack.GetField(table, field.Name) != LuaKind.Nil)
            {
                if (field.IsMap)
                    WriteMap(stack, field, output, depth);
                else if (field.IsRepeated)
                    WriteItems(stack, field, output, depth);
                else
                    WriteField(stack, field, output, depth);
            }
            stack.Pop();
        }
        // The span stays valid after the return: it refers to the array of this call's own buffer,
        // which nothing writes to again.
        return output.WrittenSpan;
    }

    static void WriteField(LuaStack stack, FieldDescriptor field, ArrayBufferWriter<byte> output, int depth)
    {
        // The tag holds the field number above the three bits of the wire kind: field 2 with kind
        // 2 is 2 << 3 | 2 = 18.
        Varint(output, (ulong)field.FieldNumber << 3 | (uint)WireKinds.Of(field.FieldType));
        WriteValue(stack, field, output, depth);
    }

    static void WriteItems(LuaStack stack, FieldDescriptor field, ArrayBufferWriter<byte> output, int depth)
    {
        // Without a packed buffer each item is written with its own tag, as text, bytes and
        // messages need, since they have lengths of their own.
        var packed = field.IsPacked && WireKinds.Of(field.FieldType) != WireKind.Length ? new ArrayBufferWriter<byte>() : null;
        var list = stack.Count;
        var count = stack.KindOf(list) == LuaKind.Table ? stack.Length(list) : throw stack.Mismatch(list, $"list for '{field.Name}'");
        for (var i = 1; i <= count; i++)
        {
            stack.GetItem(list, i);
            if (packed != null)
                WriteValue(stack, field, packed, depth);
            else
                WriteField(stack, field, output, depth);
            stack.Pop();
        }
        // An empty list sends nothing, not even a tag.
        if (packed is { WrittenCount: > 0 })
        {
            Varint(output, (ulong)field.FieldNumber << 3 | (uint)WireKind.Length);
            Bytes(output, packed.WrittenSpan);
        }
    }

    /// <summary>
    /// Sends each pair as a separate message under the map's field number, with the key as field 1
    /// and the value as field 2.
    /// </summary>
    static void WriteMap(LuaStack stack, FieldDescriptor field, ArrayBufferWriter<byte> output, int depth)
    {
        var map = stack.Count;
        if (stack.KindOf(map) != LuaKind.Table)
            throw stack.Mismatch(map, $"table for '{field.Name}'");
        for (stack.PushNil(); stack.Next(map); stack.Pop())
        {
            var entry = new ArrayBufferWriter<byte>();
            // WriteField takes the value on top. The copy also protects the key itself, because
            // reading a number as text would change it and break the walk.
            stack.CopyToTop(-2);
            WriteField(stack, field.MessageType.FindFieldByNumber(1), entry, depth + 1);
            // Removes the copy, which brings the pair's value back on top.
            stack.Pop();
            WriteField(stack, field.MessageType.FindFieldByNumber(2), entry, depth + 1);
            Varint(output, (ulong)field.FieldNumber << 3 | (uint)WireKind.Length);
            Bytes(output, entry.WrittenSpan);
        }
    }

    /// <summary>The value on top.</summary>
    static void WriteValue(LuaStack stack, FieldDescriptor field, ArrayBufferWriter<byte> output, int depth)
    {
        switch (field.FieldType)
        {
            case FieldType.Double: Fixed64(output, BitConverter.DoubleToUInt64Bits(stack.Read<double>(-1))); break;
            case FieldType.Float: Fixed32(output, BitConverter.SingleToUInt32Bits(stack.Read<float>(-1))); break;
            case FieldType.Fixed64 or FieldType.SFixed64: Fixed64(output, stack.Read<ulong>(-1)); break;
            case FieldType.Fixed32 or FieldType.SFixed32: Fixed32(output, stack.Read<uint>(-1)); break;
            case FieldType.UInt32: Varint(output, stack.Read<uint>(-1)); break;
            case FieldType.SInt32 or FieldType.SInt64: Varint(output, Fold(stack.Read<long>(-1))); break;
            case FieldType.Bool: Varint(output, stack.Read<bool>(-1) ? 1u : 0u); break;
            case FieldType.String or FieldType.Bytes: Bytes(output, stack.ReadBytes(-1)); break;
            // The nested message is encoded completely before its length is written.
            case FieldType.Message: Bytes(output, Encode(stack, -1, field.MessageType, depth + 1)); break;
            // Int32, Int64, UInt64 and Enum end up here and are written from 64 bits.
            default: Varint(output, stack.Read<ulong>(-1)); break;
        }
    }

    /// <summary>
    /// Zigzag form, the reverse of the decoder's Unfold: -2 gives -4 ^ -1 = 3, and 2 gives 4 ^ 0 =
    /// 4, so small numbers of either sign stay short.
    /// </summary>
    static ulong Fold(long value) => (ulong)(value << 1 ^ value >> 63);

    /// <summary>
    /// Writes seven bits a byte, the lowest first, with the high bit set while more follow: 300
    /// becomes AC 02. Zero still takes one byte.
    /// </summary>
    static void Varint(ArrayBufferWriter<byte> output, ulong value)
    {
        // 64 bits in groups of seven need at most ten bytes.
        var span = output.GetSpan(10);
        var count = 0;
        for (; value >= 0x80; value >>= 7)
            span[count++] = (byte)(value | 0x80);
        span[count++] = (byte)value;
        output.Advance(count);
    }

    /// <summary>
    /// The length comes first, so that a reader knows where the bytes end.
    /// </summary>
    static void Bytes(ArrayBufferWriter<byte> output, ReadOnlySpan<byte> bytes)
    {
        Varint(output, (ulong)bytes.Length);
        output.Write(bytes);
    }

    static void Fixed64(ArrayBufferWriter<byte> output, ulong value)
    {
        BinaryPrimitives.WriteUInt64LittleEndian(output.GetSpan(8), value);
        // GetSpan only lends the space; Advance makes the written bytes count.
        output.Advance(8);
    }

    static void Fixed32(ArrayBufferWriter<byte> output, uint value)
    {
        BinaryPrimitives.WriteUInt32LittleEndian(output.GetSpan(4), value);
        output.Advance(4);
    }
}
