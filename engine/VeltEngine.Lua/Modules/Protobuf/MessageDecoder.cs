/*
 * Turns the bytes of a Protobuf message into a table, guided by its descriptor. Decode pushes a
 * table, fills in the defaults and then stores the fields in the order they come; ReadValue calls
 * it again for nested messages and ReadEntry for map entries. The WireReader is passed by
 * reference because each read moves it on. Every Decode leaves exactly one new table on top.
 */
using Google.Protobuf.Reflection;

namespace VeltEngine.Lua.Modules;

/// <summary>Encoded messages to tables. Fields that were not sent have their default, messages among them are missing.</summary>
static class MessageDecoder
{
    const int DeepestLevel = 100;

    public static void Decode(LuaStack stack, MessageDescriptor type, ReadOnlySpan<byte> bytes, int depth = 0)
    {
        // Map entries count as a level of their own, since they are decoded as messages.
        if (depth > DeepestLevel)
            throw new InvalidDataException("the message is too deep");
        stack.Reserve(12);
        stack.NewTable(0, type.Fields.InDeclarationOrder().Count);
        // The new table is on top, so the count is its absolute index, which stays valid while
        // more is pushed.
        var message = stack.Count;
        // Defaults come first so that sent values replace them, and because ReadItems and
        // ReadEntry need the tables of repeated fields to exist.
        foreach (var field in type.Fields.InDeclarationOrder())
            PushDefault(stack, message, field);

        var reader = new WireReader(bytes);
        while (!reader.IsAtEnd)
        {
            var tag = reader.Varint();
            // The low three bits are the wire kind and the rest is the field number: a tag of 18
            // is field 2 with kind 2.
            var kind = (WireKind)(tag & 7);
            var field = type.FindFieldByNumber((int)(tag >> 3));
            // Fields the descriptor does not know are skipped, so messages with additional fields
            // can still be read.
            if (field == null)
                reader.Skip(kind);
            else if (field.IsMap)
                ReadEntry(stack, message, field, reader.Bytes(), depth);
            else if (field.IsRepeated)
                ReadItems(stack, message, field, kind, ref reader, depth);
            else
            {
                Expect(field, kind);
                ReadValue(stack, field, ref reader, depth);
                stack.SetField(message, field.Name);
            }
        }
    }

    static void PushDefault(LuaStack stack, int message, FieldDescriptor field)
    {
        if (field.IsRepeated)
            stack.NewTable();
        else if (field.HasPresence)
            return;
        else if (field.FieldType is FieldType.String or FieldType.Bytes)
            stack.PushBytes([]);
        else if (field.FieldType == FieldType.Bool)
            stack.Push(false);
        else if (field.FieldType is FieldType.Double or FieldType.Float)
            stack.Push(0.0);
        else
            stack.Push(0);
        stack.SetField(message, field.Name);
    }

    static void ReadItems(LuaStack stack, int message, FieldDescriptor field, WireKind kind, ref WireReader reader, int depth)
    {
        stack.GetField(message, field.Name);
        var list = stack.Count;
        // A repeated field may arrive in several pieces, so new items go after those already
        // there.
        var count = stack.Length(list);
        // Numbers may come packed, as one block of values without tags, or one by one; both are
        // accepted whatever the descriptor says.
        if (kind == WireKind.Length && WireKinds.Of(field.FieldType) != WireKind.Length)
        {
            for (var packed = new WireReader(reader.Bytes()); !packed.IsAtEnd;)
            {
                ReadValue(stack, field, ref packed, depth);
                stack.SetItem(list, ++count);
            }
        }
        else
        {
            Expect(field, kind);
            ReadValue(stack, field, ref reader, depth);
            stack.SetItem(list, count + 1);
        }
        stack.Pop();
    }

    /// <summary>
    /// An entry is a small message with the fields key and value, so a scalar that was not sent
    /// gets its default from Decode.
    /// </summary>
    static void ReadEntry(LuaStack stack, int message, FieldDescriptor field, ReadOnlySpan<byte> bytes, int depth)
    {
        stack.GetField(message, field.Name);
        Decode(stack, field.MessageType, bytes, depth + 1);
        stack.GetField(-1, "key");
        stack.GetField(-2, "value");
        // The stack holds the map, the entry, the key and the value. SetPair takes the last two,
        // and the Pop below removes the entry and the map.
        stack.SetPair(-4);
        stack.Pop(2);
    }

    /// <summary>
    /// Reading a value by the wrong kind would take the wrong number of bytes and misread all that
    /// follows.
    /// </summary>
    static void Expect(FieldDescriptor field, WireKind kind)
    {
        if (kind != WireKinds.Of(field.FieldType))
            throw new InvalidDataException($"the field '{field.Name}' has another form than its type says");
    }

    static void ReadValue(LuaStack stack, FieldDescriptor field, ref WireReader reader, int depth)
    {
        switch (field.FieldType)
        {
            case FieldType.Double: stack.Push(BitConverter.UInt64BitsToDouble(reader.Fixed64())); break;
            case FieldType.Float: stack.Push(BitConverter.UInt32BitsToSingle(reader.Fixed32())); break;
            case FieldType.Fixed64 or FieldType.SFixed64: stack.Push(reader.Fixed64()); break;
            case FieldType.Fixed32: stack.Push(reader.Fixed32()); break;
            case FieldType.SFixed32: stack.Push((int)reader.Fixed32()); break;
            // A negative Int32 is sent as a varint of 64 bits; the cast keeps the low 32, so that
            // all ones become -1.
            case FieldType.Int32 or FieldType.Enum: stack.Push((int)reader.Varint()); break;
            case FieldType.UInt32: stack.Push((uint)reader.Varint()); break;
            case FieldType.SInt32 or FieldType.SInt64: stack.Push(Unfold(reader.Varint())); break;
            case FieldType.Bool: stack.Push(reader.Varint() != 0); break;
            case FieldType.String or FieldType.Bytes: stack.PushBytes(reader.Bytes()); break;
            case FieldType.Message: Decode(stack, field.MessageType, reader.Bytes(), depth + 1); break;
            default: stack.Push(reader.Varint()); break;
        }
    }

    /// <summary>
    /// Undoes the zigzag form, which keeps small negative numbers short: 3 gives 1 ^ -1 = -2, and 4
    /// gives 2 ^ 0 = 2.
    /// </summary>
    static long Unfold(ulong value) => (long)(value >> 1) ^ -(long)(value & 1);
}
