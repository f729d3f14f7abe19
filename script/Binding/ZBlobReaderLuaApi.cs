using Orvex.Utility;
using VeltEngine.Lua;

namespace Orvex.Module;

/// <summary>
/// Lets scripts read tagged blobs where they lie: each function takes the buffer, an offset and the buffer's size, and
/// returns the value and the offset behind it.
/// </summary>
public static class ZBlobReaderLuaApi
{
    delegate void Reader(ref ZBlobReader reader, LuaStack stack);

    public static void Register(LuaState state)
    {
        string[] modules = ["Orvex", "Module", "ZBlobReaderLuaApi"];
        state.BeginModule(null);
        foreach (var module in modules)
            state.BeginModule(module);
        Add("ReadInt16", (ref reader, stack) => stack.Push(reader.ReadInt16()));
        Add("ReadUInt16", (ref reader, stack) => stack.Push(reader.ReadUInt16()));
        Add("ReadInt32", (ref reader, stack) => stack.Push(reader.ReadInt32()));
        Add("ReadUInt32", (ref reader, stack) => stack.Push(reader.ReadUInt32()));
        Add("ReadInt64", (ref reader, stack) => stack.Push(reader.ReadInt64()));
        Add("ReadUInt64", (ref reader, stack) => stack.Push(reader.ReadUInt64()));
        Add("ReadSByte", (ref reader, stack) => stack.Push(reader.ReadSByte()));
        Add("ReadByte", (ref reader, stack) => stack.Push(reader.ReadByte()));
        Add("ReadString", (ref reader, stack) => stack.PushBytes(reader.ReadBytes(reader.ReadInt32())));
        Add("ReadSingle", (ref reader, stack) => stack.Push(reader.ReadSingle()));
        Add("ReadDouble", (ref reader, stack) => stack.Push(reader.ReadDouble()));
        Add("ReadBoolean", (ref reader, stack) => stack.Push(reader.ReadBoolean()));
        for (var i = 0; i <= modules.Length; i++)
            state.EndModule();

        void Add(string name, Reader read) => state.RegisterFunction(name, stack => Read(stack, read));
    }

    static int Read(LuaStack stack, Reader read)
    {
        if (stack.Count != 3)
            throw new ArgumentException($"3 arguments expected, got {stack.Count}");
        var buffer = stack.Read<nint>(1);
        if (buffer == 0)
            throw new ArgumentException("there is no buffer");
        var reader = new ZBlobReader(buffer, stack.Read<int>(2), stack.Read<int>(3));
        read(ref reader, stack);
        stack.Push(reader.Offset);
        return 2;
    }
}
