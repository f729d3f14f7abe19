using Google.Protobuf.Reflection;

namespace VeltEngine.Lua.Modules;

/// <summary>"pb2": messages as tables, by the descriptions of their types that scripts load. Enumerations are numbers.</summary>
public static class ProtobufModule
{
    public static int Open(LuaStack stack)
    {
        var types = stack.State.Shared<MessageTypes>();
        stack.NewTable();
        Add("load", s => { types.Load(s.ReadBytes(1)); return 0; });
        Add("encode", s => { s.PushBytes(MessageEncoder.Encode(s, 2, types.Message(s.ReadString(1)))); return 1; });
        Add("decode", s => { MessageDecoder.Decode(s, types.Message(s.ReadString(1)), s.ReadBytes(2)); return 1; });
        Add("enum", s => Enumeration(s, types.Enumeration(s.ReadString(1))));
        Add("fields", s => { MessageFields.Push(s, types.Message(s.ReadString(1))); return 1; });
        Add("option", s => { s.Push(MessageFields.HasOption(types.Message(s.ReadString(1)), s.Read<int>(2))); return 1; });
        return 1;

        void Add(string name, LuaCode code)
        {
            stack.PushFunction(code, name);
            stack.SetField(-2, name);
        }
    }

    /// <summary>The same for messages that lie outside the script's memory: pointer and length.</summary>
    public static int OpenUnsafe(LuaStack stack)
    {
        var types = stack.State.Shared<MessageTypes>();
        stack.NewTable();
        stack.PushFunction(s => { types.Load(Bytes(s.Read<nint>(1), s.Read<int>(2))); return 0; }, "load");
        stack.SetField(-2, "load");
        stack.PushFunction(s =>
        {
            MessageDecoder.Decode(s, types.Message(s.ReadString(1)), Bytes(s.Read<nint>(2), s.Read<int>(3)));
            return 1;
        }, "decode");
        stack.SetField(-2, "decode");
        return 1;
    }

    static unsafe ReadOnlySpan<byte> Bytes(nint start, int length) =>
        start != 0 || length == 0 ? new((void*)start, length) : throw new ArgumentException("there is no buffer");

    /// <summary>The number of a name, or the name of a number; nothing for an unknown one.</summary>
    static int Enumeration(LuaStack stack, EnumDescriptor type)
    {
        if (stack.KindOf(2) == LuaKind.Number)
            stack.Push(type.FindValueByNumber(stack.Read<int>(2))?.Name);
        else if (type.FindValueByName(stack.ReadString(2)) is { } value)
            stack.Push(value.Number);
        else
            stack.PushNil();
        return 1;
    }
}
