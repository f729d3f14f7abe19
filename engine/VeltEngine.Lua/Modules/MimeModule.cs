namespace VeltEngine.Lua.Modules;

/// <summary>"mime.core": base64 of a text that may come in pieces.</summary>
public static class MimeModule
{
    public static int Open(LuaStack stack)
    {
        stack.NewTable();
        stack.PushFunction(s => Convert(s, 3, bytes => System.Text.Encoding.ASCII.GetBytes(System.Convert.ToBase64String(bytes))), "b64");
        stack.SetField(-2, "b64");
        stack.PushFunction(s => Convert(s, 4, bytes => System.Convert.FromBase64String(System.Text.Encoding.ASCII.GetString(bytes))), "unb64");
        stack.SetField(-2, "unb64");
        return 1;
    }

    /// <summary>
    /// Converts the whole groups of both pieces and returns the rest to go in front of the next piece; without a second
    /// piece everything.
    /// </summary>
    static int Convert(LuaStack stack, int group, Func<byte[], byte[]> convert)
    {
        if (stack.KindOf(1) is LuaKind.Nil or LuaKind.None)
            return 0;
        var isLast = stack.KindOf(2) is LuaKind.Nil or LuaKind.None;
        byte[] bytes = [.. stack.ReadBytes(1), .. isLast ? [] : stack.ReadBytes(2)];
        var whole = isLast ? bytes.Length : bytes.Length / group * group;
        stack.PushBytes(convert(bytes[..whole]));
        stack.PushBytes(bytes.AsSpan(whole));
        return 2;
    }
}
