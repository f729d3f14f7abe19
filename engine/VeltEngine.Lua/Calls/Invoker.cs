using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using static VeltEngine.Lua.LuaApi;

namespace VeltEngine.Lua;

/// <summary>
/// One C# function as scripts call it: takes its arguments from the script stack and puts its results there. Every script
/// function of ours is the same native function with the number of its invoker.
/// </summary>
abstract unsafe class Invoker
{
    static readonly Lock growing = new();
    static Invoker[] all = new Invoker[1024];
    static int count;

    public string Name { get; set; } = "?";

    /// <summary>The first argument is the object that the method belongs to.</summary>
    public bool HasSelf { get; set; }

    public abstract int Invoke(LuaStack stack);

    public static int Add(Invoker invoker)
    {
        lock (growing)
        {
            if (count == all.Length)
            {
                var larger = new Invoker[count * 2];
                all.CopyTo(larger, 0);
                Volatile.Write(ref all, larger);
            }
            all[count] = invoker;
            return count++;
        }
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    public static int Dispatch(nint l)
    {
        try
        {
            return Run(l);
        }
        catch (Exception e)
        {
            return Raise(l, e);
        }
    }

    static int Run(nint l) => Current(l).Invoke(new(l));

    static Invoker Current(nint l) => all[(int)lua_tointegerx(l, Upvalue(1), null)];

    /// <summary>
    /// A script error must not jump over C# frames. So the virtual machine raises it: after our return it closes the value
    /// left here, and closing that fails.
    /// </summary>
    static int Raise(nint l, Exception e)
    {
        var stack = new LuaStack(l);
        stack.SetTop(0);
        stack.NewTable(1);
        stack.PushString(Describe(Current(l), e));
        stack.SetItem(1, 1);
        stack.PushReference(stack.State.Failing);
        lua_setmetatable(l, 1);
        lua_toclose(l, 1);
        stack.State.Raised = e;
        return 0;
    }

    static string Describe(Invoker invoker, Exception e) => e is LuaArgumentException argument
        ? argument.Index == 1 && invoker.HasSelf
            ? $"bad object for '{invoker.Name}' ({e.Message}); a method is called with a colon"
            : $"bad argument #{argument.Index - (invoker.HasSelf ? 1 : 0)} to '{invoker.Name}' ({e.Message})"
        : e.Message;

    /// <summary>Reads the first argument, which must not be nil when it is the object itself.</summary>
    protected T First<T>(LuaStack stack)
    {
        var value = stack.Read<T>(1);
        return value is null && HasSelf ? throw stack.Mismatch(1, typeof(T).Name) : value;
    }
}
