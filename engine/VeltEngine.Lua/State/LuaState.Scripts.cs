using System.Reflection;
using System.Text;
using static VeltEngine.Lua.LuaApi;

namespace VeltEngine.Lua;

public sealed unsafe partial class LuaState
{
    internal LuaHelpers Helpers { get; private set; } = null!;
    internal int Handler => Helpers.Handler;
    internal int Failing => Helpers.Failing;

    /// <summary>The module's result, if that is a table.</summary>
    public LuaTable? Require(string module)
    {
        using var call = new LuaCall(this, Helpers.Require);
        call.Push(module);
        call.Run(1);
        return Main.KindOf(-1) == LuaKind.Table ? Main.Read<LuaTable>(-1) : null;
    }

    /// <summary>Runs a piece of script text; its name appears in errors.</summary>
    public void Run(string code, string name)
    {
        Load(Main, Encoding.UTF8.GetBytes(code), name);
        var chunk = luaL_ref(Main.L, Registry);
        try
        {
            using var call = new LuaCall(this, chunk);
            call.Run();
        }
        finally
        {
            luaL_unref(Main.L, Registry, chunk);
        }
    }

    void OpenBinding()
    {
        Load(Main, BuiltIn("binding"), "=binding");
        Main.PushFunction(FindMember, "find member");
        Main.PushFunction(LoadModule, "require");
        if (lua_pcallk(Main.L, 2, 1, 0, 0, 0) != 0)
            throw new LuaScriptException(ToText(-1));
        Helpers = new(Main, 1);
        Main.SetTop(0);
    }

    /// <summary>Runs a script of the binding, which gets what only it may use as its argument.</summary>
    void RunBuiltIn(string name)
    {
        Load(Main, BuiltIn(name), "=" + name);
        var chunk = luaL_ref(Main.L, Registry);
        using var call = new LuaCall(this, chunk);
        Main.NewTable();
        foreach (var kind in Vectors.All)
        {
            Main.PushReference(kind.Metatable);
            Main.SetField(-2, kind.Type.Name);
        }
        Main.PushFunction(StartWait, "wait");
        Main.SetField(-2, "wait");
        Main.PushReference(Handler);
        Main.SetField(-2, "handler");
        Main.PushReference(Helpers.Trace);
        Main.SetField(-2, "trace");
        call.Run();
        luaL_unref(Main.L, Registry, chunk);
    }

    /// <summary>Opens a module that is written as a script of the binding.</summary>
    internal int OpenBuiltIn(LuaStack stack, string name)
    {
        Load(stack, BuiltIn(name), "=" + name);
        return lua_pcallk(stack.L, 0, 1, 0, 0, 0) == 0 ? 1 : throw new LuaScriptException(stack.ReadString(-1));
    }

    int LoadModule(LuaStack stack)
    {
        var path = stack.ReadString(1).Replace('.', '/');
        Load(stack, loader(path) ?? throw new FileNotFoundException($"cannot open {path}: No such file or directory"), "@" + path);
        stack.PushString(path);
        return 2;
    }

    /// <summary>Pushes the code as a function. Only text is taken: compiled code is not checked by the library.</summary>
    static void Load(LuaStack stack, byte[] code, string name)
    {
        int status;
        fixed (byte* text = code)
        fixed (byte* label = Encoding.UTF8.GetBytes(name + '\0'))
        fixed (byte* mode = "t\0"u8)
            status = luaL_loadbufferx(stack.L, text, (nuint)code.Length, label, mode);
        if (status != 0)
            throw new LuaScriptException(stack.ReadString(-1));
    }

    internal static byte[] BuiltIn(string name)
    {
        using var stream = Assembly.GetExecutingAssembly().GetManifestResourceStream(name + ".lua")!;
        var code = new byte[stream.Length];
        stream.ReadExactly(code);
        return code;
    }
}
