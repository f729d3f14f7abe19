using Google.Protobuf;
using Google.Protobuf.Reflection;

namespace VeltEngine.Lua.Modules;

/// <summary>Tells scripts how messages are made, for data that comes in other forms than theirs.</summary>
static class MessageFields
{
    /// <summary>
    /// A table by the numbers of the fields: name, kind, for messages their type, and "many" for lists. A map has the kind
    /// "Map", and key and value as fields of their own.
    /// </summary>
    public static void Push(LuaStack stack, MessageDescriptor type)
    {
        stack.NewTable();
        foreach (var field in type.Fields.InFieldNumberOrder())
        {
            PushField(stack, field);
            stack.SetItem(-2, field.FieldNumber);
        }
    }

    /// <summary>Whether the schema's author has set the option with this number for the message.</summary>
    public static bool HasOption(MessageDescriptor type, int number)
    {
        var options = new WireReader(type.ToProto().Options?.ToByteArray());
        while (!options.IsAtEnd)
        {
            var tag = options.Varint();
            if (tag >> 3 == (ulong)number && (WireKind)(tag & 7) == WireKind.Varint)
                return options.Varint() != 0;
            options.Skip((WireKind)(tag & 7));
        }
        return false;
    }

    static void PushField(LuaStack stack, FieldDescriptor field)
    {
        stack.Reserve(8);
        stack.NewTable();
        Set("name", field.Name);
        if (field.IsMap)
        {
            Set("kind", "Map");
            PushField(stack, field.MessageType.FindFieldByNumber(1));
            stack.SetField(-2, "key");
            PushField(stack, field.MessageType.FindFieldByNumber(2));
            stack.SetField(-2, "value");
            return;
        }
        Set("kind", field.FieldType.ToString());
        if (field.FieldType == FieldType.Message)
            Set("type", field.MessageType.FullName);
        stack.Push(field.IsRepeated);
        stack.SetField(-2, "many");

        void Set(string name, string text)
        {
            stack.PushString(text);
            stack.SetField(-2, name);
        }
    }
}
